/*
 * Turns the hand in each frame, at a pace that glides between full speed and a crawl.
 */
#include "battle/level/look/ClockHand.h"

#include <algorithm>

#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/EnemiesNear.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/world/Object.h"

void ClockHand::OnFrame() {
    constexpr float crawling = 0.06f, haste = 4;
    const float seconds = Engine::Time().Delta();
    const bool isSlow = std::ranges::any_of(
        FightingEnemies(), [&](auto* enemy) { return enemy->Owner().template Find<IAbilityEnemy>()->Holds(slowedBy); });
    // The limit matters for frames longer than a quarter of a second, where the factor would pass
    // 1 and the pace would overshoot.
    pace = glm::mix(pace, isSlow ? crawling : 1, std::min(seconds * haste, 1.f));
    degrees += pace * degreesPerSecond * seconds;
    Owner().SetLocalRotation(FromAngles({0, degrees, 0}));
}
