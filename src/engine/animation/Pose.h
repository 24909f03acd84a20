#pragma once

#include <glm/glm.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Type.h"

/// How a part of a body stands against its rest. In clips `squash: 0.7` makes it that much lower and wider instead of a
/// scale: nothing living loses its volume.
struct Bend {
    glm::vec3 move{0};
    glm::vec3 turn{0};  ///< degrees
    glm::vec3 scale{1};
    float opacity = 1;  ///< only on a canvas

    bool operator==(const Bend&) const = default;
    /// Both at once.
    Bend With(const Bend&) const;
};

template <>
struct Describe<Bend> {
    static Type Make();
};

/// The joints of a body at one moment; those that aren't named are at rest. Clips make theirs when they load, and the
/// same moment always gives the same pose at the same address, so a picture of it can be kept.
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
