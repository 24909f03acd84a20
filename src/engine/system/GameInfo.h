#pragma once

#include "engine/data/Type.h"

class Assets;

/// Information from "game.yaml" about the game that this engine runs.
struct GameInfo {
    std::string name = "Game", version;
    std::string identifier;                          ///< identifier of the game's package in a store
    std::string icon;                                ///< file name of a square picture for the window
    OrderedMap<std::string, int> layers;             ///< names and numbers of the objects' layers
    OrderedMap<std::string, std::string> languages;  ///< languages for the player to choose, in order: names and codes

    static GameInfo Read(const Assets&);

    FIELDS(GameInfo, name, version, identifier, icon, layers, languages)
};
