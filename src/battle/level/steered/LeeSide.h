#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A mark beside something that stops shots. It disappears while an enemy shoots from its side, so that the mark on the
/// other side shows the hero where he is safe.
class LeeSide : public SteeredByHero {
protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    /// From that far to the side, and at most that far along the section, enemies shoot and don't come nearer.
    glm::vec2 range{4.5f, 4.5f};

public:
    FIELDS_WITH_BASE(LeeSide, SteeredByHero, range)
};
