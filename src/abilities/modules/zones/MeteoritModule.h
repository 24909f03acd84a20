#pragma once

#include "abilities/modules/ExecuteAdditionAbility.h"
#include "engine/world/Template.h"

/// Marks a place on the ground, where other abilities are started once or repeatedly. Does no damage itself.
struct MeteoritModule {
    enum class TargetPosition { Target, AttackSpawn, SectionCenter };

    TargetPosition position = TargetPosition::Target;
    float radius = 1;  ///< radius of the mark, and of the abilities
    float duration = 1;
    std::shared_ptr<Template> model;  ///< must have a RadiusSupportedFX
    float executeDelay = 0;
    float executeRate = 0;  ///< how often the abilities are started per second; 0: only once
    bool withoutCircleOnGround = false;
    std::vector<ExecuteAdditionAbility> execute;

    static Routine Run(AbilityExecution);

    FIELDS(MeteoritModule, position, radius, duration, model, executeDelay, executeRate, withoutCircleOnGround, execute)

private:
    glm::vec3 StrikePoint(const AbilityExecution&) const;
};
NAMES(MeteoritModule::TargetPosition, Target, AttackSpawn, SectionCenter)
