#pragma once

#include <array>
#include <string>

#include "settings/catalogue/Matter.h"

struct MatterTo {
    /// The name of the effect that shows a hit on this matter, such as "FX_HIT_wood".
    static std::string FXName(Matter matter) {
        static constexpr std::array names{"notset", "flesh", "ghost", "metal", "rock", "wood"};
        return std::string("FX_HIT_") + names.at(std::size_t(matter));
    }
};
