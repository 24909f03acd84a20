#pragma once

#include "battle/level/steered/TouchedByHero.h"

/// Giant balls that hang in a row, like a Newton's cradle. When the hero bumps into one half of the row, the last ball
/// of the other half swings out and strikes everybody there. As soon as it is back, the ball at his own end does so,
/// and so on in turn.
class SwingsInTurn : public TouchedByHero {
public:
    void OnStart() override;
    std::optional<glm::vec3> PlaceToTouch() const override;

protected:
    void AimAwayFrom(glm::vec3 hero) override;
    bool IsTouchedBy(glm::vec3 hero) const override;
    void GoOff(glm::vec3) override {}
    void Play(float seconds) override;

private:
    /// Below the ball that hangs at this end: -1 for the left one, 1 for the right one.
    glm::vec3 End(float at) const { return Flat(Owner().Position()) + glm::vec3(at * end, 0, 0); }
    float SideOf(int swing) const { return swing % 2 == 0 ? side : -side; }

    Ref<Object> row;   // its first and last child turn about the beam on which they hang; the pictures on them `turn`
    float end = 2.6f;  // from the middle to the ball at an end
    float length = 4.4f;          // from the middle to where such a ball strikes
    float degrees = 50;           // how far the first one swings out; each of the next ones stays a little lower
    int swings = 4;               // after each touch
    float secondsToSwing = 0.8f;  // out and back

    float side = 1;  // where the first ball swings out: -1 on the left, 1 on the right

public:
    FIELDS_WITH_BASE(SwingsInTurn, TouchedByHero, row, end, length, degrees, swings, secondsToSwing)
};
