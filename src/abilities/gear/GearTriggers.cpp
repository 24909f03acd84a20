/*
 * Carries out the gear effects that react to something in battle. Most of them subscribe to an
 * event of the hero or of the whole battle, or join the chain that processes damage the hero
 * takes, and return that subscription as the handle. The rest make a change or start an ability at
 * once and wrap the undoing in AtEnd. The abilities they start come from the runtime abilities in
 * the constant game settings.
 */
#include "abilities/gear/GearTriggers.h"

#include <algorithm>
#include "abilities/AbilityNextGen.h"
#include "abilities/modules/AtEnd.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/waves/LevelCompleteController.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "core/tools/Common.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "settings/schema/GameSettings.h"

namespace GearTriggers {

static const RuntimeAbilities& Named() {
    return Runtime::ConstantGameSettings().runtimeAbilities;
}

// Adds the ability to the collision list of each attack that the event passes, because a new base
// attack comes without it. The cast is to a reference, so an attack that isn't an AbilityNextGen
// throws std::bad_cast.
static Handle AddToShots(std::shared_ptr<Ability> ability, float chance, IAbilityEnemy& owner) {
    return owner.onBaseAbilityChange().Subscribe([ability, chance](Ability& attack) {
        dynamic_cast<AbilityNextGen&>(attack).bullet.executeAbilityOnCollision.push_back(
            {.switchTarget = true, .percent = chance, .ability = ability});
    });
}

Handle ChanceToBurn(float value, IAbilityEnvironment&, IAbilityEnemy& owner) {
    return AddToShots(Named().inFire, value, owner);
}

Handle ChanceToSlow(float value, IAbilityEnvironment&, IAbilityEnemy& owner) {
    return AddToShots(Named().inSlow, value, owner);
}

// The damage is fixed, so it comes from the gear's value alone. Nothing happens if the owner is
// gone or the damage isn't positive.
static void Blast(const Ability& blast, float damage, IAbilityEnvironment& env, Ref<IAbilityEnemy> owner,
                  const AbilityContext& where = {}) {
    if (owner && damage > 0) blast.Execute(where.WithDamage(DamageValue::Fixed(damage)), env, *owner);
}

Handle CloseRangeImpactOnHit(float value, IAbilityEnvironment& env, IAbilityEnemy& owner) {
    // This event belongs to the whole battle and not to the hero, so the owner is held as a Ref,
    // which Blast() checks before use.
    return BattleEvents().EnemyHit.Subscribe(
        [value, &env, owner = Ref<IAbilityEnemy>(&owner)](const HitEventData& hit) {
            auto& blast = *Named().closeRangeImpactOnHit;
            if (hit.sourceId == blast.id) return;  // otherwise each blast would start the next one
            // The blast starts at the fighter that was hit, not at the hero, and has that fighter
            // as its target.
            auto& struck = hit.to->Owner();
            Blast(blast, value, env, owner,
                  AbilityContext()
                      .WithTargetOverride(struck.Find<IAbilityEnemy>())
                      .WithAttackSpawnOverride(struck.Position()));
        });
}

Handle CloseRangeImpactOnHitSelf(float value, IAbilityEnvironment& env, IAbilityEnemy& owner) {
    return owner.onHit().Subscribe(
        [value, &env, &owner](auto...) { Blast(*Named().closeRangeImpactOnShot, value, env, &owner); });
}

Handle CloseRangeImpactOnShot(float value, IAbilityEnvironment& env, IAbilityEnemy& owner) {
    return owner.onAttack().Subscribe(
        [value, &env, &owner](Ability&) { Blast(*Named().closeRangeImpactOnShot, value, env, &owner); });
}

Handle CoinsDrop(float value, IAbilityEnvironment&, IAbilityEnemy&) {
    // Keeps the controller it found at the start, so that the undoing changes the same one.
    // Without a controller both calls do nothing.
    auto add = [level = Runtime::OnBattle().LevelCompleteController](float percent) {
        if (level) level->CoinsDropMul += percent / 100;
    };
    // The share is added and later subtracted, not set, so several such effects can overlap and
    // end in any order. A value of 25 adds 0.25.
    add(value);
    return std::make_shared<AtEnd>([add, value] { add(-value); });
}

Handle DamageReduce(float value, IAbilityEnvironment&, IAbilityEnemy& owner) {
    return owner.AddDamageMiddleware([value](HitEventData hit) {
        // A value of 30 turns a hit of 50 into 35. The lower limit of 0 matters for values above
        // 100, which would otherwise make the damage negative.
        hit.value = Attacker::RoundPowerValue(std::max(0.f, (1 - value / 100) * float(hit.value)));
        return hit;
    });
}

Handle DamageReduceBoss(float value, IAbilityEnvironment&, IAbilityEnemy& owner) {
    return owner.AddDamageMiddleware([value](HitEventData hit) {
        // A hit may have no attacker, and the attacker may have no Combat. Such hits pass
        // unchanged, like those of ordinary enemies.
        auto* from = hit.from ? hit.from->Owner().Find<Combat>() : nullptr;
        // Here the value is a flat amount and not a percentage: 15 turns a hit of 50 into 35, and
        // a hit of 10 into 0.
        if (from && from->IsBoss()) hit.value = Attacker::RoundPowerValue(std::max(0.f, float(hit.value) - value));
        return hit;
    });
}

// Starts the shield ability at once, with the percentage passed through its context.
// AbilityExecute() returns the function that ends the ability, and AtEnd calls it on disposal.
static Handle Reflect(const Ability& shield, float percent, IAbilityEnvironment& env, IAbilityEnemy& owner) {
    return std::make_shared<AtEnd>(Runtime::GameSettings().GameObjectsFactory()->AbilityExecute(
        shield.Name(), AbilityContext().WithEnchantmentPercentAddition(percent), env, owner));
}

Handle DamageReflection(float value, IAbilityEnvironment& env, IAbilityEnemy& owner) {
    return Reflect(*Named().gearDamageReflection, value, env, owner);
}

Handle DamageReflectionBoss(float value, IAbilityEnvironment& env, IAbilityEnemy& owner) {
    return Reflect(*Named().gearDamageReflectionBoss, value, env, owner);
}

/// When the hero attacks, he sometimes shoots in eight directions, too. `value` is the chance in percent. The extra
/// shots are a copy of the current attack, since that can change during the battle.
Handle ShootAround(float value, IAbilityEnvironment&, IAbilityEnemy& owner) {
    return owner.onAttack().Subscribe([value, &owner](Ability& attack) {
        auto* hero = owner.Self().Find<PlayerAttack>();
        if (!Common::IsRandom(value) || !hero) return;
        // This has to be a copy, since clearing the emissions of the attack itself would change
        // the hero's normal shots.
        AbilityNextGen around = dynamic_cast<AbilityNextGen&>(attack);
        around.bullet.emissions.clear();
        // The eight shots are 45 degrees apart around the vertical axis, from 0 to 315.
        for (int i = 0; i < 8; ++i) around.bullet.emissions.push_back({.rotation = {0, 45 * i, 0}});
        hero->ExecuteAbility(around);
    });
}

Handle SoulDrain(float value, IAbilityEnvironment&, IAbilityEnemy& owner) {
    // Heals at the death of any enemy, whoever killed it. The amount is a share of the initial
    // health: with 500 and a value of 2 it is 10 before rounding.
    return BattleEvents().EnemyDie.Subscribe([value, owner = Ref<IAbilityEnemy>(&owner)](Enemy&) {
        if (owner) owner->Heal(Attacker::RoundPowerValue(owner->HP().InitialValue * (value / 100)));
    });
}

}  // namespace GearTriggers
