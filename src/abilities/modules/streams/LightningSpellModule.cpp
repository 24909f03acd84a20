/*
 * Keeps a beam between the owner and a target and deals damage along it at a given rate. Run
 * subscribes to the events that end the beam, takes the beam from the pool and then, in each
 * frame, moves its ends and lets Strike look for a fighter to damage. Everything that must be
 * reversed, such as the hero's frozen attack or the borrowed beam, is collected in `undo`, so each
 * way out of the coroutine cleans up.
 */
#include "abilities/modules/streams/LightningSpellModule.h"

#include "abilities/AbilityNextGen.h"
#include "abilities/effects/BeamSupportFX.h"
#include "abilities/modules/AtEnd.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "core/Constants.h"
#include "core/tools/GameObjectExt.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "engine/physics/Physics.h"

/// Stops the hero's attacks until `undo` is disposed. `end` is called when something cancels his
/// attack, for example when he walks.
static void HoldHero(Disposables& undo, Ref<PlayerAttack> attack, std::function<void()> end) {
    // An owner without this component isn't the hero, so there is nothing to hold.
    if (!attack) return;
    attack->FreezeAttack(true);
    undo += attack->onCancelAttack.Subscribe(std::move(end));
    undo += std::make_shared<AtEnd>([attack] {
        if (attack) attack->FreezeAttack(false);
    });
}

static Ref<LightningSpellSupport> TakeBeam(Disposables& undo, const AbilityExecution& run) {
    auto& look = run.Ability->lightningSpell.beamTemplate;
    if (!look || !look->Root().Find<LightningSpellSupport>()) throw Error(run.Ability->id + " has no beam to show");
    Ref<LightningSpellSupport> beam = run.Env->TakeFromPool(look, run.AttackSpawn()).Find<LightningSpellSupport>();
    // Walls are added to the owner's own mask, as the beam should take them into account too.
    beam->CollisionMask = run.Owner->CollisionMask() | Constants::IN_LAYER_WALLS_LM();
    // The beam is held by a Ref and tested, since it may be gone before the cleanup runs.
    undo += std::make_shared<AtEnd>([beam, env = run.Env] {
        if (!beam) return;
        beam->StopCast();
        env->ReleaseToPool(beam->Owner());
    });
    return beam;
}

Routine LightningSpellModule::Run(AbilityExecution run) {
    auto& spell = run.Ability->lightningSpell;
    const Ref<IAbilityEnemy> target = run.Target();
    if (!target || target->IsDead()) co_return;
    // Must be declared before `undo`: the handlers refer to it, and locals are destroyed in
    // reverse order.
    bool ends = false;
    auto end = [&ends] { ends = true; };
    Disposables undo;
    undo += target->onBeforeDie().Subscribe(end);
    undo += run.Owner->onBeforeDie().Subscribe(end);
    HoldHero(undo, run.Owner->Self().Find<PlayerAttack>(), end);
    auto beam = TakeBeam(undo, run);

    float elapsed = 0, untilDamage = 0;
    bool wasCast = false;
    do {
        beam->StartPosition = run.AttackSpawn();
        beam->EndPosition = spell.TargetPoint(*run.Owner, *target);
        // The first cast waits until both ends are set, so the beam doesn't start from the
        // positions of an earlier use.
        if (!std::exchange(wasCast, true)) beam->Cast();
        // The first strike comes at once. The pause, 0.25 seconds at a rate of 4, begins only
        // after a strike that did damage; while a wall is in the way, each frame tries again.
        if (untilDamage <= 0 && spell.Strike(run, beam->StartPosition, beam->EndPosition))
            untilDamage = 1 / spell.ratePerTarger;
        // Owner, target or beam may vanish during this wait, so the loop's condition tests them
        // before the next pass uses them.
        co_await EndOfFrame();
        elapsed += Engine::Time().Delta();
        untilDamage -= Engine::Time().Delta();
    } while (!run.IsCancel() && !ends && run.Owner && target && beam &&
             (!spell.useLifeTime || elapsed < spell.lifeTime));
}

glm::vec3 LightningSpellModule::TargetPoint(const IAbilityEnemy& owner, const IAbilityEnemy& target) const {
    if (targetPosition == TargetPosition::LookOn) return owner.LookOn();
    glm::vec3 centre = target.Center();
    auto* enemy = targetPosition == TargetPosition::Auto ? owner.Self().Find<EnemyAttack>() : nullptr;
    // The enemy's aim gives only x and z; the height is that of the target's centre. Without an
    // aim, the centre itself is used.
    return enemy && enemy->lookOn ? glm::vec3(enemy->lookOn->x, centre.y, enemy->lookOn->z) : centre;
}

bool LightningSpellModule::Strike(const AbilityExecution& run, glm::vec3 from, glm::vec3 to) const {
    const glm::vec3 way = Flat(to - from);
    const unsigned walls = Constants::IN_LAYER_WALLS_LM();
    // The ray runs level at a height of 0.5, whatever the height of the beam's ends. For a target
    // 6 units away it is 9 long, or 100 if unlimited.
    auto hit = Engine::Physics().Ray({from.x, 0.5f, from.z}, way, unlimDistance ? 100 : glm::length(way) + 3,
                                     run.Owner->CollisionMaskTarget() | walls);
    // Only the first object met counts, so a wall shields those behind it.
    auto* met = hit && !IsInLayerMask(*hit->object, walls) ? hit->object->Find<IAbilityEnemy>() : nullptr;
    return met && CheckHit(run, *met, hit->point);
}

bool LightningSpellModule::CheckHit(const AbilityExecution& run, IAbilityEnemy& target, glm::vec3 hitPosition) const {
    // Returning false leaves the damage due, so the next frame strikes again without a pause.
    if (dontDamageTarget && &target == run.Owner->Target()) return false;
    DoDamage(run, target, hitPosition, run.Owner->Rotation() * glm::vec3(0, 0, 1));
    return true;
}
