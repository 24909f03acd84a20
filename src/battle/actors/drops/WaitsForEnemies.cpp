#include "battle/actors/drops/WaitsForEnemies.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "abilities/AbilityNextGen.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/drops/AbilityDropAnimation.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/EnemiesNear.h"
#include "battle/level/map/SectionData.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/IconView.h"
#include "engine/draw/arena/RingView.h"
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
    constexpr float haste = 5;
    constexpr Colour asleep{1, 1, 1, 0.5f};
    untilReturn -= Engine::Time().Delta();
    secondsWanted = IsHeroOnIt() ? secondsWanted + Engine::Time().Delta() : 0;
    const bool waits = IsUseless();
    ring->Owner().SetActive(waits && WillWakeUp());
    zone->SetActive(within > 0 && untilReturn <= 0 && !WaitsForWave() && WillWakeUp());
    zone->SetLocalScale(glm::vec3(within));
    if (waits) ring->part = glm::mix(ring->part, Progress(), std::min(Engine::Time().Delta() * haste, 1.f));
    if (waits) icon->colour.a = std::min(icon->colour.a, asleep.a);  // a TranslucentBeforeHero makes it solid again
    if (std::exchange(isWaiting, waits) == waits) return;
    Owner().Find<Collider>()->SetEnabled(!waits);
    icon->colour = waits ? asleep : Colour();
    ring->part = 0;
    Owner().Find<AbilityDropAnimation>()->SetAsleep(waits);
}

void WaitsForEnemies::LeaveNext() {
    if (secondsToReturn <= 0) return;
    auto& next = Owner().CopyAt(Owner().Position(), Owner().Rotation(), Owner().Parent());
    next.Find<WaitsForEnemies>()->untilReturn = std::exchange(secondsToReturn, 0);  // it leaves no more than one
    next.Find<Collider>()->SetEnabled(false);                                       // the hero still stands in it
    next.Find<AbilityDrop>()->SetupView();
    CurrentMap().RegisterAbilityDropOnSection(*next.Find<AbilityDrop>());
}

bool WaitsForEnemies::IsUseless() const {
    if (untilReturn > 0 || WaitsForWave()) return true;
    auto& ability = Owner().Find<AbilityDrop>()->nextGenAbility;
    return ability && ability->dropRules.anyAliveEnemy && DistanceToEnemy() >= Reach(*ability);
}

bool WaitsForEnemies::WaitsForWave() const {
    // While the map is being built, there is no current section yet.
    auto* section = CurrentMap().GetCurrentSectionData();
    return wave > 1 && (!section || !std::ranges::count(section->currentWave, wave));
}

/// After the last enemy, what still sleeps stays asleep.
bool WaitsForEnemies::WillWakeUp() const {
    auto* section = CurrentMap().GetCurrentSectionData();
    return std::isfinite(DistanceToEnemy()) || (section && !section->waveAvailable.empty());
}

/// How near an enemy must be. While the drop is ready, it is a little more, so that it doesn't change to and fro when
/// somebody walks along the edge.
float WaitsForEnemies::Reach(const Ability& ability) const {
    constexpr float margin = 0.6f;
    const float reach = within > 0 ? within : aroundCentre > 0 ? aroundCentre : ReachOf(ability);
    return reach + (isWaiting ? 0 : margin);
}

/// How much of the ring is filled, from 0 to 1. Without a wave to wait for, it fills as the next enemy comes nearer.
float WaitsForEnemies::Progress() const {
    constexpr float approach = 6;  // units in which he fills the ring
    if (untilReturn > 0) return 1 - untilReturn / secondsToReturn;
    if (WaitsForWave()) return ProgressOfWave();
    const float away = DistanceToEnemy() - Reach(*Owner().Find<AbilityDrop>()->nextGenAbility);
    return std::clamp(1 - away / approach, 0.f, 1.f);
}

/// The part of the enemies who come before the wave that have fallen.
float WaitsForEnemies::ProgressOfWave() const {
    auto* section = CurrentMap().GetCurrentSectionData();
    if (!section) return 0;
    float all = 0, fallen = 0;
    for (auto& enemy : section->enemies) {
        if (enemy && enemy->wave >= wave) continue;
        ++all;
        fallen += !enemy || enemy->isDie ? 1 : 0;
    }
    return all > 0 ? fallen / all : 0;
}

/// How near as many enemies are as the drop waits for. If the hero stays on it, one is enough for him.
float WaitsForEnemies::DistanceToEnemy() const {
    constexpr float secondsToInsist = 0.4f;
    auto* section = CurrentMap().GetCurrentSectionData();
    return DistanceToCrowd(aroundCentre > 0 && section ? section->bounds.centre : Owner().Position(),
                           secondsWanted > secondsToInsist ? 1 : crowd);
}

bool WaitsForEnemies::IsHeroOnIt() const {
    constexpr float reach = 1.2f;
    auto* hero = HeroOfBattle();
    return hero && !hero->isDie && glm::distance(Flat(hero->Owner().Position()), Flat(Owner().Position())) < reach;
}
