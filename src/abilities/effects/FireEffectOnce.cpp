/*
 * Shows effects from the pool for a limited time and then gives them back. An effect either stays
 * where it was started or follows a place that the caller computes in each frame. Coroutines of
 * the environment do the waiting, so the calls return at once.
 */
#include "abilities/effects/FireEffectOnce.h"

#include "abilities/IAbilityEnvironment.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Template.h"

float DurationOf(const std::shared_ptr<Template>& effect, float otherwise) {
    auto* particles = effect->Root().Find<ParticleView>();
    return particles ? particles->duration : otherwise;
}

static Object& TakeTurned(IAbilityEnvironment& env, const std::shared_ptr<Template>& effect, glm::vec3 position,
                          glm::quat rotation) {
    const glm::quat own = effect->Root().Local().rotation;
    // Adds the angles, so that a template's own tilt is kept: (90, 0, 0) and a rotation of (0, 45,
    // 0) give (90, 45, 0).
    if (own != glm::quat(1, 0, 0, 0)) rotation = FromAngles(ToAngles(own) + ToAngles(rotation));
    return env.TakeFromPool(effect, position, rotation);
}

static void ShowFor(float duration, IAbilityEnvironment& env, const std::shared_ptr<Template>& effect,
                    glm::vec3 position, glm::quat rotation) {
    Ref<Object> shown = &TakeTurned(env, effect, position, rotation);
    // Everything is passed as a parameter, because a coroutine keeps copies of its parameters,
    // while captures would be gone with the lambda.
    env.StartCoroutine([](IAbilityEnvironment* env, Ref<Object> shown, float duration) -> Routine {
        co_await Seconds(duration);
        if (shown) env->ReleaseToPool(*shown);
    }(&env, shown, duration));
}

void FireEffectOnce(IAbilityEnvironment& env, const std::shared_ptr<Template>& effect, glm::vec3 position,
                    glm::quat rotation) {
    if (effect) ShowFor(DurationOf(effect, 2), env, effect, position, rotation);
}

float FireEffectOnce_Coroutine(IAbilityEnvironment& env, const std::shared_ptr<Template>& effect, glm::vec3 position,
                               glm::quat rotation) {
    // The effect must be set here. Without particles it lasts 1 s, not 2 s as above. The returned
    // duration lets the caller wait for the end.
    const float duration = DurationOf(effect, 1);
    ShowFor(duration, env, effect, position, rotation);
    return duration;
}

static Routine Follow(IAbilityEnvironment* env, std::shared_ptr<Template> effect, float duration,
                      std::function<std::optional<EffectPlace>()> place) {
    auto now = place();
    // Without a first place, nothing is taken from the pool.
    if (!now) co_return;
    Ref<Object> shown = &TakeTurned(*env, effect, now->position, now->rotation.value_or(glm::quat(1, 0, 0, 0)));
    for (float left = duration; now && left > 0; left -= Engine::Time().Delta()) {
        co_await EndOfFrame();
        now = place();
        // The object may have been destroyed during the wait, and then there is nothing to give
        // back.
        if (!shown) co_return;
        if (now) shown->SetWorld({now->position, now->rotation.value_or(shown->Rotation()), shown->World().scale});
    }
    // There is no wait between the last check of the object and this line, so it still exists
    // here.
    env->ReleaseToPool(*shown);
}

void FollowWithEffect(IAbilityEnvironment& env, const std::shared_ptr<Template>& effect, float duration,
                      std::function<std::optional<EffectPlace>()> place) {
    env.StartCoroutine(Follow(&env, effect, duration, std::move(place)));
}
