#pragma once

#include "abilities/modules/DamageSupport.h"
#include "engine/data/Forms.h"
#include "engine/world/LayerMask.h"

class Collider;

/// A circle around the owner, or at a fixed place, that affects all fighters in it.
struct AuraModule : CollisionSupport {
    enum class CollisionType { Edge, Volume };  ///< Edge: only a band one unit wide

    bool forceAllowProcessAbilitiesAfterDie = false;
    bool useLifeTime = false;
    float lifeTime = 0;
    float radius = 2;
    bool radiusUseRange = false;
    glm::vec2 radiusRange{0};
    std::shared_ptr<Template> model;  ///< has a RadiusSupportedFX
    CollisionType collisionType = CollisionType::Volume;
    LayerMask collisionLayerMask;
    float ratePerTarger = 1;  ///< hits a second on each fighter; 0: only one

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(AuraModule, CollisionSupport, forceAllowProcessAbilitiesAfterDie, useLifeTime, lifeTime, radius,
                     radiusUseRange, radiusRange, model, collisionType, collisionLayerMask, ratePerTarger)

private:
    std::vector<Collider*> Within(glm::vec3 centre, float reach) const;
};
NAMES(AuraModule::CollisionType, Edge, Volume)
