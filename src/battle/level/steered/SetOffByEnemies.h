#pragma once

#include "battle/level/steered/SetOffByHero.h"

/// Something that the hero's enemies set off themselves, by a shot that hits it or by a charge into it. So he gets
/// behind it, and lets them.
class SetOffByEnemies : public SetOffByHero {
public:
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    bool IsTouchedBy(glm::vec3 hero) const override;

private:
    std::string charge;  // the enchantment of an enemy who charges

public:
    FIELDS_WITH_BASE(SetOffByEnemies, SetOffByHero, charge)
};
