#pragma once

#include "engine/world/Template.h"
#include "settings/catalogue/Matter.h"

/// What flies off a fighter that is hit, by what it is made of.
struct MatterFX {
    ::Matter matter = ::Matter::NotSet;
    std::shared_ptr<Template> fx;
    FIELDS(MatterFX, matter, fx)
};
