#pragma once

#include "core/StartOptions.h"
#include "engine/Engine.h"

class Types;

/// The classes of the game that its content may name, room by room.
void RegisterGame(Types&);

/// The scene that a start of the game opens.
inline constexpr const char* firstScene = "Loading";

/// The running game, from its first scene on.
class Game {
public:
    explicit Game(const StartOptions&);
    /// As by its window: the game hears that the player leaves, and saves.
    void Close();

    Engine engine;
};
