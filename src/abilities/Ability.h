#pragma once

#include <string>

#include "engine/world/Assets.h"

/// Something that a fighter can do.
class Ability : public Asset {
public:
    std::string id;
    bool canBeActiveAbility = false;  ///< the hero can have it in a slot, to use when the player wants

    FIELDS(Ability, id, canBeActiveAbility)
};
