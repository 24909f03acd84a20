#pragma once

class Object;
class RoutineOwner;
class Scene;

/// Switches a scene off for a while, so that it can go on afterwards. Its objects are inactive like any others, but
/// their routines wait instead of ending, and no game time passes for them.
struct Aside {
    /// All its roots that are active now.
    static void Put(Scene&);
    /// Those that were put aside, and no others.
    static void BringBack();

    static bool Holds(Object&);
    static bool Holds(const RoutineOwner*);
};
