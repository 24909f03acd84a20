/*
 * Damages a single target at a steady rate while an effect links it to the owner. Run checks the
 * target, takes the effect from the pool and waits for StreamDamage, which moves the effect and
 * deals the damage frame by frame. Once that has ended, for whatever reason, Run lets the effect
 * fade if it should and gives it back to the pool.
 */
#include "abilities/modules/streams/SimpleDamageModule.h"

#include "abilities/AbilityNextGen.h"
#include "abilities/effects/FireEffectOnce.h"
#include "abilities/effects/SourceTargetSupportedFX.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"

static Routine StreamDamage(AbilityExecution run, Ref<IAbilityEnemy> target, Ref<SourceTargetSupportedFX> stream) {
    auto& module = run.Ability->simpleDamage;
    bool ends = false, isShown = false;
    Disposables listening;
    listening += target->onBeforeDie().Subscribe([&ends] { ends = true; });

    for (float elapsed = 0, sinceHit = 0;
         !run.IsCancel() && !ends && run.Owner && target && elapsed < module.lifeTime;) {
        // The target's point is put at the height of the spawn point, so the stream runs level.
        glm::vec3 from = run.AttackSpawn(), to{target->Position().x, from.y, target->Position().z};
        if (module.swapFxDirection) std::swap(from, to);
        if (stream) stream->target = to;
        // The source is set once, just before the effect is activated, while the other end is
        // updated in every frame.
        if (stream && !std::exchange(isShown, true)) {
            stream->source = from;
            stream->Activate();
        }
        // With a rate of 2 and a lifetime of 2, hits come after about 0.5, 1 and 1.5 seconds; at 2
        // the loop has already ended.
        if (sinceHit >= 1 / module.ratePerTarger) {
            module.DoDamage(run, *target);
            // Shown half a unit before the end of the stream, on the side it comes from.
            FireEffectOnce(*run.Env, module.damageFx, to - Normalized(to - from) * 0.5f);
            sinceHit = 0;
        }
        co_await EndOfFrame();
        elapsed += Engine::Time().Delta();
        sinceHit += Engine::Time().Delta();
    }
}

Routine SimpleDamageModule::Run(AbilityExecution run) {
    auto& module = run.Ability->simpleDamage;
    auto* target = run.Target();
    if (!target || target->IsDead()) co_return;
    Ref<SourceTargetSupportedFX> stream;
    if (module.fx) {
        if (!module.fx->Root().Find<SourceTargetSupportedFX>()) throw Error(module.fx->Name() + " has no stream");
        stream = run.Env->TakeFromPool(module.fx, run.AttackSpawn()).Find<SourceTargetSupportedFX>();
        stream->duration = module.lifeTime;
    }
    co_await StreamDamage(run, target, stream);
    // The effect goes back to the pool only after this wait, so its particles have time to fade.
    // It is tested again afterwards, as it may have vanished meanwhile.
    if (stream && stream->fadeStop) {
        stream->Deactivate();
        for (auto* particles : stream->Owner().FindAllInChildren<ParticleView>()) particles->Stop();
        co_await Seconds(stream->duration);
    }
    if (!stream) co_return;
    stream->Release();
    run.Env->ReleaseToPool(stream->Owner());
}
