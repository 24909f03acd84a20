#pragma once

#include "Game.h"
#include "engine/script/Script.h"
#include "engine/world/Scenes.h"
#include "support/TestEngine.h"

/// The whole game, from its first scene on, played by scripts like those of `drive`.
class PlayedGame : public testing::Test {
protected:
    /// Somebody who has seen his first battle: he begins in the menu.
    PlayedGame() { StartAnew(); }
    void StartAnew() {
        test.reset();
        device.Write("preferences/PlayerState", R"({"onboardingData": {"isOnboardingPassed": true}})");
        Start();
    }
    ~PlayedGame() override {
        test.reset();
        StartOptions::SetCurrent({});
    }

    /// Begins again, with what the player has reached.
    void Start() {
        test.reset();
        std::vector<std::string> rest;
        auto options = ReadStartOptions(0, nullptr, rest);
        options.engine.data = device.path;
        options.engine.content.push_back(TestContent());
        options.engine.seed = 1;
        options.timeServer = "127.0.0.1:1";
        StartOptions::SetCurrent(options);
        test = std::make_unique<TestEngine>(options.engine);
        RegisterGame(Engine::Types());
        Engine::Scenes().LoadNow(firstScene);
    }

    void Play(std::string_view script) { Script(script, "script").Run(test->engine); }

    Folder device;
    std::unique_ptr<TestEngine> test;

private:
    static std::filesystem::path TestContent() {
        std::vector<std::string> rest;
        return ReadStartOptions(0, nullptr, rest).engine.content[0].parent_path() / "tests" / "content";
    }
};
