/*
 * Adds up how much of his health the hero has lost to hits and lets that sum drain away frame by
 * frame. A hit that brings it over the limit while he runs amid enough enemies executes the
 * ability and starts the sum and the rest period anew.
 */
#include "battle/actors/hero/BreaksFree.h"

#include <algorithm>

#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "battle/level/map/CurrentMap.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"

void BreaksFree::OnStart() {
    disposables += BattleEvents().PlayerHit.Subscribe([this](const HitEventData& hit) {
        if (&hit.to->Owner() == &Owner()) Feel(hit);
    });
}

void BreaksFree::OnFrame() {
    const float seconds = Engine::Time().Delta();
    rested += seconds;
    // At the default values 0.3 / 4 = 0.075 drains each second, so a loss of 0.3 is forgotten
    // after 4 seconds.
    recentlyLost = std::max(recentlyLost - lostHealth / within * seconds, 0.f);
}

void BreaksFree::Feel(const HitEventData& hit) {
    recentlyLost += float(hit.value) / hit.to->hp.InitialValue;
    // When a condition fails, the sum stays, so a later hit can still set off the ability.
    if (!ability || hit.to->hp.Value() <= 0 || recentlyLost < lostHealth || rested < rest || !IsCaught()) return;
    recentlyLost = rested = 0;
    ability->Execute(AbilityContext().WithAttackSpawnOverride(Flat(Owner().Position())), Runtime::AbilityEnvironment(),
                     *Owner().Find<IAbilityEnemy>());
}

/// Who stands and shoots isn't helped, only who tries to run away.
bool BreaksFree::IsCaught() const {
    if (CurrentMap().Player()->Movement()->Direction() == glm::vec3(0)) return false;
    return std::ranges::count_if(CurrentMap().GetEnemies(BattleSide::Enemy()), [this](auto* enemy) {
               return !enemy->isDie && enemy->Enabled() && !enemy->IsBoss() &&
                      glm::distance(Flat(enemy->Owner().Position()), Flat(Owner().Position())) < reach;
           }) >= crowd;
}
