#pragma once

#include "battle/level/steered/SetOffByHero.h"

class Combat;

/// Something that only one kind of the hero's enemies can set off, by a shot that hits it or by a charge into it. So he
/// stays behind it, and lets them.
class SetOffByEnemies : public SetOffByHero {
public:
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    bool WouldHit() const override { return NearestWhoCan(); }
    bool IsTouchedBy(glm::vec3 hero) const override;

private:
    const Combat* NearestWhoCan() const;

    std::string who;     // their kind
    std::string charge;  // the enchantment that they have while they charge

public:
    FIELDS_WITH_BASE(SetOffByEnemies, SetOffByHero, who, charge)
};
