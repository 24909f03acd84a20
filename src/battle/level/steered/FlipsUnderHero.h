#pragma once

#include "battle/level/steered/TouchedByHero.h"

/// A giant card on the floor. When the hero runs onto it, it flips over, and its ability runs from one end of the
/// section to the other, on the card's side.
class FlipsUnderHero : public TouchedByHero {
public:
    void OnStart() override;

protected:
    bool WouldHit() const override;
    bool IsTouchedBy(glm::vec3 hero) const override;
    void GoOff(glm::vec3) override {}
    void Play(float seconds) override;

private:
    Ref<Object> card;            // turns over, and grows while it does
    Ref<Object> face, back;      // its two sides
    glm::vec2 size{1.9f, 2.7f};  // half the width and half the length on which the hero stands
    float side = 3;              // half the width of the ground on which its ability works
    int strikes = 6;             // from one end to the other
    float gap = 2.9f;            // between them
    float secondsToTurn = 0.6f;

public:
    FIELDS_WITH_BASE(FlipsUnderHero, TouchedByHero, card, face, back, size, side, strikes, gap, secondsToTurn)
};
