#pragma once

#include "battle/level/steered/SetOffByHero.h"

class Combat;

/// Something that the hero's enemies set off, by a shot that hits it or by a charge into it. So he stays behind it, and
/// lets them.
class SetOffByEnemies : public SetOffByHero {
public:
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    bool WouldHit() const override { return NearestWhoCan(); }
    bool IsWaveDue() const override { return false; }  ///< the hero can't insist here, so it never waits for a wave
    bool IsTouchedBy(glm::vec3 hero) const override;

private:
    const Combat* NearestWhoCan() const;

    std::string who;     // the kind of enemy who can do so
    std::string charge;  // the enchantment that he has while he charges; empty: he shoots

public:
    FIELDS_WITH_BASE(SetOffByEnemies, SetOffByHero, who, charge)
};
