#include "battle/actors/enemies/ShakesOff.h"

#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "abilities/effects/SafeGround.h"
#include "battle/actors/enemies/Enemy.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/models/ModelView.h"
#include "engine/flow/Moves.h"
#include "engine/physics/CharacterController.h"
#include "settings/catalogue/Ability.h"
#include "sound/SoundsManager.h"

void ShakesOff::OnCreate() {
    self = Owner().Find<Enemy>();
}

bool ShakesOff::IsStoodOn() const {
    if (!self->target || self->target->isDie || SafeGround::IsAnyShown()) return false;
    return glm::length(Flat(self->target->Owner().Position() - Owner().Position())) < distance;
}

void ShakesOff::PushOut(float passed) const {
    constexpr float speed = 5;
    auto* pushed = self->target && !self->target->isDie ? self->target->Owner().Find<CharacterController>() : nullptr;
    if (!pushed) return;
    const glm::vec3 way = Flat(pushed->Owner().Position() - Owner().Position());
    if (glm::length(way) < body)
        pushed->Move((way == glm::vec3(0) ? glm::vec3(0, 0, -1) : Normalized(way)) * speed * passed);
}

void ShakesOff::OnFrame() {
    constexpr float inTheAir = 0.5f;
    auto* fighter = Owner().Find<IAbilityEnemy>();
    if (!self || !fighter || !self->Enabled() || fighter->Stunned() || Owner().Position().y > inTheAir)
        return EndWarning();
    const float passed = Engine::Time().Delta();
    PushOut(passed);
    if (isWarning) {
        if (shown) shown->SetPosition(Flat(Owner().Position()));
        if ((untilStrike -= passed) <= 0) Strike(*fighter);
        return;
    }
    stoodOnFor += passed;
    if (!IsStoodOn()) stoodOnFor = std::min(stoodOnFor, 0.f);
    if (stoodOnFor >= patience) Warn();
}

void ShakesOff::Warn() {
    isWarning = true;
    untilStrike = warning;
    if (mark) shown = &mark->Root().CopyAt(Flat(Owner().Position()));
    if (auto* body = Owner().FindInChildren<ModelView>()) PunchScale(body->Owner(), glm::vec3(0.35f), warning, 3);
    if (auto* sounds = SoundsManager::Find(); sounds && sound) sounds->PlaySoundByName(sound.name, &Owner());
}

void ShakesOff::Strike(IAbilityEnemy& fighter) {
    EndWarning();
    stoodOnFor = -pause;
    const auto here = AbilityContext().WithAttackSpawnOverride(Owner().Position());
    if (ability) ability->Execute(here, Runtime::AbilityEnvironment(), fighter);
    BattleEvents().CameraShake.Publish(CamShakeType::Default);
}

void ShakesOff::EndWarning() {
    isWarning = false;
    stoodOnFor = std::min(stoodOnFor, 0.f);
    if (auto* old = std::exchange(shown, {}).Get()) old->Destroy();
}
