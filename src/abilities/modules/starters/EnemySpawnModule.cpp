/*
 * Calls creatures to the owner's side, following a timetable of emissions. Run expands the
 * repetitions into one pending list and, once per frame, hands the due entries to DoEmission and
 * removes them. DoEmission picks the direction, lets GroundNear find a place to stand, and
 * registers the new creature with the environment. Whatever is still pending when the lifetime
 * ends, the run is cancelled or the owner is gone is dropped.
 */
#include "abilities/modules/starters/EnemySpawnModule.h"

#include "abilities/AbilityNextGen.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/level/map/SectionData.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "engine/navigation/Navigation.h"
#include "settings/catalogue/GameObjectsFactory.h"

Routine EnemySpawnModule::Run(AbilityExecution run) {
    auto& module = run.Ability->enemySpawn;
    if (!module.enemy) throw Error(run.Ability->id + " has no enemy to call");
    const Ref<IAbilityEnemy> target = run.Target();
    bool stops = false;
    // Declared after `stops`, to which its handler refers, so that it is destroyed first.
    Disposables listening;
    if (module.ownerDieAction != OwnerDieAction::Nothing)
        listening += run.Owner->onAfterDie().Subscribe([&stops] { stops = true; });
    auto pending =
        Repeated(module.emissions, module.repeatEmission ? module.repeatEmissionCount : 1, module.repeatEmissionDelay);
    // Without this default emission, an empty list would end the loop before any creature appears.
    if (pending.empty()) pending.emplace_back();

    for (float elapsed = 0; !run.IsCancel() && !stops && run.Owner && !pending.empty() && elapsed < module.lifeTime;) {
        auto isDue = [elapsed](const Emission& emission) { return emission.IsDue(elapsed); };
        for (auto& emission : pending)
            if (isDue(emission)) module.DoEmission(run, emission, target.Get());
        // `elapsed` must not change between the loop above and this removal: both then choose the
        // same entries, and each emission is carried out once.
        std::erase_if(pending, isDue);
        elapsed += Engine::Time().Delta();
        co_await EndOfFrame();
    }
}

static glm::vec3 GroundNear(glm::vec3 wanted, glm::vec3 otherwise) {
    for (glm::vec3 place : {wanted, otherwise}) {
        // An infinite coordinate means that nothing walkable was found. The wanted place is tried
        // first, then the other; if both fail, the second is used as it is.
        glm::vec3 ground = Engine::Navigation().NearestPoint(place, 2, 1u << Navigation::Area("Walkable"));
        if (!std::isinf(ground.x)) return Flat(ground);
    }
    return Flat(otherwise);
}

void EnemySpawnModule::DoEmission(const AbilityExecution& run, const Emission& emission,
                                  const IAbilityEnemy* target) const {
    using enum Emission::RotationSource;
    const glm::vec3 spawn = run.AttackSpawn();
    // This direction stays in force if the emission asks for the target's direction but there is
    // no target.
    glm::quat ahead = run.Rotation();
    if (emission.rotationSource == TargetDirection && target) ahead = LookAlong(Flat(target->Position() - spawn));
    if (emission.rotationSource == LookOnDirection) ahead = LookAlong(Flat(run.Owner->LookOn() - spawn));
    const glm::quat rotation = FromAngles(ToAngles(ahead) + emission.rotation);

    auto& section = run.Env->CurrentSection();
    auto& called = GameObjectsFactory::EnemyInstantiate(
        *enemy, enemyLevel > 0 ? enemyLevel : section.EnemyLevel(), section.EnemyProgression(),
        GroundNear(spawn + rotation * emission.vector, run.Owner->Position()));
    called.Attack().SetBattleSide(run.Owner->BattleSide());
    // Only the turn about the vertical axis is taken over, so the creature stands upright even if
    // the emission is tilted.
    called.Owner().SetRotation(FromAngles({0, ToAngles(rotation).y, 0}));
    run.Env->EnemySpawn(called, true);
}
