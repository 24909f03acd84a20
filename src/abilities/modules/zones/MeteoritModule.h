#pragma once

#include "abilities/modules/ExecuteAdditionAbility.h"
#include "engine/world/Template.h"

/// A marked place on the ground where other abilities are started, once or repeatedly. It does no damage itself.
struct MeteoritModule {
    enum class TargetPosition { Target, AttackSpawn, SectionCenter };

    TargetPosition position = TargetPosition::Target;
    float radius = 1;  ///< also that of the abilities
    float duration = 1;
    std::shared_ptr<Template> model;  ///< has a RadiusSupportedFX
    float executeDelay = 0;
    float executeRate = 0;  ///< starts a second; 0: only one
    bool withoutCircleOnGround = false;
    std::vector<ExecuteAdditionAbility> execute;

    static Routine Run(AbilityExecution);

    FIELDS(MeteoritModule, position, radius, duration, model, executeDelay, executeRate, withoutCircleOnGround, execute)

private:
    glm::vec3 StrikePoint(const AbilityExecution&) const;
};
NAMES(MeteoritModule::TargetPosition, Target, AttackSpawn, SectionCenter)
