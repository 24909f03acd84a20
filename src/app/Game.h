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
    /// Call this before the end of a game, for example when its window was closed. The player gets the reward of an
    /// open result screen, and everything is saved.
    static void Close(Engine&);
    void Close() { Close(engine); }

    Engine engine;
};
