/*
 * Runs an explosion that stays where it began while its effect plays. Run is a coroutine that goes
 * on once per frame: it works out the current radius, passes it to the effect and calls Sweep,
 * which applies collision, damage and impact to the fighters inside. Both share the set `touched`,
 * so a body met in one frame is passed over in the next ones.
 */
#include "abilities/modules/ExplosionModule.h"

#include "abilities/AbilityNextGen.h"
#include "abilities/effects/FireEffectOnce.h"
#include "abilities/effects/LookOfFriends.h"
#include "abilities/effects/RadiusSupportedFX.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

Routine ExplosionModule::Run(AbilityExecution run) {
    auto& module = run.Ability->explosion;
    glm::vec3 centre = run.AttackSpawn();
    centre.y = 0.25f;
    const unsigned layers = run.Owner->CollisionMaskTarget();
    const float fullRadius = run.Context.GetRadius(module.radius);
    const float duration = module.spawnFx ? DurationOf(module.spawnFx, 3) : 3;
    ShownRadius fx(*run.Env, LookFor(run, module.spawnFx), centre, fullRadius, module.useRadiusCurve);
    std::set<std::int64_t> touched;

    bool swept = false;
    for (float elapsed = 0; !run.IsCancel() && elapsed < duration; elapsed += Engine::Time().Delta()) {
        // The curve is read at the elapsed share of the duration. With a full radius of 4 and a
        // duration of 2, the curve is read at 0.25 after half a second; a factor of 0.5 there
        // gives a radius of 2.
        float radius = module.useRadiusCurve ? fullRadius * module.radiusCurve(elapsed / duration) : fullRadius;
        fx.SetRadius(radius);
        // A sphere of fixed size is searched in the first frame only, so a fighter who walks in
        // later isn't hit.
        if (!std::exchange(swept, true) || module.useRadiusCurve) module.Sweep(run, centre, radius, layers, touched);
        co_await EndOfFrame();
    }
}

void ExplosionModule::Sweep(const AbilityExecution& run, glm::vec3 centre, float radius, unsigned layers,
                            std::set<std::int64_t>& touched) const {
    AbilityExecution hit = run;  // a copy with the current radius, for the abilities that a hit starts
    hit.Context = run.Context.WithRadiusOverride(radius);
    for (auto* collider : Engine::Physics().OverlapSphere(centre, radius, layers)) {
        Object& body = collider->Body();
        auto* target = body.Find<IAbilityEnemy>();
        // Insertion also filters out a body found through several colliders. It comes before the
        // test for death, so a dead fighter counts as touched too.
        if (!target || !touched.insert(body.Id()).second || target->IsDead()) continue;
        glm::vec3 place = body.Position(), way = Normalized(place - centre);
        DoCollision(hit, target, place, way);
        DoDamage(hit, *target, place, way);
        DoImpact(hit, *target);
    }
}
