#include "battle/actors/drops/WaitsForEnemies.h"

#include <algorithm>
#include <limits>

#include "abilities/AbilityNextGen.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/drops/AbilityDropAnimation.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/SectionData.h"
#include "engine/draw/arena/IconView.h"
#include "engine/physics/Collider.h"

/// How near an enemy must be, in units. Some abilities only hit around the drop.
static float ReachOf(const Ability& ability) {
    constexpr float approach = 1.5f;  // how much nearer an enemy comes until the ability hits
    auto* drop = dynamic_cast<const AbilityNextGen*>(&ability);
    if (drop && drop->type == AbilityType::Explosion) return drop->explosion.radius + approach;
    const bool fallsHere = drop && drop->type == AbilityType::Meteorit && !drop->meteorit.execute.empty() &&
                           drop->meteorit.position == MeteoritModule::TargetPosition::AttackSpawn;
    return fallsHere ? drop->meteorit.radius + approach : std::numeric_limits<float>::max();
}

void WaitsForEnemies::OnFrame() {
    WatchBoss();
    const bool waits = IsUseless();
    if (std::exchange(isWaiting, waits) == waits) return;
    Owner().Find<Collider>()->SetEnabled(!waits);
    icon->colour.a = waits ? 0.5f : 1;
    if (waits)
        shine->SetActive(false);
    else
        Owner().Find<AbilityDropAnimation>()->SetShineType(ShineType::notPickupable);
}

void WaitsForEnemies::WatchBoss() {
    auto isWeakBoss = [this](auto* enemy) {
        return enemy->IsBoss() && enemy->hp.Value() * 100 <= enemy->hp.InitialValue * bossHealth;
    };
    if (WaitsForBoss() && std::ranges::any_of(CurrentMap().GetEnemies(BattleSide::Enemy()), isWeakBoss))
        bossHealth = 100;
}

bool WaitsForEnemies::IsUseless() const {
    if (WaitsForBoss()) return true;
    // While the map is being built, there is no current section yet.
    auto* section = CurrentMap().GetCurrentSectionData();
    if (wave > 1 && (!section || !std::ranges::count(section->currentWave, wave))) return true;
    auto& ability = Owner().Find<AbilityDrop>()->nextGenAbility;
    return ability && ability->dropRules.anyAliveEnemy && !HasEnemyWithin(ReachOf(*ability));
}

/// Enemies of later waves haven't appeared yet, so their objects are inactive.
bool WaitsForEnemies::HasEnemyWithin(float reach) const {
    return std::ranges::any_of(CurrentMap().GetEnemies(BattleSide::Enemy()), [&](auto* enemy) {
        return !enemy->isDie && enemy->Owner().IsActive() &&
               glm::distance(Flat(enemy->Owner().Position()), Flat(Owner().Position())) < reach;
    });
}
