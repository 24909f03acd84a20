#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/world/Ref.h"

class Lazer;
class ObstacleCollisionDamage;
struct SectionData;

/// What a player sees of the hazards in a section.
class HazardSense {
public:
    explicit HazardSense(const SectionData&);
    /// How bad it is to be there in so many seconds; 0: safe.
    float At(glm::vec3 place, float seconds) const;

private:
    std::vector<Ref<ObstacleCollisionDamage>> touches;
    std::vector<Ref<Lazer>> lasers;
};
