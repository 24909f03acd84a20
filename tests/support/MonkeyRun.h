#pragma once

#include <fmt/format.h>

#include "app/Game.h"
#include "engine/script/Script.h"
#include "support/DevelopmentServer.h"
#include "support/PlayersDevice.h"
#include "support/Saves.h"

/// Plays the whole game at random, by the script command `monkey`. The seed also determines the player's
/// save, the day of the week, whether there is a server, and whether flags are on that are normally off.
/// Throws if the game has a fault.
inline void LetMonkeyPlay(int seed, int seconds) {
    PlayersDevice device;
    device.Write("preferences/PlayerState", SaveOf(std::array{"new", "middling", "far"}[std::size_t(seed % 3)]));
    auto options = device.Options();
    options.engine.seed = seed;
    *options.engine.wallClock += std::int64_t(28 + seed % 7) * 24 * 3'600'000;

    Folder served;
    std::optional<DevelopmentServer> development;
    bool hasServer = seed % 4 == 3;
    if (hasServer) options.server = development.emplace(served.path).server.Address();
    if (seed % 5 == 4) {
        served.Write("flags.json", fmt::format(R"({{"advertisement_x2": true, "preboosters_enabled": true,
            "closeCinemaForNotPaying": true, "max_gear_quality": 5, "miniGamesEnabledStatus": 1,
            "leaderboard_coins": {}}})",
                                               hasServer));
        options.flags = served.path / "flags.json";
    }

    std::optional<Game> game(options);
    auto startAgain = [&, isClosed = false]() mutable -> Engine& {
        if (std::exchange(isClosed, !isClosed)) game->Close();
        return game.emplace(options).engine;
    };
    Script(fmt::format("monkey {}", seconds), fmt::format("seed {}", seed)).Run(game->engine, startAgain);
    game->Close();
}
