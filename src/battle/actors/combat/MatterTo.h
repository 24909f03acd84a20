#pragma once

#include <array>
#include <string>

#include "settings/catalogue/Matter.h"

struct MatterTo {
    /// The name of the effect of a hit on this matter.
    static std::string FXName(Matter matter) {
        static constexpr std::array names{"notset", "flesh", "ghost", "metal", "rock", "wood"};
        return std::string("FX_HIT_") + names.at(std::size_t(matter));
    }
};
