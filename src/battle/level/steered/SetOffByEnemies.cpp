#include "battle/level/steered/SetOffByEnemies.h"

#include <algorithm>

#include "abilities/IAbilityEnemy.h"
#include "abilities/bullets/BulletWorld.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/EnemiesNear.h"
#include "core/Runtime.h"

/// Behind it, as its nearest enemy sees it.
std::optional<glm::vec3> SetOffByEnemies::PlaceToTouch() const {
    constexpr float behind = 1.5f;
    const auto* enemy = NearestEnemy(Handle());
    if (!IsReady() || !enemy) return {};
    return Handle() + Normalized(Handle() - Flat(enemy->Owner().Position())) * (reach + behind);
}

bool SetOffByEnemies::IsTouchedBy(glm::vec3) const {
    const auto hitsIt = [&](glm::vec3 place) { return glm::distance(Flat(place), Handle()) < reach; };
    return std::ranges::any_of(Runtime::OnBattle().BulletWorld->Bullets(),
                               [&](const Bullet& shot) {
                                   return shot.emission->side == &BattleSide::Enemy() && hitsIt(shot.position);
                               }) ||
           std::ranges::any_of(FightingEnemies(), [&](Combat* enemy) {
               return hitsIt(enemy->Owner().Position()) && enemy->Owner().Find<IAbilityEnemy>()->Holds(charge);
           });
}
