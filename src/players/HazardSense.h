#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/world/Ref.h"

class Lazer;
class ObstacleCollisionDamage;
struct SectionData;

/// Estimates the danger of a section's hazards and of the ground that a boss will strike, for the simulated player of
/// scripts.
class HazardSense {
public:
    explicit HazardSense(const SectionData&);
    /// The danger at a place, `seconds` from now; 0: safe.
    float At(glm::vec3 place, float seconds) const;

private:
    std::vector<Ref<ObstacleCollisionDamage>> touches;
    std::vector<Ref<Lazer>> lasers;
};
