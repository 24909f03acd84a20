#include "battle/level/hazards/Mine.h"

#include "abilities/AbilityNextGen.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "settings/catalogue/ConstantGameSettings.h"

/// The ability with which all mines explode. Each mine sets the ability's delay at its start, so all
/// have the delay of the last one.
static AbilityNextGen& MineAbility() {
    return dynamic_cast<AbilityNextGen&>(*Runtime::ConstantGameSettings().runtimeAbilities.mineEnchantment);
}

void Mine::OnStart() {
    auto* contact = Owner().Find<ObstacleCollisionDamage>();
    if (!contact || !model) throw Error("a mine needs an ObstacleCollisionDamage and a model");
    // Touching the mine does no damage itself, but triggers the explosion.
    damageValue = std::exchange(contact->damage, 0);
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

/// The colour changes in steps, so that only a few differently coloured pictures of the mine must be painted.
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
