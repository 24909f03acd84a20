#pragma once

#include "abilities/modules/DamageSupport.h"
#include "engine/data/Forms.h"
#include "engine/world/LayerMask.h"

class Collider;

/// Damages all opponents in a circle around the owner. If the context sets FixedPosition, the circle stays where the
/// ability started.
struct AuraModule : CollisionSupport {
    enum class CollisionType { Edge, Volume };  ///< Edge: only fighters in the outermost unit of the circle

    bool forceAllowProcessAbilitiesAfterDie = false;
    bool useLifeTime = false;
    float lifeTime = 0;
    float radius = 2;
    bool radiusUseRange = false;
    glm::vec2 radiusRange{0};
    std::shared_ptr<Template> model;  ///< must have a RadiusSupportedFX
    CollisionType collisionType = CollisionType::Volume;
    LayerMask collisionLayerMask;
    float ratePerTarger = 1;  ///< hits per second on each fighter; 0: only one hit

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(AuraModule, CollisionSupport, forceAllowProcessAbilitiesAfterDie, useLifeTime, lifeTime, radius,
                     radiusUseRange, radiusRange, model, collisionType, collisionLayerMask, ratePerTarger)

private:
    std::vector<Collider*> Within(glm::vec3 centre, float reach) const;
};
NAMES(AuraModule::CollisionType, Edge, Volume)
