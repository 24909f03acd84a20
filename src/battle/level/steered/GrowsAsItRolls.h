#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A snowball that grows with every step that it rolls. When it has its full size and meets an enemy, it bursts and
/// starts its ability, and only its core rolls on. Another component of the same object moves it.
class GrowsAsItRolls : public SteeredByHero {
public:
    void OnStart() override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    Ref<Object> ball;      // turns as it rolls
    float growth = 0.05f;  // for each unit of the way, as a part of its first size
    float largest = 2;
    float reach = 2;  // to an enemy, while it has its first size

    float size = 1;
    float angle = 0;
    std::optional<glm::vec3> last;

public:
    FIELDS_WITH_BASE(GrowsAsItRolls, SteeredByHero, ball, growth, largest, reach)
};
