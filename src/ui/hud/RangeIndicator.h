#pragma once

#include "engine/world/Object.h"

/// Keeps a mark on the ground below its fighter or drop, even when that is in the air.
class RangeIndicator : public Component {
public:
    void OnFrame() override {
        glm::vec3 place = Owner().Position();
        Owner().SetPosition({place.x, 0.25f, place.z});
    }

    FIELDS(RangeIndicator)
};
