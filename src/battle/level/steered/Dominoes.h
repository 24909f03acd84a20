#pragma once

#include "battle/level/steered/TouchedByHero.h"

/// Giant figures in a row. When the hero comes up to one, it falls over, and then its neighbours on both sides, up to
/// the ends of the row. All fall away from the hero, and strike whoever stands there. Then they get up. Its `shine`
/// lies round the figure that is nearest to him. If `fallsWhenShot`, a shot of an enemy pushes them over, too, and
/// then they also hurt the hero.
class Dominoes : public TouchedByHero {
public:
    void OnStart() override;

protected:
    void AimAwayFrom(glm::vec3 hero) override;
    bool WouldHit() const override { return true; }
    /// Shots don't wait for the next wave.
    bool IsWaveDue() const override { return !isShot && TouchedByHero::IsWaveDue(); }
    glm::vec3 Handle() const override;
    /// His ring on the ground touches the shine.
    bool IsTouchedBy(glm::vec3 hero) const override { return isShot || glm::distance(hero, Handle()) < reach; }
    void GoOff(glm::vec3) override {}
    void Play(float seconds) override;
    Object* OwnSign() const override { return ways.Get(); }

private:
    std::optional<glm::vec3> ShotAtFigure() const;  ///< the place of an enemy's shot that hits one
    void HurtHero(glm::vec3 place);
    float SideOfNext(int figure, int step) const;
    void Lean(std::size_t figure, float side, float down) const;

    Ref<Object> row;     // its children are the figures, in their order; the pictures on them turn
    Ref<Object> ways;    // its children show on the ground where they fall, and point there
    float depth = 1.6f;  // from a figure to the middle of the ground on which it falls
    float secondsToFall = 0.3f, secondsBetween = 0.14f, secondsToLie = 0.9f, secondsToRise = 0.5f;
    bool fallsWhenShot = false;

    std::vector<glm::vec3> stands;  // where each figure stands in the row
    std::size_t nearest = 0;        // to the hero; the first to fall, once he has touched it
    float away = 1;                 // 1: they fall towards the back of the arena; -1: towards its front
    bool isShot = false;            // what has pushed them over, or does so now, is a shot
    bool hasHurtHero = false;       // since then

public:
    FIELDS_WITH_BASE(Dominoes, TouchedByHero, row, ways, depth, secondsToFall, secondsBetween, secondsToLie,
                     secondsToRise, fallsWhenShot)
};
