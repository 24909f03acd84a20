#include "battle/level/hazards/Mine.h"

#include "abilities/AbilityNextGen.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "settings/catalogue/ConstantGameSettings.h"

/// The ability that all mines share. Each sets its delay at the start, so the delay of the last one holds for all.
static AbilityNextGen& MineAbility() {
    return dynamic_cast<AbilityNextGen&>(*Runtime::ConstantGameSettings().runtimeAbilities.mineEnchantment);
}

void Mine::OnStart() {
    auto* contact = Owner().Find<ObstacleCollisionDamage>();
    if (!contact || !model) throw Error("a mine needs an ObstacleCollisionDamage and a model");
    damageValue = std::exchange(contact->damage, 0);  // the touch itself does no damage, but sets off the mine
    MineAbility().delayExecutionModule.lifeTime = executeDelay;
    MineAbility().delayExecutionModule.gradient = executionColor;
    obstacleAbilityEnemy = std::make_unique<ObstacleAbilityEnemy>(Owner());
    disposables += contact->OnCollisionPass.Subscribe([this](Combat&) { Run(Explode()); });
}

void Mine::InternalOnActivate() {
    if (!model) return;
    InternalOnDeactivate();
    model->Owner().SetActive(true);
    blinking = Run(Blink());
}

void Mine::InternalOnDeactivate() {
    if (blinking) blinking->Dispose();
    if (model) model->Owner().SetActive(false);
}

/// The colour changes in steps, so that few pictures of the mine have to be painted.
Routine Mine::Blink() {
    for (float t = 0;; t = std::fmod(t + Engine::Time().Delta(), 1.f)) {
        if (!executing) model->tint = ColourAt(canDamage ? enabledColor : disabledColor, std::round(t * 12) / 12);
        co_await EndOfFrame();
    }
}

Routine Mine::Explode() {
    executing = true;
    canDamage = false;
    OnCharge();
    MineAbility().Execute(AbilityContext().WithDamage(DamageValue::Fixed(float(damageValue))),
                          Runtime::AbilityEnvironment(), *obstacleAbilityEnemy);
    co_await Seconds(executeDelay + 0.15f);
    executing = false;
    Deactivate();
}
