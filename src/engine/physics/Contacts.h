#pragma once

#include <vector>

#include "engine/world/Ref.h"

class Collider;
class Component;
class Object;
class Physics;

/// Tracks which colliders touch. Only those that have moved since the last step are checked again, so that a battle
/// pays for what moves in it and not for its size.
class Contacts {
public:
    void Step(Physics&);
    /// Ends the contacts of a collider that was disabled or destroyed, without telling anybody.
    void Forget(const Collider&);
    /// Tells the components of both objects about the contacts that the steps have found.
    void Deliver();

private:
    struct Pair {
        Collider *a, *b;  // a was made before b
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
