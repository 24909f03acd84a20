/*
 * Deaths within reach raise `wanted`, and `size` glides after it in Steer. As `size` widens both
 * the bite and the distance at which a death counts, growth makes more growth easier.
 */
#include "battle/level/steered/GrowsWithPrey.h"

#include "battle/actors/enemies/Enemy.h"
#include "core/events/BattleEvents.h"

void GrowsWithPrey::OnStart() {
    disposables += BattleEvents().EnemyDie.Subscribe([this](Enemy& prey) {
        if (!IsActive() || glm::length(Flat(prey.Owner().Position() - Owner().Position())) >= reach * size) return;
        wanted = std::min(wanted + growth, largest);
        Sound();
    });
}

void GrowsWithPrey::Steer(glm::vec3, float seconds) {
    constexpr float haste = 4, stretch = 0.18f, secondsOfBite = 0.3f;
    size = glm::mix(size, wanted, std::min(seconds * haste, 1.f));
    StrikeWhoIsNear(Owner().Position(), reach, secondsBetweenBites, size);
    // This is 1 while `untilStrike` equals `secondsBetweenBites`, and 0 once it is 0.3 seconds
    // lower, so the swelling is short.
    const float bite = std::clamp((untilStrike - secondsBetweenBites) / secondsOfBite + 1, 0.f, 1.f);
    Owner().SetLocalScale(glm::vec3(size * (1 + stretch * bite)));
}
