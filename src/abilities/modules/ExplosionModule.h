#pragma once

#include <set>

#include "abilities/modules/DamageSupport.h"
#include "engine/flow/Curve.h"

/// A sphere of damage that hits each fighter in it once. With a curve the sphere grows or shrinks, and fighters are hit
/// when it reaches them.
struct ExplosionModule : ImpactSupport {
    std::shared_ptr<Template> spawnFx;  ///< has a RadiusSupportedFX; its particles' duration is that of the explosion
    float radius = 1;
    bool useRadiusCurve = false;
    Curve radiusCurve;  ///< factor for the radius, by the part of the duration

    static Routine Run(AbilityExecution);

    FIELDS_WITH_BASE(ExplosionModule, ImpactSupport, spawnFx, radius, useRadiusCurve, radiusCurve)

private:
    void Sweep(const AbilityExecution&, glm::vec3 centre, float radius, unsigned layers,
               std::set<std::int64_t>& touched) const;
};
