#pragma once

#include "engine/world/Component.h"

/// In a hard world the enemy above it wears its model's look "Hard", and what lies on and below this object is seen
/// until it dies. Elsewhere there is none of it.
class HardLook : public Component {
public:
    void OnCreate() override;
    FIELDS(HardLook)
};
