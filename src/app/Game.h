#pragma once

#include "core/StartOptions.h"
#include "engine/Engine.h"

class Types;

/// Registers all classes of the game that content may name.
void RegisterGame(Types&);

/// The first scene that the game opens.
inline constexpr const char* firstScene = "Loading";

/// The running game, from its first scene on.
class Game {
public:
    /// Throws when another running game uses the same player's folder.
    explicit Game(const StartOptions&);
    /// Runs the game in real time until its window is closed.
    void Play();
    /// Ends the game as closing its window does: the reward of an open result screen is collected, and everything is
    /// saved.
    static void Close(Engine&);
    void Close() { Close(engine); }

    Engine engine;
};
