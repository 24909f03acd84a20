#pragma once

#include <fmt/format.h>

#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameServices.h"
#include "engine/base/LogLines.h"
#include "engine/base/Time.h"
#include "engine/system/Device.h"
#include "meta/events/GameEventsModule.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/saving/PlayerStateFile.h"
#include "ui/screens/menu/PlayedMenu.h"

/// The menu at a certain time before, during or after a hero run event. The time zone is UTC.
class HeroRunGame : public PlayedMenu {
protected:
    static constexpr std::int64_t hour = 3'600'000, week = 168 * hour;
    static constexpr std::int64_t saturday = 1'800'093'600'000;  ///< ten o'clock in the morning

    /// Starts the game at this time. `records` is the save; if it is empty, the last save is used.
    void OpenAt(std::int64_t time, const std::string& records = {}) {
        test.reset();
        if (!records.empty())
            device->Write("preferences/PlayerState",
                          R"({"onboardingData": {"isOnboardingPassed": true}, )" + records + "}");
        auto options = device->Options();
        options.engine.wallClock = time;
        StartOptions::SetCurrent(options);
        test = std::make_unique<TestEngine>(options.engine);
        Engine::Device().SetTimeZone("UTC");
        heard += LogLines().Subscribe([this](LogLevel level, std::string_view text, auto) {
            if (level == LogLevel::Warning) warnings.emplace_back(text);
        });
        RegisterGame(Engine::Types());
        Engine::Scenes().LoadNow(firstScene);
        Play("expect scene Main within 5\nwait 0.2");
        DismissPopups();
    }
    /// Closes the popup of idle rewards, which opens if the player was away.
    void DismissPopups() {
        if (IsOpen("Idle")) Play("wait 0.4\ntap Earned/Close\nwait 0.4");
    }
    /// The saved record of that Saturday's event, with the heroes finn, mira and bruno. `fields` are added to it.
    static std::string RunWith(const std::string& fields) {
        return fmt::format(R"("heroRunData": {{"currentEventStartStamp": {0}, "lastAddEnergyTime": {0}, {1},
            "heroRunHeroDatas": [{{"heroName": "finn", "isAlive": true}}, {{"heroName": "mira", "isAlive": true}},
                                 {{"heroName": "bruno", "isAlive": true}}]}})",
                           saturday, fields);
    }
    /// Moves the clock forward while the game is running.
    void Pass(double hours) {
        Engine::Time().SetWallClock(TimeUtils::Now() + std::int64_t(hours * hour));
        test->Frames(2);
    }
    static void HoldPartsOfAll() {
        for (auto& name : Runtime::GameSettings().characters())
            Runtime::ResourceSettings().MagicParts(name).SetValue(1);
    }

    static HeroRunModule& Run() { return GameServices::HeroRun(); }
    static HeroRunData& Record() { return State().heroRunData; }
    static HeroRunHeroModel& Slot(std::size_t slot) { return *Run().heroModels().at(slot); }
    static HeroRunRewardsModule& Track() { return *Run().RewardsModule; }
    static LevelSettings& EventLevels() { return Runtime::LevelSettingsProvider().Get(GameMode::HeroRun); }
    static int Coins() { return int(Runtime::ResourceSettings().coins->Value()); }
    static int Gems() { return int(Runtime::ResourceSettings().gems->Value()); }
    static void SetGems(int gems) { Runtime::ResourceSettings().gems->SetValue(float(gems)); }

    std::vector<std::string> warnings;
    Disposables heard;
};
