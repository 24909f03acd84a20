/*
 * Fixture for tests that go through the debug panel: it starts the game on a simulated device,
 * drives it with scripts and keeps the log lines. Start builds a new engine, StartFromPackage
 * picks the built-in settings in the loading view, and GoToMenu does both and waits for the main
 * scene. Play runs on the current engine, so Start has to come before it.
 */
#pragma once

#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "core/DebugSettings.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "debug/panel/DebugView.h"
#include "engine/base/LogLines.h"
#include "game/PlayedGame.h"
#include "settings/loading/SettingsLoader.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"

/// The whole game, started as by `drive --debug`. It waits in the loading view until a tester has
/// chosen the source of the settings.
class TestersGame : public testing::Test {
protected:
    // Subscribes before an engine exists, so the lines of the start are recorded too.
    TestersGame() {
        listening += LogLines().Subscribe([this](LogLevel, std::string_view line, auto) { logged.emplace_back(line); });
    }
    ~TestersGame() override {
        // The engine goes first, while its options are still current. Then the defaults return for
        // the next test.
        test.reset();
        StartOptions::SetCurrent({});
    }

    void Start(bool debug = true, const std::string& server = "") {
        // The old engine is gone before the new one is made. The device stays, so a second start
        // happens on the same one.
        test.reset();
        auto options = device.Options();
        options.debug = debug;
        options.server = server;
        StartOptions::SetCurrent(options);
        test = std::make_unique<TestEngine>(options.engine);
        RegisterGame(Engine::Types());
        Engine::Scenes().LoadNow(firstScene);
    }
    void StartFromPackage() { Play("expect object Done within 5\ntap Source\ntap \"Build In\"\ntap Done"); }
    void GoToMenu() {
        Start();
        StartFromPackage();
        Play("expect scene Main within 5\nwait 0.3");
    }
    void Play(std::string_view script) { Script(script, "script").Run(test->engine); }
    void Open(const std::string& page) { Play("tap DebugHandle\nwait 0.3\ntap " + page + "Tab"); }

    /// Finds the component of this type, even on an inactive object.
    template <class T>
    static T& The() {
        auto* found = Engine::Scenes().FindFirst<T>(true);
        if (!found) throw Error("there is no " + TypeOf<T>().name);
        return *found;
    }
    static LevelController& Map() { return *Runtime::OnBattle().LevelController; }
    static float Coins() { return Runtime::ResourceSettings().coins->Value(); }
    long Logged(std::string_view words) const {
        return std::ranges::count_if(logged, [&](auto& line) { return line.find(words) != line.npos; });
    }

    PlayersDevice device;
    std::vector<std::string> logged;
    Disposables listening;
    std::unique_ptr<TestEngine> test;
};
