#pragma once

#include "core/StartOptions.h"
#include "core/time/ClockTimeServer.h"
#include "players/GameCommands.h"
#include "support/Folder.h"

/// A device on which the game was played before. The player has completed his first battle, so the game starts in the
/// menu. This is his fourth session, in which ads are offered. Clock and random seed are fixed, so that each start has
/// the same result.
class PlayersDevice : public Folder {
public:
    static constexpr const char* save =
        R"({"onboardingData": {"isOnboardingPassed": true}, "statisticData": {"sessionId": 3}})";

    PlayersDevice() { Write("preferences/PlayerState", save); }

    bool isGuided = false;  ///< false: no tutorial starts, whatever save a test uses

    StartOptions Options() const {
        std::vector<std::string> rest;
        auto options = ReadStartOptions(0, nullptr, rest);
        options.engine.content.push_back(options.engine.content[0].parent_path() / "tests" / "content");
        options.engine.data = path;
        options.engine.seed = 1;
        if (!isGuided) options.flags = options.engine.content.back() / "NoGuide.json";
        options.engine.wallClock = 1'800'000'000'000;
        options.timeServer = ClockTimeServer::address;
        AddGameCommands();
        return options;
    }
};
