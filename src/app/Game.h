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
    /// Throws when another run has the player's folder.
    explicit Game(const StartOptions&);
    /// In real time, until its window is closed.
    void Play();
    /// As by its window: a result that is still open is collected, and everything is saved.
    static void Close(Engine&);
    void Close() { Close(engine); }

    Engine engine;
};
