#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"

/// What a start of the game can choose, the same for `arena`, `drive` and the tests that play the whole game.
struct StartOptions {
    EngineOptions engine;
    std::string server;        ///< address of the hosted database and settings folder; empty: what the content says
    std::string flags;         ///< remote flags: a JSON file or address
    std::string timeServer;    ///< host and port; empty: what the content says
    std::string link;          ///< the link that the game was opened with
    std::string notification;  ///< payload of the notification that opened the game
    std::string reminder;      ///< a notification in JSON: it is shown, and the game starts only when it is clicked
    bool debug = false;        ///< a debug build, as far as the game's rules ask

    /// The options as they were given, without what opened the game. A reminder that is clicked starts the game with
    /// them.
    std::vector<std::string> arguments;

    /// The options of the running game.
    static const StartOptions& Current();
    static void SetCurrent(StartOptions);
};

/// Reads what `--help` lists. Throws an Error for anything else. What isn't an option is left in `rest`.
StartOptions ReadStartOptions(int argc, char** argv, std::vector<std::string>& rest);
extern const char* const startOptionsHelp;
