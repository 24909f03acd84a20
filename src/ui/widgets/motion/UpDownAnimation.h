#pragma once

#include <cmath>
#include <numbers>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/ui/Rectangle.h"

/// Makes its object bounce, in real time. All objects with the same `duration` bounce in step. The rectangle has to be
/// anchored at its parent's pivot.
class UpDownAnimation : public Component {
public:
    float yOffset = 10, duration = 1;

    void OnStart() override { initialPos = Owner().Local().position; }
    void OnFrame() override {
        auto height = float(std::abs(std::cos(Engine::Time().Real() * std::numbers::pi / duration)));
        Rectangle::On(Owner()).SetPosition(initialPos + glm::vec2(0, yOffset * height));
    }

    FIELDS(UpDownAnimation, yOffset, duration)

private:
    glm::vec2 initialPos{0};
};
