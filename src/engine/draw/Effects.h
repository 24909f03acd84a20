#pragma once

#include <glm/glm.hpp>

/// What happens to the colours of all that is drawn for a while.
struct Effects {
    float saturation = 1;  ///< 0: grey
    float white = 0;       ///< 1: nothing but its shape, in white

    /// A band of light, in pixels from the upper left corner of the screen.
    struct Band {
        glm::vec2 through{0}, across{1, 0};
        float reach = 0;  ///< from its middle to where it has faded
        float strength = 0;
    } band;
};
