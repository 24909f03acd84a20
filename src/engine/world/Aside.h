#pragma once

class Object;
class RoutineOwner;
class Scene;

/// Switches a scene off for a while, so that it can go on afterwards. Its objects are inactive like any others, but
/// their routines wait instead of ending, and no game time passes for them.
struct Aside {
    /// Switches off all of the scene's roots that are active now.
    static void Put(Scene&);
    /// Switches on again what was put aside, and nothing else.
    static void BringBack();

    static bool Holds(Object&);
    static bool Holds(const RoutineOwner*);
};
