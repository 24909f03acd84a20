#pragma once

#include <glm/glm.hpp>
#include <string>

#include "engine/world/Component.h"

/// The only ground that an attack on the whole floor will spare: a circle around this object. The simulated player of
/// scripts runs there. During a boss's fight, large letters call the player there, too.
class SafeGround : public Component {
public:
    /// How far that place is from the nearest safe ground; 0: it is safe, or the whole floor is.
    static float DistanceFrom(glm::vec3 place);
    static bool IsAnyShown();

    void OnEnable() override;
    void OnDisable() override;

private:
    float radius = 1;
    std::string term;  // what the letters say

public:
    FIELDS(SafeGround, radius, term)
};
