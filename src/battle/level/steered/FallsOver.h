#pragma once

#include "battle/level/steered/TouchedByHero.h"

/// A giant who wobbles like a tumbler toy. When the hero bumps into him, he falls to the side where the hero isn't,
/// strikes everybody there, and gets up again. A seesaw does the same, but the hero has to step on one of its ends.
class FallsOver : public TouchedByHero {
public:
    void OnStart() override;
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    void AimAwayFrom(glm::vec3 hero) override;
    bool WouldHit() const override { return true; }
    bool IsTouchedBy(glm::vec3 hero) const override;
    void GoOff(glm::vec3) override {}
    void Play(float seconds) override;
    Object* OwnSign() const override { return landing.Get(); }

private:
    float Lean() const;  ///< from 0, when he stands, to 1, when he lies

    Ref<Object> body;     // leans; the picture on it `turns`
    Ref<Object> landing;  // marks the ground on which he would fall; turned to the right by nature
    float end = 0;        // of a seesaw: from its middle to where the hero steps on it
    float degrees = 90;   // by which the body leans to the side when it has fallen
    float length = 2.9f;  // from his feet to the middle of the ground on which he falls
    float secondsToFall = 0.35f, secondsToLie = 0.7f;  // he gets up in the rest of the time

    float side = 1;  // -1 to fall to the left, 1 to the right

public:
    FIELDS_WITH_BASE(FallsOver, TouchedByHero, body, landing, end, degrees, length, secondsToFall, secondsToLie)
};
