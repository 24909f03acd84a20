#pragma once

#include "engine/world/Template.h"

/// The catalogue of everything that is made by its name.
class GameObjects : public Asset {
public:
    std::vector<std::shared_ptr<Template>> prefPlayers;  ///< the heroes, in the order in which players see them
    FIELDS(GameObjects, prefPlayers)
};
