#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"

/// The options for starting the game, the same for `arena`, `drive` and the tests that play the whole game.
struct StartOptions {
    EngineOptions engine;
    std::string server;        ///< address of the hosted database and settings folder; empty: as set in the content
    std::string flags;         ///< where the remote flags are: the path of a JSON file, or a web address
    std::string timeServer;    ///< host and port of the time server; empty: as set in the content
    std::string link;          ///< the link that the game was opened with
    std::string notification;  ///< payload of the notification that opened the game
    std::string reminder;      ///< a notification in JSON: it is shown, and the game starts when the player clicks it
    bool debug = false;        ///< runs the game as for testers, with the debug panel

    /// The arguments that the game was started with, except for those that only concern this start, such as `--link`.
    /// When the player clicks a reminder, the game is started again with these arguments.
    std::vector<std::string> arguments;

    /// The options of the running game.
    static const StartOptions& Current();
    static void SetCurrent(StartOptions);
};

/// Reads the options that `--help` lists. Throws an Error for unknown ones. Puts arguments that aren't options into
/// `rest`.
StartOptions ReadStartOptions(int argc, char** argv, std::vector<std::string>& rest);
extern const char* const startOptionsHelp;
