/*
 * Builds a row of spikes one at a time and removes it in one of two ways. Grow() adds copies as
 * children of this object and remembers them in order. Melt() makes them harmless and removes all
 * together, while Shatter() breaks them one after another. Both end by destroying the owner.
 */
#include "battle/level/hazards/SpikeLine.h"

#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/flow/Moves.h"
#include "engine/flow/Sequence.h"
#include "settings/catalogue/Ability.h"

void SpikeLine::Grow(glm::vec3 place) {
    if (!spike) return;
    Object& next = spike->Copy(&Owner());
    next.SetPosition(place);
    // Starts small and grows to full size with a slight overshoot.
    next.SetLocalScale(glm::vec3(0.3f));
    ScaleTo(next, 1, 0.2f).Ease(Ease::OutBack);
    spikes.emplace_back(&next);
}

void SpikeLine::Melt() {
    constexpr float seconds = 0.5f;
    for (auto& each : spikes)
        if (auto* touch = each ? each->Find<ObstacleCollisionDamage>() : nullptr) touch->SwitchOff();
    Sequence(*this).CallAt(seconds, [this] { Owner().Destroy(); });
}

void SpikeLine::Shatter() {
    constexpr float pause = 0.025f;
    Sequence breaking(*this);
    float at = 0;
    // Goes from the newest spike to the oldest. With 4 spikes they break at 0, 0.025, 0.05 and
    // 0.075 seconds, and the owner goes at 0.1.
    for (auto each = spikes.rbegin(); each != spikes.rend(); ++each, at += pause)
        breaking.CallAt(at, [this, broken = *each] {
            // The spike may have been destroyed during the delay.
            if (broken) Break(*broken);
        });
    breaking.CallAt(at, [this] { Owner().Destroy(); });
}

void SpikeLine::Break(Object& broken) const {
    // Read before Destroy(), since the shards start from this place.
    const glm::vec3 place = broken.Position();
    broken.Destroy();
    if (shards)
        shards->Execute(AbilityContext().WithAttackSpawnOverride(place), Runtime::AbilityEnvironment(),
                        *CurrentMap().Player()->Owner().Find<IAbilityEnemy>());
}
