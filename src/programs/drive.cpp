#include <cstdio>
#include <cstdlib>

#include "app/Game.h"
#include "core/time/ClockTimeServer.h"
#include "engine/script/Script.h"
#include "engine/world/Assets.h"
#include "engine/world/Types.h"
#include "players/Gallery.h"
#include "players/GameCommands.h"

static const char* const usage =
    "Usage: drive [--window] [options] SCRIPT\n"
    "Plays the game by itself, in memory or in a window. Both go through the same frames.\n";

static int Drive(int argc, char** argv) {
    const bool inWindow = argc > 1 && argv[1] == std::string("--window");
    std::vector<std::string> files;
    auto options = ReadStartOptions(argc - inWindow, argv + inWindow, files);
    if (files.size() != 1 || files[0] == "--help") {
        std::printf("%s%s", usage, startOptionsHelp);
        return files.empty() || files[0] != "--help";
    }
    options.engine.window = inWindow;
    if (options.timeServer.empty()) options.timeServer = ClockTimeServer::address;
    AddGameCommands();
    Script script(ReadTextFile(files[0]), files[0]);
    std::optional<Game> game;
    auto start = [&]() -> Engine& {
        game.emplace(options);
        Engine::Types().Add<Gallery>();
        return game->engine;
    };
    if (script.Run(start(), start) == Script::End::Killed) std::_Exit(0);
    game->Close();
    return 0;
}

int main(int argc, char** argv) {
    try {
        return Drive(argc, argv);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
