/*
 * Executes an enemy's abilities: the enchantments once at the start, the attack or another ability
 * on request. All of them pass through Execute(), which does nothing unless the object has an
 * IAbilityEnemy. Only the two Activate methods raise the enemy's onAttack.
 */
#include "battle/actors/enemies/EnemyAttack.h"

#include <fmt/format.h>

#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "core/Runtime.h"
#include "settings/catalogue/Ability.h"

void EnemyAttack::OnCreate() {
    // Points to the enemy's own variable, so later changes of its power count here too.
    power = &Owner().Find<Enemy>()->power;
    // A side that was set earlier is kept.
    if (!BattleSide()) SetBattleSide(BattleSide::Enemy());
}

void EnemyAttack::OnStart() {
    for (auto& enchantment : echantments)
        // Nullptr when the ability is missing in the content, which was logged.
        if (enchantment) Execute(*enchantment, {});
}

void EnemyAttack::Execute(Ability& ability, const AbilityContext& context) {
    if (auto* self = Owner().Find<IAbilityEnemy>()) ability.Execute(context, Runtime::AbilityEnvironment(), *self);
}

void EnemyAttack::ActivateAbility(Ability& ability) {
    Execute(ability, {});
    Owner().Find<Enemy>()->onAttack.Raise(ability);
}

void EnemyAttack::ActivateAttackAbility(Object* marker) {
    auto& enemy = *Owner().Find<Enemy>();
    if (!attackAbility) return Log::Warning(fmt::format("Attack ability for {} not setup", enemy.BaseName));
    AbilityContext context;
    if (Ref<Object> from = marker) {
        // The functions look at the marker when they are called, so a moving marker is followed.
        // If it is gone by then, they give the origin and no rotation.
        context = context.WithAttackSpawnOverride([from] { return from ? from->Position() : glm::vec3(0); })
                      .WithRotationOverride([from] { return from ? from->Rotation() : glm::quat(1, 0, 0, 0); });
    }
    Execute(*attackAbility, context);
    enemy.onAttack.Raise(*attackAbility);
}
