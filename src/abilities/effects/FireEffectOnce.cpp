#include "abilities/effects/FireEffectOnce.h"

#include "abilities/IAbilityEnvironment.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/ParticleView.h"
#include "engine/world/Template.h"

float DurationOf(const std::shared_ptr<Template>& effect, float otherwise) {
    auto* particles = effect->Root().Find<ParticleView>();
    return particles ? particles->duration : otherwise;
}

void FireEffectOnce(IAbilityEnvironment& env, const std::shared_ptr<Template>& effect, glm::vec3 position,
                    glm::quat rotation) {
    if (!effect) return;
    Ref<Object> shown = &env.TakeFromPool(effect, position, rotation);
    env.StartCoroutine([](IAbilityEnvironment* env, Ref<Object> shown, float duration) -> Routine {
        co_await Seconds(duration);
        if (shown) env->ReleaseToPool(*shown);
    }(&env, shown, DurationOf(effect, 2)));
}

static Routine Follow(IAbilityEnvironment* env, std::shared_ptr<Template> effect,
                      std::function<std::optional<EffectPlace>()> place) {
    auto now = place();
    if (!now) co_return;
    Ref<Object> shown = &env->TakeFromPool(effect, now->position, now->rotation);
    for (float left = DurationOf(effect, 1); now && left > 0; left -= Engine::Time().Delta()) {
        co_await EndOfFrame();
        now = place();
        if (!shown) co_return;
        if (now) shown->SetWorld({now->position, now->rotation, shown->World().scale});
    }
    env->ReleaseToPool(*shown);
}

void FollowWithEffect(IAbilityEnvironment& env, const std::shared_ptr<Template>& effect,
                      std::function<std::optional<EffectPlace>()> place) {
    env.StartCoroutine(Follow(&env, effect, std::move(place)));
}
