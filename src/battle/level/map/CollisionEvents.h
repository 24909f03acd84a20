#pragma once

#include "engine/base/Signal.h"
#include "engine/world/Component.h"

/// Raises signals for objects that enter the triggers of its own object, stay in them, or leave them.
class CollisionEvents : public Component {
public:
    Signal<Object&> onCollision;  ///< raised when an object enters or stays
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
