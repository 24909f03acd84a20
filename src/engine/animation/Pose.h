#pragma once

#include <glm/glm.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Type.h"

/// How a part of a body differs from its position at rest. Instead of a scale, clips may use `squash: 0.7`: 0.7 times
/// as high, and wider, so that the volume stays the same.
struct Bend {
    glm::vec3 move{0};
    glm::vec3 turn{0};  ///< rotation in degrees
    glm::vec3 scale{1};
    float opacity = 1;  ///< only for the widgets that a Timeline moves; bodies ignore it

    bool operator==(const Bend&) const = default;
    /// Adds the moves and turns of two bends, and multiplies their scales and opacities.
    Bend With(const Bend&) const;
};

template <>
struct Describe<Bend> {
    static Type Make();
};

/// The joints of a body at one moment. Joints that aren't listed are at rest. Clips create their poses when they are
/// loaded. The same moment always gives the same pose at the same address, so that its picture can be cached.
struct Pose {
    struct Joint {
        std::string name;
        Bend bend;
        bool operator==(const Joint&) const = default;
    };
    std::vector<Joint> joints;

    const Bend& At(std::string_view joint) const;
    static const Pose& AtRest();
};
