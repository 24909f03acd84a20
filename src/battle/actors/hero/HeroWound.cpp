#include "battle/actors/hero/HeroWound.h"

#include <algorithm>
#include <cmath>

#include "abilities/owners/FighterAbilityEnemy.h"
#include "battle/actors/hero/Player.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/base/Time.h"
#include "engine/draw/models/ModelView.h"
#include "engine/flow/Ease.h"

// White alone would be lost on snow. Pink means danger everywhere in the game.
static constexpr Colour white{1, 1, 1, 0.88f}, pink{1, 0.18f, 0.43f, 0.64f};
// Seconds after a hit
static constexpr float frozenUntil = 0.08f, pinkUntil = 0.32f, thrownUntil = 0.4f, inPainUntil = 0.6f;

void HeroWound::OnStart() {
    animator = Owner().FindInChildren<Animator>();
    body = Owner().FindInChildren<ModelView>();
    states = Owner().Find<FighterAbilityEnemy>();
    if (body) rest = body->Owner().Local().position;
    disposables += BattleEvents().PlayerHit.Subscribe([this](const HitEventData& hit) {
        if (&hit.to->Owner() == &Owner()) Begin(hit);
    });
}

/// A hit that follows at once isn't shown by itself: in a crowd, the hero would never move again.
void HeroWound::Begin(const HitEventData& hit) {
    if (animator) animator->Trigger("TakeDamage");
    if (age < thrownUntil) return;
    age = 0;
    isStruck = hit.attackType != AttackType::PassiveEnchantment;
    glm::vec3 way = hit.from ? Flat(Owner().Position() - hit.from->Owner().Position()) : glm::vec3(0);
    if (way == glm::vec3(0)) way = Owner().Rotation() * glm::vec3(0, 0, -1);
    constexpr float reach = 0.65f;  // how far the body is thrown, in units
    away = glm::inverse(Owner().Rotation()) * Normalized(way) * reach;
}

void HeroWound::OnLateFrame() {
    if (!body) return;
    body->flash = Flash();
    body->flashTint = isStruck && age >= frozenUntil && age < pinkUntil ? pink : white;
    body->isDazed = isStruck && age < inPainUntil;
    // The first frame isn't frozen, so that it shows the pose of the hit.
    if (animator) animator->paused = isStruck && age > 0 && age < frozenUntil;
    if (isStruck && age < thrownUntil + 0.1f) {
        const float back =
            Eased(Ease::InOutSine, std::clamp((age - frozenUntil) / (thrownUntil - frozenUntil), 0.f, 1.f));
        const float out = std::min(age / 0.04f, 1.f);
        body->Owner().SetLocalPosition(rest + away * (out * (1 - back)));
    }
    age += Engine::Time().Delta();
}

float HeroWound::Flash() const {
    const float strength = isStruck ? 1 : 0.4f;
    const float left = 1 - std::clamp((age - frozenUntil) / (pinkUntil - frozenUntil), 0.f, 1.f);
    const bool blinks = states && states->Unbreakable() && std::fmod(Engine::Time().Game(), 0.24) < 0.12;
    return std::max(strength * left, blinks ? 0.45f : 0);
}
