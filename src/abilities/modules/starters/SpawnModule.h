#pragma once

#include "abilities/AbilityExecution.h"
#include "engine/data/Forms.h"
#include "settings/catalogue/Ability.h"

/// Starts other abilities at a random place, where they stay, and ends them after a while.
struct SpawnModule {
    enum class TargetType { Owner, Target };
    enum class RotationType { FromTarget, Absolute };
    enum class PositionSource { AttackSpawn, Owner };
    enum class PositionType { Edge, Volume };  ///< Edge: at the random distance and angle; Volume: anywhere up to them

    float lifeTime = 1;
    TargetType targetType = TargetType::Owner;  ///< the fighter around whom the place is chosen
    RotationType rotationType = RotationType::FromTarget;
    PositionSource positionSource = PositionSource::AttackSpawn;
    PositionType positionType = PositionType::Edge;
    glm::vec2 distance{0}, angle{0};  ///< ranges: from, to
    bool useCustomY = false;
    float useCustomYValue = 0;
    std::vector<std::shared_ptr<Ability>> child;  ///< they face away from the centre

    static Routine Run(AbilityExecution);

    FIELDS(SpawnModule, lifeTime, targetType, rotationType, positionSource, positionType, distance, angle, useCustomY,
           useCustomYValue, child)

private:
    AbilityContext Placed(const AbilityExecution&) const;
};
NAMES(SpawnModule::TargetType, Owner, Target)
NAMES(SpawnModule::RotationType, FromTarget, Absolute)
NAMES(SpawnModule::PositionSource, AttackSpawn, Owner)
NAMES(SpawnModule::PositionType, Edge, Volume)
