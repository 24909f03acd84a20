/*
 * Chooses a random place near a fighter and runs child abilities there for a limited time. Placed
 * builds a context with a fixed position and rotation, and Run starts all children with that one
 * context, so they share the same place. Run keeps their cancel functions and calls them when the
 * time is over or the run itself is cancelled.
 */
#include "abilities/modules/starters/SpawnModule.h"

#include "abilities/AbilityNextGen.h"
#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"

AbilityContext SpawnModule::Placed(const AbilityExecution& run) const {
    auto* target = targetType == TargetType::Target ? run.Target() : nullptr;
    // Without a target, the place is chosen around the owner.
    auto& around = target ? *target : *run.Owner;
    const glm::vec3 middle =
        positionSource == PositionSource::Owner ? around.Position() : run.Context.GetAttackSpawn(around.AbilitySpawn());
    const glm::vec3 ahead =
        rotationType == RotationType::FromTarget ? ToAngles(run.Context.GetRotation(around.Rotation())) : glm::vec3(0);

    auto& random = Engine::Random();
    float far = random.Range(distance.x, distance.y), turn = random.Range(angle.x, angle.y);
    // Distance and angle are scaled by separate factors. A distance drawn as 3 from the range 2 to
    // 4 becomes 1.5 with a factor of 0.5, so Volume can go below the lower limit.
    if (positionType == PositionType::Volume) {
        far *= random.Range(0.f, 1.f);
        turn *= random.Range(0.f, 1.f);
    }
    const glm::quat rotation = FromAngles(ahead + glm::vec3(0, turn, 0));
    glm::vec3 point = middle + rotation * glm::vec3(0, 0, far);
    if (useCustomY) point.y = useCustomYValue;
    return run.Context.WithAttackSpawnOverride(point).WithFixedPosition(true).WithRotationOverride(rotation);
}

Routine SpawnModule::Run(AbilityExecution run) {
    auto& module = run.Ability->spawnModule;
    const AbilityContext placed = module.Placed(run);
    std::vector<std::function<void()>> cancels;
    for (auto& ability : module.child)
        if (ability && run.Owner) cancels.push_back(ability->Execute(placed, *run.Env, *run.Owner));
    for (float elapsed = 0; !run.IsCancel() && elapsed < module.lifeTime; elapsed += Engine::Time().Delta())
        co_await EndOfFrame();
    for (auto& cancel : cancels) cancel();
}
