/*
 * Chooses the point once, marks it, and starts the configured abilities there until the duration
 * is over, the run is cancelled or the owner is gone. The mark stays in place even if the target
 * moves.
 */
#include "abilities/modules/zones/MeteoritModule.h"

#include "abilities/AbilityNextGen.h"
#include "abilities/effects/RadiusSupportedFX.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"

glm::vec3 MeteoritModule::StrikePoint(const AbilityExecution& run) const {
    if (position == TargetPosition::SectionCenter) return run.Env->SectionCenter();
    if (position == TargetPosition::AttackSpawn) return run.AttackSpawn();
    auto* target = run.Target();
    return target ? target->Position() : run.AttackSpawn() + run.Owner->Rotation() * glm::vec3(0, 0, 5);
}

Routine MeteoritModule::Run(AbilityExecution run) {
    auto& module = run.Ability->meteorit;
    const Ref<IAbilityEnemy> target = run.Target();
    const glm::vec3 point = module.StrikePoint(run);
    // The radius override goes into a copy, so the context of the run itself stays as it was.
    AbilityExecution volley = run;
    volley.Context = run.Context.WithRadiusOverride(module.radius);
    ShownRadius fx(*run.Env, module.model, {point.x, 0.15f, point.z}, module.radius);
    const int circle =
        module.withoutCircleOnGround ? 0 : run.Env->CreateCircleOnGround(point, module.radius, false, run.Owner.Get());

    // This also counts down during the delay and is then at or below 0, so the first volley starts
    // as soon as `executeDelay` has passed.
    float untilVolley = 0;
    for (float elapsed = 0; !run.IsCancel() && run.Owner && elapsed < module.duration;) {
        if (untilVolley <= 0 && elapsed >= module.executeDelay) {
            ExecuteByChance(module.execute, volley, target.Get(), point, point - run.Owner->Position());
            // A rate of 2 gives a pause of 0.5 seconds. A rate of 0 gives infinity, which no
            // subtraction can lower, so there is no second volley.
            untilVolley = 1 / module.executeRate;
        }
        if (circle) run.Env->UpdateCircleOnGround(circle, point, elapsed / module.duration);
        co_await EndOfFrame();
        elapsed += Engine::Time().Delta();
        untilVolley -= Engine::Time().Delta();
    }
    if (circle) run.Env->RemoveCircleOnGround(circle);
}
