#pragma once

#include "engine/world/Template.h"
#include "settings/catalogue/Matter.h"

/// The effect of a hit on a fighter, by what the fighter is made of.
struct MatterFX {
    ::Matter matter = ::Matter::NotSet;
    std::shared_ptr<Template> fx;
    FIELDS(MatterFX, matter, fx)
};
