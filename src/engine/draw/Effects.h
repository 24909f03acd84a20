#pragma once

#include <glm/glm.hpp>

/// Effects on the colours of everything that a batch draws.
struct Effects {
    float saturation = 1;  ///< 0: everything is grey
    float white = 0;       ///< 1: everything is drawn as a white shape

    /// A band of light on everything that is drawn, such as the shine that crosses a button. The middle of the band
    /// goes through the point `through`, at a right angle to the direction `across`. In pixels of the screen.
    struct Band {
        glm::vec2 through{0}, across{1, 0};
        float reach = 0;  ///< distance from the middle of the band to where its light ends
        float strength = 0;
    } band;
};
