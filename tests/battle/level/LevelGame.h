/*
 * Brings the game up far enough for a battle, on a map written by the test itself. The map text
 * goes into a folder as the scene Map, the engine starts with that folder among its content, and
 * the constructor then loads the settings, fills the runtime from them and starts the services. A
 * test opens Map directly or calls PlayMap, which goes through Main and the campaign and returns
 * once the hero is there.
 */
#pragma once

#include "app/Game.h"
#include "app/RuntimeInitialization.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/loading/InitializationService.h"
#include "core/pools/SOContext.h"
#include "engine/world/Scenes.h"
#include "settings/bundles/PlayModeSettings.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"
#include "support/TestEngine.h"

/// The game after its start, but without an open scene. Each test provides a map of its own, and opens it.
class LevelGame : public testing::Test {
protected:
    /// `scene` is the content of the scene "Map".
    explicit LevelGame(std::string_view scene = "[]") : test(Options(scene)) {
        RegisterGame(Engine::Types());
        InitializationSharedData data;
        data.constantGameSettings = LoadAsset<ConstantGameSettings>("ConstantGameSettings");
        data.constantGameSettings->gameObjects = LoadAsset<GameObjects>("GameObjects");
        data.gameSettings = GameSettings::LoadBuildIn();
        data.gameSettings->Init(data.constantGameSettings->gameObjects);
        data.playerState = std::make_shared<PlayerState>();
        RuntimeInitialization::Fill(data);
        Runtime::Context().Run(PlayModeSettingsProvider::Load().LoadInitAssetBundles());
        ABProviderModule::ConfigOverride()[ABProviderModule::tutorialEnabled] = false;
        GameServices::Instance().Init();
    }

    /// Plays "Map" as the first level of the campaign, until the hero stands in it.
    void PlayMap() {
        Runtime::GameSettings().data.levels[0].name = "Map";
        // This shared pointer has no owner and merely points at the settings, so the provider
        // doesn't keep them alive. It is built after the first level got its name.
        Runtime::LevelSettingsProvider() = LevelSettingsProvider({std::shared_ptr<void>(), &Runtime::GameSettings()});
        Engine::Scenes().LoadNow("Main");
        test.Seconds(0.5);
        Runtime::LevelSettingsProvider().Current().PlayLevel("Map");
        while (!Runtime::InBattleNow() || !CurrentMap().Player()) test.Frames();
        test.Seconds(0.1);
    }

    // Must stay declared before test: members are initialised in this order, and Options already
    // writes into content while test is being built.
    Folder content;
    TestEngine test;

private:
    EngineOptions Options(std::string_view scene) {
        content.Write("Map.Scene.yaml", std::string(scene));
        std::vector<std::string> rest;
        auto options = ReadStartOptions(0, nullptr, rest).engine;
        options.content.push_back(content.path);
        options.seed = 1;
        return options;
    }
};
