#pragma once

#include <set>

#include "abilities/modules/DamageSupport.h"
#include "engine/flow/Curve.h"

/// Damages each fighter in a sphere once. With `useRadiusCurve` the sphere grows or shrinks, and each
/// fighter is hit when it reaches him.
struct ExplosionModule : ImpactSupport {
    std::shared_ptr<Template> spawnFx;  ///< must have a RadiusSupportedFX; the explosion lasts as long as its particles
    float radius = 1;
    bool useRadiusCurve = false;
    Curve radiusCurve;  ///< factor for the radius, by the part of the duration

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(ExplosionModule, ImpactSupport, spawnFx, radius, useRadiusCurve, radiusCurve)

private:
    void Sweep(const AbilityExecution&, glm::vec3 centre, float radius, unsigned layers,
               std::set<std::int64_t>& touched) const;
};
