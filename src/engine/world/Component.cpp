/*
 * Passes a changed enabled flag to the object only after creation; whether routines may run
 * depends on the object's activity instead.
 */
#include "engine/world/Component.h"

#include "engine/world/Object.h"

void Component::SetEnabled(bool on) {
    if (enabled == on) return;
    enabled = on;
    if (created) owner->Switch(*this);
}

bool Component::MayRun() const {
    return !IsGone() && owner && owner->IsActive();
}

std::string Component::Describe() const {
    return owner ? owner->Path() + "." + componentClass->name : "a component";
}
