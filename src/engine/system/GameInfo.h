#pragma once

#include "engine/data/Type.h"

class Assets;

/// What "game.yaml" says about the game that this engine runs.
struct GameInfo {
    std::string name = "Game", version;
    std::string identifier;                          ///< of its package, as a store knows it
    std::string icon;                                ///< a square picture for the window
    OrderedMap<std::string, int> layers;             ///< of objects: names and numbers
    OrderedMap<std::string, std::string> languages;  ///< that players can choose, in order: names and codes

    static GameInfo Read(const Assets&);

    FIELDS(GameInfo, name, version, identifier, icon, layers, languages)
};
