#pragma once

#include "battle/level/steered/TouchedByHero.h"

/// Giant figures in a row. When the hero bumps into one, it falls onto the next, and so on to the farther end of the
/// row; each strikes whoever stands where it lands. Then all of them get up. Its `shine` lies round the figure at the
/// end that is nearer to him.
class Dominoes : public TouchedByHero {
public:
    void OnStart() override;

protected:
    void AimAwayFrom(glm::vec3 hero) override;
    bool WouldHit() const override { return true; }
    glm::vec3 Handle() const override;
    bool IsTouchedBy(glm::vec3 hero) const override { return TouchedChild(*row, hero).has_value(); }
    void GoOff(glm::vec3 hero) override;
    void Play(float seconds) override;

private:
    void Lean(std::size_t figure, float degrees) const;

    Ref<Object> row;      // its children are the figures, in their order; the pictures on them turn
    Ref<Object> ways;     // shows which way they fall from the first to the last; mirrored if they fall from the last
    float length = 1.4f;  // from the feet of a figure to the middle of the ground on which it falls
    float secondsToFall = 0.3f, secondsBetween = 0.14f, secondsToLie = 0.9f, secondsToRise = 0.5f;

    std::size_t nearEnd = 0;
    std::size_t touched = 0;

public:
    FIELDS_WITH_BASE(Dominoes, TouchedByHero, row, ways, length, secondsToFall, secondsBetween, secondsToLie,
                     secondsToRise)
};
