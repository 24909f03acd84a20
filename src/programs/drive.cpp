#include <cstdio>
#include <cstdlib>

#include "app/Game.h"
#include "core/time/ClockTimeServer.h"
#include "debug/Follower.h"
#include "debug/PlainPlayer.h"
#include "debug/monkey/Monkey.h"
#include "engine/script/Script.h"
#include "engine/world/Assets.h"

static int Drive(int argc, char** argv) {
    std::vector<std::string> files;
    auto options = ReadStartOptions(argc, argv, files);
    if (files.size() != 1 || files[0] == "--help") {
        std::printf("Usage: drive [options] SCRIPT\nPlays the game by itself, without a window.\n%s", startOptionsHelp);
        return files.empty() || files[0] != "--help";
    }
    if (options.timeServer.empty()) options.timeServer = ClockTimeServer::address;
    ClockTimeServer::TeachScripts();
    TeachScriptsToFight();
    TeachScriptsToFollow();
    TeachScriptsToMonkey();
    Script script(ReadTextFile(files[0]), files[0]);
    std::optional<Game> game(options);
    auto startAgain = [&]() -> Engine& { return game.emplace(options).engine; };
    if (script.Run(game->engine, startAgain) == Script::End::Killed) std::_Exit(0);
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
