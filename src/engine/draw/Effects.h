#pragma once

#include <glm/glm.hpp>

/// Effects on the colours of everything that a batch draws while they are set.
struct Effects {
    float saturation = 1;  ///< 0: grey
    float white = 0;       ///< 1: everything is drawn as a white shape

    /// A band of light, in pixels from the upper left corner of the screen.
    struct Band {
        glm::vec2 through{0}, across{1, 0};
        float reach = 0;  ///< from the band's middle to where its light has faded
        float strength = 0;
    } band;
};
