#pragma once

#include <vector>

#include "engine/world/Ref.h"

class Collider;
class Component;
class Object;
class Physics;

/// Finds out which colliders touch. Only colliders that have moved since the last step are checked again, so the time
/// depends on how many move and not on how many there are.
class Contacts {
public:
    void Step(Physics&);
    /// Removes the contacts of a collider that was disabled or destroyed. No component is called.
    void Forget(const Collider&);
    /// Calls the components of both objects for all contacts that were found since the last call.
    void Deliver();

private:
    struct Pair {
        Collider *a, *b;  // collider a was created before b
        bool trigger;
        auto operator<=>(const Pair&) const;
        bool operator==(const Pair&) const;
    };
    struct Event {
        Ref<Collider> a, b;
        void (Component::*tell)(Object&);
    };
    void Report(const Pair&, bool entered);

    std::vector<Pair> touching;
    std::vector<Event> events;
};
