/*
 * Subscribes to the touches that its ObstacleCollisionDamage reports and runs Snap for the victim,
 * which shuts the trap, casts the enchantment and opens it once that has run out. Opening does not
 * make it ready: canDamage stays false until Rearm, started when something leaves the trigger,
 * sets it again.
 */
#include "battle/level/hazards/Trap.h"

#include "abilities/AbilityNextGen.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/animation/Animator.h"
#include "engine/base/Error.h"
#include "settings/catalogue/ConstantGameSettings.h"

void Trap::OnStart() {
    auto* contact = Owner().Find<ObstacleCollisionDamage>();
    if (!contact) throw Error("a trap needs an ObstacleCollisionDamage");
    disposables += contact->OnCollisionPass.Subscribe([this](Combat& victim) { Run(Snap(&victim)); });
}

void Trap::SetClosed(bool closed) {
    if (auto* animator = Owner().FindInChildren<Animator>()) animator->Set("is_closed", closed);
}

Routine Trap::Snap(Ref<Combat> victim) {
    SetClosed(true);
    canDamage = false;
    OnCharge();
    auto& hold = dynamic_cast<AbilityNextGen&>(*Runtime::ConstantGameSettings().runtimeAbilities.trapEnchantment);
    // The hero is passed as the caster, whoever stepped in, and the override makes the victim the
    // target.
    hold.Execute(AbilityContext().WithTargetOverride(victim->Owner().Find<IAbilityEnemy>()),
                 Runtime::AbilityEnvironment(), *CurrentMap().Player()->Owner().Find<IAbilityEnemy>());
    co_await Seconds(hold.enchantment.lifeTime);
    SetClosed(false);
}

Routine Trap::Rearm() {
    co_await Seconds(0.5);
    canDamage = true;
}
