#include "battle/level/steered/SetOffByEnemies.h"

#include <algorithm>

#include "abilities/IAbilityEnemy.h"
#include "abilities/bullets/BulletWorld.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/EnemiesNear.h"
#include "core/Runtime.h"

const Combat* SetOffByEnemies::NearestWhoCan() const {
    auto all = FightingEnemies();
    std::erase_if(all, [&](auto* enemy) { return enemy->BaseName != who; });
    return NearestOf(all, Handle());
}

/// The hero should stand behind the thing, as seen by the nearest enemy who can set it off.
std::optional<glm::vec3> SetOffByEnemies::PlaceToTouch() const {
    constexpr float behind = 1.5f;
    if (!IsReady()) return {};
    return Handle() + Normalized(Handle() - Flat(NearestWhoCan()->Owner().Position())) * (reach + behind);
}

bool SetOffByEnemies::IsTouchedBy(glm::vec3) const {
    // If something is touched too early, the hero is told to lure enemies there. Here only an enemy would have touched
    // it.
    if (!IsReady()) return false;
    const auto isThere = [&](glm::vec3 place) { return glm::distance(Flat(place), Handle()) < reach; };
    const auto hitsIt = [&](const Bullet& shot) {
        return shot.emission->side == &BattleSide::Enemy() && isThere(shot.position);
    };
    const auto runsIntoIt = [&](Combat* enemy) {
        return isThere(enemy->Owner().Position()) && enemy->Owner().Find<IAbilityEnemy>()->Holds(charge);
    };
    return charge.empty() ? std::ranges::any_of(Runtime::OnBattle().BulletWorld->Bullets(), hitsIt)
                          : std::ranges::any_of(FightingEnemies(), runsIntoIt);
}
