#pragma once

#include "engine/draw/Colour.h"
#include "engine/draw/Icon.h"
#include "engine/world/Component.h"

// These components are in templates that the ResourcesProvider names. The templates are only read, never copied into
// the scene, since the CoinFXManager draws all coins itself.

/// The look of a coin in a burst.
class CoinLook : public Component {
public:
    std::shared_ptr<Icon> icon;
    float width = 0.5f;  ///< the coin's width in units of the arena
    /// The size of a coin that lies on the ground, as a multiple of its usual size, and what its colours are multiplied
    /// with. Many coins lie there until the section is clean, and must not be taken for shots.
    glm::vec2 lyingSize{1};
    Colour lyingColour;
    FIELDS(CoinLook, icon, width, lyingSize, lyingColour)
};

/// The look of the shadow below each coin.
class CoinsShadows : public Component {
public:
    Colour colour;
    glm::vec2 radius{0.5f, 0.3f};  ///< the shadow's radii, as a multiple of the coin's width
    FIELDS(CoinsShadows, colour, radius)
};
