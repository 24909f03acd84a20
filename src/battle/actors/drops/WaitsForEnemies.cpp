#include "battle/actors/drops/WaitsForEnemies.h"

#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/drops/AbilityDropAnimation.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/draw/arena/IconView.h"
#include "engine/physics/Collider.h"

void WaitsForEnemies::OnFrame() {
    auto& ability = Owner().Find<AbilityDrop>()->nextGenAbility;
    const bool waits = ability && ability->dropRules.anyAliveEnemy && !HasEnemyInReach();
    if (std::exchange(isWaiting, waits) == waits) return;
    Owner().Find<Collider>()->SetEnabled(!waits);
    icon->colour.a = waits ? 0.5f : 1;
    if (waits)
        shine->SetActive(false);
    else
        Owner().Find<AbilityDropAnimation>()->SetShineType(ShineType::notPickupable);
}

/// Enemies of later waves haven't appeared yet, so their objects are inactive.
bool WaitsForEnemies::HasEnemyInReach() const {
    return std::ranges::any_of(CurrentMap().GetEnemies(BattleSide::Enemy()), [&](auto* enemy) {
        return !enemy->isDie && enemy->Owner().IsActive() &&
               glm::distance(Flat(enemy->Owner().Position()), Flat(Owner().Position())) < reach;
    });
}
