/*
 * Draws a whole cycle from the inherited `since`: the card turns half round, strikes run along z,
 * and the card turns back. Nothing about the turn is stored, so each frame is computed afresh from
 * the time.
 */
#include "battle/level/steered/FlipsUnderHero.h"

#include <algorithm>

#include "battle/actors/combat/Combat.h"
#include "battle/level/map/EnemiesNear.h"

void FlipsUnderHero::OnStart() {
    Needs(card && face && back, "a card with a face and a back");
}

bool FlipsUnderHero::WouldHit() const {
    return std::ranges::any_of(FightingEnemies(), [this](auto* enemy) {
        return std::abs(enemy->Owner().Position().x - Owner().Position().x) < side;
    });
}

bool FlipsUnderHero::IsTouchedBy(glm::vec3 hero) const {
    const glm::vec3 apart = glm::abs(hero - Owner().Position());
    return apart.x < size.x && apart.z < size.y;
}

/// It turns onto its face when it is used, and back again when it has rested.
void FlipsUnderHero::Play(float seconds) {
    constexpr float secondsBetweenStrikes = 0.13f;
    if (IsMoment(secondsToTurn, seconds)) ShakeCamera();
    // The places lie evenly about the card's middle: six strikes with a gap of 2.9 go from z -7.25
    // to 7.25. The first comes as the card lands.
    for (int i = 0; i < strikes; ++i)
        if (IsMoment(secondsToTurn + float(i) * secondsBetweenStrikes, seconds))
            Strike(Flat(Owner().Position()) + glm::vec3(0, 0, (float(i) - float(strikes - 1) / 2) * gap));

    const float down = std::min(since / secondsToTurn, 1.f);
    // Turning back starts `secondsToTurn` before `secondsToRest`, so the card lies flat again just
    // when its rest ends.
    const float up = glm::clamp((since - secondsToRest) / secondsToTurn + 1, 0.f, 1.f);
    const float angle = (down - up) * glm::pi<float>(), width = std::cos(angle), height = std::sin(angle);
    face->SetActive(width >= 0);
    back->SetActive(width < 0);
    // Edge on, the cosine is 0; the minimum of 0.05 keeps the card from vanishing.
    card->SetLocalScale(glm::vec3(std::max(std::abs(width), 0.05f), 1, 1) * (1 + 0.35f * height));
    card->SetLocalPosition({0, height * 1.2f, 0});
}
