/*
 * Strikes the fighters in an arc and starts further abilities after set delays. Run repeats once
 * per frame while the effect lasts; without an effect the lifetime is 0 and the loop body runs a
 * single time. Each pass first starts the delayed abilities that are due, then calls Sweep if a
 * blow is due. The effect and the blows both take their place and direction from Origin and
 * Facing, so they stay together as the owner moves.
 */
#include "abilities/modules/MeleeModule.h"

#include <algorithm>
#include <set>

#include "abilities/AbilityNextGen.h"
#include "abilities/effects/FireEffectOnce.h"
#include "abilities/effects/LookOfFriends.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

static bool CanGoOn(const AbilityExecution& run) {
    return run.Owner && !run.Owner->IsDead();
}

Routine MeleeModule::Run(AbilityExecution run) {
    auto& melee = run.Ability->melee;
    float lifeTime = melee.spawnFx ? DurationOf(melee.spawnFx, 1) : 0;
    if (melee.spawnFx)
        FollowWithEffect(*run.Env, LookFor(run, melee.spawnFx), lifeTime, [run]() -> std::optional<EffectPlace> {
            auto& melee = run.Ability->melee;
            if (!CanGoOn(run)) return {};
            return EffectPlace{melee.Origin(run), FromAngles(ToAngles(melee.Facing(run)) + melee.spawnFxRotationFix)};
        });

    // `before` starts below 0, so the first pass covers delays of 0 as well and is recognised as
    // the first blow.
    float elapsed = 0, before = -1, sinceDamage = 0;
    bool isLast = false;  // the blow during which the owner dies is still struck
    do {
        isLast = run.Owner->IsDead();
        melee.ExecuteDue(run, before, elapsed);
        bool isFirst = before < 0;
        before = elapsed;
        sinceDamage += Engine::Time().Delta();
        // A rate of 4 gives a blow every 0.25 seconds. The timer goes back to 0 only if somebody
        // was damaged, so after a miss the sweep is repeated in each frame until it succeeds.
        bool again = melee.multiDamage && sinceDamage >= 1 / melee.ratePerTarget;
        if ((isFirst || again) && melee.Sweep(run)) sinceDamage = 0;
        co_await EndOfFrame();
        elapsed += Engine::Time().Delta();
    } while (!run.IsCancel() && elapsed < lifeTime && !isLast && run.Owner);
}

glm::vec3 MeleeModule::Origin(const AbilityExecution& run) const {
    // The correction is added along the world's axes and doesn't turn with the fighter.
    return Flat(run.AttackSpawn()) + spawnFxPositionFix;
}

glm::quat MeleeModule::Facing(const AbilityExecution& run) const {
    // Only the turn about the vertical axis is kept, so aiming up or down doesn't tilt the arc. If
    // relative, an owner turned by 90 degrees and a context turned by 30 give 120.
    glm::quat yaw = FromAngles({0, ToAngles(run.Rotation()).y, 0});
    return isRelativeRotation ? run.Owner->Rotation() * yaw : yaw;
}

/// Starts the abilities whose delay is greater than `from`, but not greater than `to`.
void MeleeModule::ExecuteDue(const AbilityExecution& run, float from, float to) const {
    auto* target = run.Target();
    // Successive frames cover adjoining intervals, so no delay is started twice: with frames at
    // 0.48 and 0.51, a delay of 0.5 starts in the second. If there is no target in that frame, the
    // entry is skipped for good.
    for (auto& due : executeWithDelay)
        if (target && due.delay > from && due.delay <= to)
            for (auto& addition : due.list)
                addition.Execute(run, target, target->Position(), target->Position() - run.Owner->Position());
}

/// Hits each fighter in the arc, and each one who is less than one unit away, once. To find them, it casts rays, which
/// are closer together when the reach is longer. Returns whether anybody was damaged.
bool MeleeModule::Sweep(const AbilityExecution& run) const {
    const unsigned layers = run.Owner->CollisionMaskTarget();
    const glm::quat facing = Facing(run);
    const glm::vec3 from = Origin(run) + glm::vec3(0, 0.5f, 0);
    // The set belongs to a single sweep, so with `multiDamage` the next one can hit the same
    // fighters again.
    std::set<std::int64_t> touched;
    bool damaged = false;
    auto hit = [&](Object& body, glm::vec3 point) {
        auto* target = body.Find<IAbilityEnemy>();
        if (!target || !touched.insert(body.Id()).second || !run.Owner) return;
        glm::vec3 ahead = facing * glm::vec3(0, 0, 1);
        DoCollision(run, target, point, ahead);
        // A spared target still gets the collision and the impact, but doesn't count as damaged.
        if (!dontDamageTarget || target != run.Owner->Target()) {
            DoDamage(run, *target, point, ahead);
            damaged = true;
        }
        DoImpact(run, *target);
    };

    auto& physics = Engine::Physics();
    // The step is in degrees: 5.5 at a distance near 0, 3 at 10, and 0.5 from 20 on, where the
    // clamp keeps it from reaching 0 and the loop below from running forever.
    const float step = (1.1f - std::clamp(distance / 20, 0.f, 1.f)) * 5;
    // This also finds fighters beside or behind the owner. With an angle of 0, neither this search
    // nor the rays hit anybody.
    if (angle > 0)
        for (auto* collider : physics.OverlapSphere(from, 1, layers))
            hit(collider->Body(), collider->Body().Position());
    for (float turn = -angle / 2; turn < angle / 2; turn += step) {
        glm::vec3 way = FromAngles(ToAngles(facing) + glm::vec3(0, turn, 0)) * glm::vec3(0, 0, 1);
        for (auto& met : physics.RayAll(from, way, distance, layers)) hit(*met.object, met.point);
    }
    return damaged;
}
