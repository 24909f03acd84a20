#pragma once

#include "abilities/AbilityExecution.h"
#include "engine/data/Forms.h"
#include "settings/catalogue/Ability.h"

/// Starts other abilities at a random position, where they stay. After `lifeTime` seconds, cancels them.
struct SpawnModule {
    enum class TargetType { Owner, Target };
    enum class RotationType { FromTarget, Absolute };
    enum class PositionSource { AttackSpawn, Owner };
    /// Edge: at a random value of `distance` and `angle`; Volume: also nearer and at smaller angles.
    enum class PositionType { Edge, Volume };

    float lifeTime = 1;
    TargetType targetType = TargetType::Owner;  ///< the fighter near whom the position is chosen
    RotationType rotationType = RotationType::FromTarget;
    PositionSource positionSource = PositionSource::AttackSpawn;
    PositionType positionType = PositionType::Edge;
    glm::vec2 distance{0}, angle{0};  ///< from x to y: how far from the fighter, and in which direction, in degrees
    bool useCustomY = false;
    float useCustomYValue = 0;
    std::vector<std::shared_ptr<Ability>> child;  ///< abilities to start, which are aimed away from the fighter
    bool switchRotation = false;                  ///< has no effect: they are aimed in any case

    static Routine Run(AbilityExecution);

    FIELDS(SpawnModule, lifeTime, targetType, rotationType, positionSource, positionType, distance, angle, useCustomY,
           useCustomYValue, child, switchRotation)

private:
    AbilityContext Placed(const AbilityExecution&) const;
};
NAMES(SpawnModule::TargetType, Owner, Target)
NAMES(SpawnModule::RotationType, FromTarget, Absolute)
NAMES(SpawnModule::PositionSource, AttackSpawn, Owner)
NAMES(SpawnModule::PositionType, Edge, Volume)
