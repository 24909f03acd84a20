#include "abilities/addons/HeroAddOns.h"

#include "battle/actors/hero/PlayerAttack.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "engine/animation/Animator.h"
#include "engine/base/Time.h"
#include "engine/draw/particles/ParticleView.h"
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

void StartsOnTheWay::OnStart() {
    hero = Owner().FindInParents<PlayerAttack>();
    last = Owner().Position();
}

void StartsOnTheWay::OnFrame() {
    const glm::vec3 now = Owner().Position();
    if (!hero || glm::distance(Flat(now), Flat(last)) < every) return;
    last = now;
    hero->Execute(*ability);
}

void StartsAtStop::OnStart() {
    hero = Owner().FindInParents<PlayerAttack>();
}

void StartsAtStop::OnFrame() {
    if (!hero) return;
    hasMoved |= hero->Owner().Find<PlayerMovement>()->Direction() != glm::vec3(0);
    const double now = Engine::Time().Game();
    if (!hasMoved || !hero->canAttack || now < last + rest) return;
    hasMoved = false;
    last = now;
    hero->Execute(*ability);
}

void EmitsOnTheRun::OnStart() {
    movement = Owner().FindInParents<PlayerMovement>();
}

void EmitsOnTheRun::OnFrame() {
    Owner().Find<ParticleView>()->emits = movement && movement->Direction() != glm::vec3(0);
}

void MarksTarget::OnStart() {
    hero = Owner().FindInParents<PlayerAttack>();
    disposables += BattleEvents().EnemyHit.Subscribe([this](const HitEventData& hit) {
        if (hero && hit.isCritical && hit.from == hero.Get()) hero->Execute(*onCriticalHit);
    });
}

void MarksTarget::OnLateFrame() {
    auto* target = hero ? hero->Target() : nullptr;
    sign->SetActive(target && !target->isDie);
    if (sign->IsActive()) sign->SetPosition(target->Owner().Position() + glm::vec3(0, height, 0));
}

void ShowsWhenWeak::OnStart() {
    hero = Owner().FindInParents<PlayerAttack>();
    signs->SetActive(false);
}

void ShowsWhenWeak::OnFrame() {
    auto* fighter = hero ? hero->Owner().Find<Combat>() : nullptr;
    const bool isWeak = fighter && !fighter->isDie && fighter->hp.Value() <= fighter->hp.InitialValue * health / 100;
    if (isWeak && !signs->IsActive() && ability) hero->Execute(*ability);
    signs->SetActive(isWeak);
}
