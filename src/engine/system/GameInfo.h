#pragma once

#include "engine/data/Type.h"

class Assets;

/// What "game.yaml" says about the game that this engine runs.
struct GameInfo {
    std::string name = "Game", version;
    std::string identifier;                          ///< of its package, as a store knows it
    std::string icon;                                ///< the window's, a square picture
    OrderedMap<std::string, int> layers;             ///< of objects, by name, with their numbers
    OrderedMap<std::string, std::string> languages;  ///< that players can choose, in order, with their codes

    static GameInfo Read(const Assets&);

    FIELDS(GameInfo, name, version, identifier, icon, layers, languages)
};
