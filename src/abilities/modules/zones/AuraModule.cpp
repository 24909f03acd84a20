/*
 * Each run collects the colliders in its circle at throttled intervals and passes them to a
 * Touched, which decides whether an object may be hit again. Ageing happens every frame, outside
 * the throttle, so cooldowns follow game time and not the number of physics queries. The circle
 * follows the owner unless the context fixes it.
 */
#include "abilities/modules/zones/AuraModule.h"

#include <algorithm>
#include "abilities/AbilityNextGen.h"
#include "abilities/effects/RadiusSupportedFX.h"
#include "abilities/modules/zones/Touched.h"
#include "core/time/EveryNFrames.h"
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

Routine AuraModule::Run(AbilityExecution run) {
    auto& aura = run.Ability->aura;
    auto atOwner = [&] { return Flat(run.Owner->Position()) + glm::vec3(0, 0.5f, 0); };
    const float reach = run.Context.GetRadius(
        aura.radiusUseRange ? Engine::Random().Range(aura.radiusRange.x, aura.radiusRange.y) : aura.radius);
    const bool isFixed = run.Context.GetFixedPosition(false);
    glm::vec3 centre = isFixed ? run.Context.GetAttackSpawn(atOwner()) : atOwner();

    // Declared before `listening`, and so destroyed after it, because the death callback holds a
    // reference to this flag.
    bool ends = false;
    Disposables listening;
    if (!run.Owner->AllowProcessAbilitiesAfterDie() && !aura.forceAllowProcessAbilitiesAfterDie)
        listening += run.Owner->onAfterDie().Subscribe([&ends] { ends = true; });
    ShownRadius fx(*run.Env, aura.model, centre, reach);
    Touched touched;
    EveryNFrames throttle(0.1f, 0.2f);

    for (float elapsed = 0; !run.IsCancel() && !ends && run.Owner && (!aura.useLifeTime || elapsed < aura.lifeTime);) {
        if (!isFixed) centre = atOwner();
        fx.MoveTo(centre);
        if (throttle.Apply())
            for (auto* collider : aura.Within(centre, reach)) touched.Touch(aura, run, collider->Body(), centre.y);
        co_await EndOfFrame();
        elapsed += Engine::Time().Delta();
        touched.Age(Engine::Time().Delta(), aura.ratePerTarger);
    }
}

// For Edge with a reach of 5, everything that also overlaps the sphere of radius 4 is removed, so
// a collider that straddles the inner border doesn't count. With a reach of 1 or less, no inner
// sphere is possible and Edge gives the same result as Volume.
std::vector<Collider*> AuraModule::Within(glm::vec3 centre, float reach) const {
    auto found = Engine::Physics().OverlapSphere(centre, reach, collisionLayerMask.bits);
    if (collisionType == CollisionType::Edge && reach > 1)
        for (auto* inner : Engine::Physics().OverlapSphere(centre, reach - 1, collisionLayerMask.bits))
            std::erase(found, inner);
    return found;
}
