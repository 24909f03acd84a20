#include "abilities/addons/HeroAddOns.h"

#include "battle/actors/hero/PlayerAttack.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "engine/animation/Animator.h"
#include "settings/catalogue/ConstantGameSettings.h"

bool AttackHoldingFn::FindHero() {
    playerAttack = Owner().FindInParents<PlayerAttack>();
    return bool(playerAttack);
}

void AttackHoldingFn::Hold() {
    holds = true;
    playerAttack->DenyAttack();
}

/// Lets the hero attack again, unless he is dead. In that case his revive does it.
void AttackHoldingFn::Free() {
    if (!std::exchange(holds, false) || !playerAttack) return;
    auto* hero = playerAttack->Owner().Find<Combat>();
    if (hero && !hero->isDie) playerAttack->AllowAttack();
}

void AttackHoldingFn::Animate(std::string_view parameter, bool on) const {
    if (auto* animator = playerAttack ? playerAttack->Owner().FindInChildren<Animator>() : nullptr)
        animator->Set(parameter, on);
}

void AngryBlastControl::OnStart() {
    if (!FindHero()) return;
    disposables += playerAttack->onAttack.Subscribe([this](Ability&) {
        if (++attackCount < 5) return;
        attackCount = 0;
        Run(Blast());
    });
}

Routine AngryBlastControl::Blast() {
    auto execute = [this](const std::shared_ptr<Ability>& ability) {
        if (ability) playerAttack->ExecuteAbility(*ability);
    };
    Hold();
    Animate("jump", true);
    execute(angryBlastMoveDebuf);
    co_await Seconds(0.5);
    BattleEvents().CameraShake.Publish(CamShakeType::Big);
    execute(Runtime::ConstantGameSettings().runtimeAbilities.closeRangeImpactOnHit);
    execute(angryBlastExecute);
    execute(bigGroundStorm);
    Free();
}

void BladeSwirlControl::OnStart() {
    if (!FindHero()) return;
    Hold();
    Animate("swirl", true);
}

void BladeSwirlControl::OnDestroy() {
    Free();
    Animate("swirl", false);
}
