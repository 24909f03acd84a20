/*
 * Swings the two outer children of the row by turns after a touch and strikes once in each swing.
 * Play() derives the whole motion from `since`, which the base sets to 0 at the touch.
 * AimAwayFrom() is called only while the thing is rested, so `side` holds until the rest is over.
 */
#include "battle/level/steered/SwingsInTurn.h"

#include "battle/level/map/EnemiesNear.h"

void SwingsInTurn::OnStart() {
    Needs(row && row->Children().size() > 1, "a row of balls");
}

void SwingsInTurn::AimAwayFrom(glm::vec3 hero) {
    side = hero.x < Owner().Position().x ? 1.f : -1.f;
}

bool SwingsInTurn::IsTouchedBy(glm::vec3 hero) const {
    return IsTouching(hero, NearestOnLine(hero, Flat(Owner().Position()), End(-side)));
}

/// The end from which the first ball swings out into somebody.
std::optional<glm::vec3> SwingsInTurn::PlaceToTouch() const {
    constexpr float width = 2.5f;  // of the ground over which a ball swings, from its middle
    if (!IsReady()) return {};
    for (float to : {side, -side})
        if (IsEnemyNear(Flat(Owner().Position()) + glm::vec3(to * length, 0, 0), width)) return End(-to);
    return {};
}

void SwingsInTurn::Play(float seconds) {
    constexpr float strikesAt = 0.3f, lower = 0.12f;  // as parts of a swing
    for (int swing = 0; swing < swings; ++swing) {
        // The first swing is left out because the base already plays the sound at the touch.
        if (swing > 0 && IsMoment(float(swing) * secondsToSwing, seconds)) Sound();
        if (!IsMoment((float(swing) + strikesAt) * secondsToSwing, seconds)) continue;
        Strike(Flat(Owner().Position()) + glm::vec3(SideOf(swing) * length, 0, 0));
        if (swing == 0) ShakeCamera();
    }
    const float done = std::min(since / secondsToSwing, float(swings));
    const int swing = int(done);
    // At `since` 1.2 with 0.8 seconds a swing, `done` is 1.5: swing 1 is at its peak, 50 * 0.88 =
    // 44 degrees.
    const float out = degrees * (1 - lower * float(swing)) * std::sin(glm::fract(done) * glm::pi<float>());
    const float left = SideOf(swing) < 0 ? out : 0, right = SideOf(swing) > 0 ? out : 0;
    row->Children().front()->SetLocalRotation(FromAngles({0, left, 0}));
    row->Children().back()->SetLocalRotation(FromAngles({0, -right, 0}));
}
