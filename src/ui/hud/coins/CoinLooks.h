#pragma once

#include "engine/draw/Colour.h"
#include "engine/draw/Icon.h"
#include "engine/world/Component.h"

// Their templates are named in the ResourcesProvider. They are only read, never copied: one drawer shows all coins.

/// What a coin of a burst looks like.
class CoinLook : public Component {
public:
    std::shared_ptr<Icon> icon;
    float width = 0.5f;  ///< in units
    FIELDS(CoinLook, icon, width)
};

/// What lies on the ground below each.
class CoinsShadows : public Component {
public:
    Colour colour;
    glm::vec2 radius{0.5f, 0.3f};  ///< in widths of the coin
    FIELDS(CoinsShadows, colour, radius)
};
