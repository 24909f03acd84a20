/*
 * Target and point are fixed at the start, so the abilities strike the marked place even if the
 * target has moved away during the warning. If the owner disappears, the loop ends early, but the
 * steps after it still run, which is how the circle gets removed.
 */
#include "abilities/modules/zones/DelayExecutionModule.h"

#include "abilities/AbilityNextGen.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"

Routine DelayExecutionModule::Run(AbilityExecution run) {
    auto& delay = run.Ability->delayExecutionModule;
    const Ref<IAbilityEnemy> target = run.Target();
    glm::vec3 point = run.AttackSpawn();
    if (delay.useCustomY) point.y = delay.useCustomYValue;
    const int circle = run.Env->CreateCircleOnGround(point, delay.radius, true, run.Owner->BattleSide());
    Handle glow = delay.gradient.empty() ? nullptr : run.Owner->AdditionColor(ColourAt(delay.gradient, 0));
    if (glow) run.Owner->LockModel(true, !delay.allowAnimationOnLock);

    for (float elapsed = 0; elapsed < delay.lifeTime && run.Owner;) {
        // Renews the colour on every third frame only. The old handle is disposed first, so there
        // is just one warning colour on the owner at a time.
        if (glow && Engine::Time().Frame() % 3 == 0) {
            glow->Dispose();
            glow = run.Owner->AdditionColor(ColourAt(delay.gradient, elapsed / delay.lifeTime));
        }
        elapsed += Engine::Time().Delta();
        co_await EndOfFrame();
        run.Env->UpdateCircleOnGround(circle, point, elapsed / delay.lifeTime);
    }

    if (glow) glow->Dispose();
    run.Env->RemoveCircleOnGround(circle);
    run.Context = run.Context.WithRadiusOverride(delay.radius);
    ExecuteByChance(delay.abilities, run, target.Get(), point, {});
    RaiseAll(delay.events, run);
    if (run.Owner) run.Owner->LockModel(false, !delay.allowAnimationOnLock);
}
