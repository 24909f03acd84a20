/*
 * Runs the shots of a battle from firing to removal. Add() stores an emitter for a run of an
 * ability. OnFrame() then lets the emitters fire the shots that are due, moves the shots in flight
 * and drops what is over. An emitter stays until it has nothing left to fire and its inFlight
 * count is 0, so Fire() and TakeAway() must stay in balance. Flying only marks a shot with isOver;
 * it is erased after all shots have moved.
 */
#include "abilities/bullets/BulletWorld.h"

#include <algorithm>
#include <utility>

#include "abilities/AbilityEvents.h"
#include "abilities/AbilityNextGen.h"
#include "abilities/bullets/BulletEmission.h"
#include "abilities/bullets/BulletStep.h"
#include "abilities/effects/FireEffectOnce.h"
#include "abilities/effects/LookOfFriends.h"
#include "abilities/effects/ShipFX.h"
#include "battle/actors/combat/BattleSide.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/base/AnyOf.h"
#include "engine/base/Time.h"

std::shared_ptr<BulletEmitter> BulletWorld::Add(const AbilityExecution& run) {
    auto* target = run.Target();
    auto& settings = run.Ability->bullet;
    BulletEmitter emitter{.run = run,
                          .settings = settings,
                          .emissions = settings.AllEmissions(),
                          .target = target,
                          .hasTarget = target != nullptr};
    // Needed before the first Step(), since OnFrame() refreshes this state only at its end.
    UpdateOwnerAndTarget(emitter);
    emitter.isOwnerDie = false;  // even a dead owner fires the first shots
    emitter.ownerRotation = run.Rotation();
    emitter.DrawRandoms(20);
    auto& kinds = settings.randomEnemy;
    // The list takes precedence, and the single kind counts only when the list is empty. The
    // choice is made once for the run, not for each shot.
    emitter.enemy = kinds.empty() ? settings.enemy : AnyOf(kinds);
    return emitters.emplace_back(std::make_shared<BulletEmitter>(std::move(emitter)));
}

void BulletWorld::OnFrame() {
    float seconds = Engine::Time().Delta();
    // While time stands still, nothing ages, fires or is erased.
    if (seconds == 0) return;
    for (auto& bullet : bullets) {
        // The age is compared before this frame's time is added, so a shot still moves in the
        // frame in which it passes its limit. With a lifetime of 1 s and an age of 0.98 s, a frame
        // of 0.03 s lets it fly on, and the next frame ends it at 1.01 s.
        bullet.overLifetime = bullet.currentLifeTime >= bullet.emission->settings.lifeTime;
        bullet.currentLifeTime += seconds;
    }
    // No iterators, since listeners may add emitters.
    for (std::size_t i = 0; i < emitters.size(); ++i) Step(*emitters[i], seconds);
    // The list of shots must not grow during this loop, which would invalidate its iterators.
    // Fire() adds shots in the loop above, so new shots already move in their first frame.
    for (auto& bullet : bullets) Fly(bullet, seconds);
    std::erase_if(bullets, [](auto& bullet) { return bullet.isOver; });
    // The last shot lowers inFlight after its emitter's Step() has run, so the emitter itself goes
    // a frame later at the earliest.
    std::erase_if(emitters, [](auto& emitter) { return emitter->isOver; });
    for (auto& emitter : emitters) UpdateOwnerAndTarget(*emitter);
}

void BulletWorld::Step(BulletEmitter& emitter, float seconds) {
    emitter.currentDuration += seconds;
    // Forgets the target in frames 0, 3, 6 and so on, so it is remembered for three frames at
    // most.
    if (Engine::Time().Frame() % 3 == 0) emitter.reboundNewTarget = nullptr;
    auto volley = TakeDueShots(emitter);
    if (volley.empty()) {
        emitter.isOver = emitter.emissions.empty() && emitter.inFlight == 0;
        return;
    }
    // Without an owner the event is left out, but the shots are still fired.
    if (auto* owner = emitter.run.Owner.Get())
        BattleEvents().BulletRoundEmission.Publish({.host = owner->Self(), .abilityName = emitter.run.Ability->id});
    for (auto& emission : volley) Fire(emitter, emission);
}

void BulletWorld::Fire(BulletEmitter& emitter, const Emission& emission) {
    // The reference holds only until the next shot is added, since the vector may then move its
    // elements.
    auto& bullet = bullets.emplace_back(FireBullet(emitter, emission));
    ++emitter.inFlight;
    auto show = [&](auto& thing) -> Object* {
        return thing ? &emitter.run.Env->TakeFromPool(thing, bullet.position, bullet.rotation) : nullptr;
    };
    // A thrown enemy takes the place of the model. The model then stays empty, so neither this
    // method nor EndInFlight() publishes an event for the shot.
    if (emitter.enemy)
        bullet.thrownEnemy = ThrownEnemy(*emitter.enemy, *emitter.side, bullet.position);
    else
        bullet.model = show(LookFor(*emitter.side, emitter.settings.model));
    bullet.trail = show(emitter.settings.trailFx);
    // A trail without a template is stored as nullptr, so that the indices still match those in
    // the settings, as ShowAddedTrails() needs.
    for (auto& trail : emitter.settings.addedTrails) bullet.addedTrails.push_back(show(trail));
    FireEffectOnce(*emitter.run.Env, LookFor(*emitter.side, emitter.settings.spawnFx), bullet.position,
                   bullet.rotation);
    if (bullet.model)
        BattleEvents().BulletEmission.Publish({.host = *bullet.model, .abilityName = emitter.run.Ability->id});
}

void BulletWorld::Fly(Bullet& bullet, float seconds) {
    if (bullet.overLifetime || EndsItsShots(*bullet.emission))
        EndInFlight(bullet);
    else
        BulletStep(bullet, seconds).Take();
    if (bullet.isOver) {
        TakeAway(bullet);
        return;
    }
    // Shots that fly on after a hit would cover the arena with their trails.
    if (bullet.bouncedTimes + bullet.reboundTimes > 0) GiveBackTrails(bullet);
    Show(bullet);
}

// Marks the shot as over and leaves the removal to Fly(). The event counts this end as one more
// bounce: after 2 bounces and 1 rebound, it reports 4.
void BulletWorld::EndInFlight(Bullet& bullet) {
    auto& run = bullet.emission->run;
    bullet.isOver = true;
    FireEffectOnce(*run.Env, LookFor(*bullet.emission->side, bullet.emission->settings.collisionFx), bullet.position,
                   bullet.rotation);
    if (bullet.model)
        BattleEvents().BulletCollision.Publish({.host = *bullet.model,
                                                .abilityName = run.Ability->id,
                                                .bouncedTimes = bullet.bouncedTimes + bullet.reboundTimes + 1});
}

/// Returns where the shot is shown. The camera looks down at 45°, so a point that lies farther away and lower by the
/// same amount has the same place on the screen, but is drawn earlier. That way the hero's shots don't cover him where
/// he fires them, and the enemies' shots can be seen among his own.
static glm::vec3 PlaceOfView(const Bullet& bullet) {
    constexpr float widthOfHero = 1.2f;
    const glm::vec3 farther{0, -1, 1};
    // For example, an enemy's shot at (2, 1, 5) is shown at (2, 2, 4), and a shot of the hero that
    // was just fired there is shown at (2, 0, 6).
    if (bullet.emission->side != &BattleSide::Player1()) return bullet.position - farther;
    bool hasLeftHero = glm::distance(bullet.position, bullet.startPosition) > widthOfHero;
    return hasLeftHero ? bullet.position : bullet.position + farther;
}

void BulletWorld::Show(Bullet& bullet) {
    const glm::vec3 place = PlaceOfView(bullet);
    for (auto* shown : {bullet.model.Get(), bullet.trail.Get()})
        if (shown) shown->SetWorld({place, bullet.rotation, shown->Local().scale});
    ShowAddedTrails(bullet);
    // The thrown enemy gets the true position without the shift for the view, because it will
    // fight where it lands.
    bullet.thrownEnemy.Place(bullet.position, bullet.rotation);
    auto& emitter = *bullet.emission;
    // The circle is created when the shot is first shown. Later frames only update it with the
    // shot's progress.
    if (!emitter.settings.showCircleOnGround || !bullet.FliesToPoint()) return;
    if (bullet.circleOnGround)
        emitter.run.Env->UpdateCircleOnGround(bullet.circleOnGround, bullet.destinationPoint, bullet.progress);
    else
        bullet.circleOnGround = emitter.run.Env->CreateCircleOnGround(
            bullet.destinationPoint, emitter.run.Context.GetRadius(emitter.settings.circleOnGroundRadius), false,
            emitter.run.Owner.Get());
}

/// The small offset in a trail's template places the trail a little farther from the camera than the shot, so that it
/// is drawn under the shot.
void BulletWorld::ShowAddedTrails(Bullet& bullet) {
    for (std::size_t i = 0; i < bullet.addedTrails.size(); ++i)
        if (auto* shown = bullet.addedTrails[i].Get()) {
            const glm::vec3 behind = bullet.emission->settings.addedTrails[i]->Root().Local().position;
            shown->SetWorld({PlaceOfView(bullet) + behind, bullet.rotation, shown->Local().scale});
        }
}

static void GiveBack(IAbilityEnvironment& env, const Ref<Object>& shown) {
    if (!shown) return;
    // Holds its own copy of the reference, so it can also run after this function has returned.
    // The object may be gone by then, hence the second check.
    auto giveBack = [&env, shown] {
        if (shown) env.ReleaseToPool(*shown);
    };
    if (auto* exit = shown->Find<IBulletControllSupport>())
        exit->Release(giveBack);
    else
        giveBack();
}

// Must run exactly once for each shot, because it lowers the count that keeps the emitter alive.
void BulletWorld::TakeAway(Bullet& bullet) {
    auto& emitter = *bullet.emission;
    --emitter.inFlight;
    auto* env = emitter.run.Env;
    if (bullet.circleOnGround) env->RemoveCircleOnGround(bullet.circleOnGround);
    if (emitter.destroyNow)
        // When an ability is cancelled, the enemies that it throws must not land and fight.
        bullet.thrownEnemy.Vanish();
    else
        bullet.thrownEnemy.SetFree();
    GiveBackTrails(bullet);
    GiveBack(*env, bullet.model);
    GiveBack(*env, bullet.trail);
}

void BulletWorld::GiveBackTrails(Bullet& bullet) {
    // The list is emptied before the trails are given back, so a further call finds nothing to do.
    // Fly() calls this in each frame after a bounce, and TakeAway() calls it again at the end.
    for (auto& trail : std::exchange(bullet.addedTrails, {})) GiveBack(*bullet.emission->run.Env, trail);
}
