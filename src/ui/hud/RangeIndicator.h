#pragma once

#include "engine/world/Object.h"

/// Keeps a mark on the ground below its fighter, even when the fighter is in the air.
class RangeIndicator : public Component {
public:
    void OnFrame() override {
        glm::vec3 place = Owner().Position();
        Owner().SetPosition({place.x, 0.25f, place.z});
    }

    FIELDS(RangeIndicator)
};
