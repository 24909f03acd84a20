#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"

/// The options for starting the game, the same for `arena`, `drive` and the tests that play the whole game.
struct StartOptions {
    EngineOptions engine;
    std::string server;        ///< address of the hosted database and settings folder; empty: from the content
    std::string flags;         ///< remote flags: a JSON file or address
    std::string timeServer;    ///< host and port; empty: from the content
    std::string link;          ///< the link that the game was opened with
    std::string notification;  ///< payload of the notification that opened the game
    std::string reminder;      ///< a notification in JSON: it is shown, and the game starts only when it is clicked
    bool debug = false;        ///< runs the game as for testers, with the debug panel

    /// The given options, except for those that tell what opened the game. A clicked reminder starts the game again
    /// with them.
    std::vector<std::string> arguments;

    /// The options of the running game.
    static const StartOptions& Current();
    static void SetCurrent(StartOptions);
};

/// Reads the options that `--help` lists. Throws an Error for unknown ones. Arguments that aren't options are returned
/// in `rest`.
StartOptions ReadStartOptions(int argc, char** argv, std::vector<std::string>& rest);
extern const char* const startOptionsHelp;
