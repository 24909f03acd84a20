/*
 * Chooses whom a fighter aims at and rolls how hard it hits. FindForAimObjects() lists the
 * possible opponents by distance, and FindFullAimObject() takes the first of them in sight.
 * CalculatePower() rolls for a dead shot first and only then lets WithCritical() roll for a
 * critical hit. Aiming depends on SetBattleSide(): without a side the list stays empty.
 */
#include "battle/actors/combat/Attacker.h"

#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "core/tools/AITools.h"
#include "core/tools/Common.h"
#include "engine/base/Number.h"
#include "engine/physics/Physics.h"

void Attacker::SetBattleSide(const ::BattleSide& side) {
    battleSide = &side;
    Owner().layer = side.Layer;
}

std::vector<Combat*> Attacker::FindForAimObjects() const {
    if (!battleSide || !Runtime::InBattleNow() || !Runtime::OnBattle().LevelController) return {};
    auto& level = *Runtime::OnBattle().LevelController;
    std::vector<std::pair<float, Combat*>> found;
    auto consider = [&](Combat* fighter) {
        // The layer decides who is an opponent. It also drops the hero, who is offered to every
        // attacker below, when the attacker is on his side.
        if (!fighter || fighter->Owner().layer != battleSide->CollisionLayerTarget || !fighter->CanAim()) return;
        glm::vec3 way = fighter->Owner().Position() - Owner().Position();
        // The squared distance gives the same order without a root: an offset of (3, 0, 4) counts
        // as 25.
        found.emplace_back(glm::dot(way, way), fighter);
    };
    for (auto* side : ::BattleSide::All())
        if (side != battleSide)
            for (auto* enemy : level.GetEnemies(*side)) consider(enemy);
    consider(level.Player());
    std::ranges::stable_sort(found, {}, [](auto& one) { return one.first; });
    std::vector<Combat*> nearestFirst;
    for (auto& [distance, fighter] : found) nearestFirst.push_back(fighter);
    return nearestFirst;
}

Attacker::AimedTarget Attacker::FindFullAimObject() const {
    auto candidates = FindForAimObjects();
    if (candidates.empty()) return {};
    // A single candidate is taken without a ray, so it isn't marked as temporary even behind a
    // wall.
    if (candidates.size() == 1) return {candidates[0], false};
    for (auto* fighter : candidates) {
        auto hit =
            AITools::FindBetween(Owner().Position(), fighter->Owner().Position(), battleSide->AbilityTargetLayerMask);
        // Another opponent standing in front doesn't hide the target, since only the layer of what
        // was hit is compared.
        if (!hit || hit->object->layer == fighter->Owner().layer) return {fighter, false};
    }
    return {candidates[0], true};
}

bool Attacker::RollDeadShot(AttackType attackType) const {
    return Common::IsRandom(deadShotPercent.Value()) && attackType != AttackType::PassiveEnchantment;
}

Attacker::PowerValue Attacker::WithCritical(float value, AttackType attackType, const Combat& to) const {
    // Both critical variables are optional; if either is null, the hit is a normal one.
    if (attackType != AttackType::Default || !criticalPercent || !criticalMultiplicator || !AllowCritical())
        return {RoundPowerValue(value), false, false};
    float chance = criticalPercent->Value(), factor = criticalMultiplicator->Value();
    // Boss bonuses are added, not multiplied: a factor of 2 with a bonus of 0.5 turns a value of
    // 10 into 25.
    if (to.IsBoss()) {
        chance += plusBossCriticalChance.Value();
        factor += plusBossCriticalMultiplicator.Value();
    }
    bool isCritical = Common::IsRandom(chance);
    return {RoundPowerValue(isCritical ? value * factor : value), isCritical, false};
}

Attacker::PowerValue Attacker::CalculatePower(float modificator, AttackType attackType, bool, const Combat& to) const {
    if (RollDeadShot(attackType)) return {RoundPowerValue(to.hp.Value()), false, true};
    return WithCritical(power->Value() * modificator, attackType, to);
}

int Attacker::RoundPowerValue(float value) {
    return value > 0 && value < 1 ? 1 : RoundToInt(value);
}
