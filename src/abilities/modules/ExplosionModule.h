#pragma once

#include <set>

#include "abilities/modules/DamageSupport.h"
#include "engine/flow/Curve.h"

/// A ball of damage that hits everybody in it once. With a curve it grows or shrinks, and whom it reaches later is hit
/// then.
struct ExplosionModule : ImpactSupport {
    std::shared_ptr<Template> spawnFx;  ///< has a RadiusSupportedFX; its particles say how long the explosion lasts
    float radius = 1;
    bool useRadiusCurve = false;
    Curve radiusCurve;  ///< from 0 to 1 of its time: times the radius

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(ExplosionModule, ImpactSupport, spawnFx, radius, useRadiusCurve, radiusCurve)

private:
    void Sweep(const AbilityExecution&, glm::vec3 centre, float radius, unsigned layers,
               std::set<std::int64_t>& touched) const;
};
