#pragma once

#include "battle/level/steered/SteeredByHero.h"

/// A giant card on the floor. When the hero runs onto it, it flips over, and its ability runs from one end of the
/// section to the other, on the card's side. After a while it can be flipped again. It flips once by itself at the
/// beginning, to show that.
class FlipsUnderHero : public SteeredByHero {
public:
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    void Steer(glm::vec3 hero, float seconds) override;

private:
    void Turn();
    bool IsReady() const { return since >= secondsToRest && IsEnemyOnItsSide(); }
    bool IsEnemyOnItsSide() const;

    Ref<Object> card;            // turns over, and grows while it does
    Ref<Object> face, back;      // its two sides
    glm::vec2 size{1.9f, 2.7f};  // half the width and half the length on which the hero stands
    float side = 3;              // half the width of the ground on which its ability works
    int strikes = 6;             // from one end to the other
    float gap = 2.9f;            // between them
    float secondsToTurn = 0.6f, secondsToRest = 6;

    float since = 1000;  // seconds since it began to flip
    int struck = 1000;

public:
    FIELDS_WITH_BASE(FlipsUnderHero, SteeredByHero, card, face, back, size, side, strikes, gap, secondsToTurn,
                     secondsToRest)
};
