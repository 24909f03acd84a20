#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A giant who wobbles like a tumbler toy. When the hero bumps into him, he falls to the side where the hero isn't,
/// strikes everybody there, and gets up again. If the hero leaves him alone for long, he falls once by himself, to show
/// it. A seesaw does the same, but the hero has to step on one of its ends.
class FallsOver : public SteeredByHero {
public:
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    bool IsStanding() const { return age >= secondsToFall + secondsToLie + secondsToRise; }
    bool IsTouched(glm::vec3 hero, glm::vec3 place) const;
    float Lean() const;  ///< from 0, when he stands, to 1, when he lies

    Ref<Object> body;     // leans; the picture on it `turns`
    Ref<Object> landing;  // marks the ground on which he would fall; turned to the right by nature
    float reach = 1.9f;   // from his middle to that of a hero who touches him
    float end = 0;        // of a seesaw: from its middle to where the hero steps on it
    float degrees = 90;   // by which the body leans to the side when it has fallen
    float length = 2.9f;  // from his feet to the middle of the ground on which he falls
    float secondsToFall = 0.35f, secondsToLie = 0.7f, secondsToRise = 0.5f;

    float side = 1;    // -1 to fall to the left, 1 to the right
    float age = 1000;  // seconds since he began to fall

public:
    FIELDS_WITH_BASE(FallsOver, SteeredByHero, body, landing, reach, end, degrees, length, secondsToFall, secondsToLie,
                     secondsToRise)
};
