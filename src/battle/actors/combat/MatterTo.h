#pragma once

#include <array>
#include <string>

#include "settings/catalogue/Matter.h"

struct MatterTo {
    /// The name under which a hit on it is known.
    static std::string FXName(Matter matter) {
        static constexpr std::array names{"notset", "flesh", "ghost", "metal", "rock", "wood"};
        return std::string("FX_HIT_") + names.at(std::size_t(matter));
    }
};
