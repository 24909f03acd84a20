#pragma once

class Object;
class RoutineOwner;
class Scene;

/// Hides a scene for a while, so that it can continue later. Its objects are inactive, but their routines aren't ended:
/// they wait, and no game time passes for them.
struct Aside {
    /// Deactivates all active root objects of the scene.
    static void Put(Scene&);
    /// Activates exactly the objects that Put() has deactivated.
    static void BringBack();

    static bool Holds(Object&);
    static bool Holds(const RoutineOwner*);
};
