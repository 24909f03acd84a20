#pragma once

#include "engine/base/Signal.h"
#include "engine/world/Component.h"

/// Raises signals for what enters the triggers of its object, stays there, and leaves.
class CollisionEvents : public Component {
public:
    Signal<Object&> onCollision;  ///< something enters or stays
    Signal<Object&> triggerEnter, triggerStay, triggerExit;

    void OnTriggerEnter(Object& other) override {
        onCollision.Raise(other);
        triggerEnter.Raise(other);
    }
    void OnTriggerStay(Object& other) override {
        onCollision.Raise(other);
        triggerStay.Raise(other);
    }
    void OnTriggerExit(Object& other) override { triggerExit.Raise(other); }

    FIELDS(CollisionEvents)
};
