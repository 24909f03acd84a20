#pragma once

#include "battle/actors/combat/Matter.h"
#include "engine/world/Template.h"

/// What flies off a fighter that is hit, by what it is made of.
struct MatterFX {
    ::Matter matter = ::Matter::NotSet;
    std::shared_ptr<Template> fx;
    FIELDS(MatterFX, matter, fx)
};
