#pragma once

#include <vector>

#include "engine/world/Ref.h"

class Collider;
class Component;
class Object;
class Physics;

/// Who touches whom. Only pairs of which one has stirred since the last step are looked at again, so a battle pays for
/// what moves in it and not for its size.
class Contacts {
public:
    void Step(Physics&);
    /// It was switched off or destroyed: its contacts end without a word.
    void Forget(const Collider&);
    /// Tells the components of both objects what the steps brought.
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
