#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// Starts its ability once by itself, so that the hero sees what the things do that lie there.
class ShowsItself : public SteeredByHero {
protected:
    void Steer(glm::vec3 hero, float seconds) override;

public:
    FIELDS_WITH_BASE(ShowsItself, SteeredByHero)
};
