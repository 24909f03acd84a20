#pragma once

#include "abilities/AbilityExecution.h"
#include "engine/data/Forms.h"
#include "settings/catalogue/Ability.h"

/// Starts other abilities at a place picked by chance, where they stay, and ends them after a while.
struct SpawnModule {
    enum class TargetType { Owner, Target };
    enum class RotationType { FromTarget, Absolute };
    enum class PositionSource { AttackSpawn, Owner };
    enum class PositionType { Edge, Volume };  ///< Volume: up to the distance and the angle that were drawn

    float lifeTime = 1;
    TargetType targetType = TargetType::Owner;  ///< around whom
    RotationType rotationType = RotationType::FromTarget;
    PositionSource positionSource = PositionSource::AttackSpawn;
    PositionType positionType = PositionType::Edge;
    glm::vec2 distance{0}, angle{0};  ///< from, to
    bool useCustomY = false;
    float useCustomYValue = 0;
    std::vector<std::shared_ptr<Ability>> child;  ///< they look away from the middle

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
