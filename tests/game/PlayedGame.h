#pragma once

#include <fmt/format.h>

#include "app/Game.h"
#include "core/GameServices.h"
#include "engine/draw/Screen.h"
#include "engine/script/Script.h"
#include "engine/ui/Rectangle.h"
#include "engine/world/Scenes.h"
#include "engine/world/Types.h"
#include "meta/ads/AdvModule.h"
#include "players/Gallery.h"
#include "settings/balance/BalanceData.h"
#include "support/PlayersDevice.h"
#include "support/TestEngine.h"

/// The whole game, starting with its first scene. Tests play it by the same scripts as `drive`.
class PlayedGame : public testing::Test {
protected:
    PlayedGame() { Start(); }
    ~PlayedGame() override {
        test.reset();
        StartOptions::SetCurrent({});
    }

    /// Starts the game again, with the save of the player.
    void Start() {
        test.reset();
        StartOptions::SetCurrent(device->Options());
        test = std::make_unique<TestEngine>(device->Options().engine);
        RegisterGame(Engine::Types());
        Engine::Types().Add<Gallery>();
        Engine::Scenes().LoadNow(firstScene);
    }
    /// Starts the game again, with a new player.
    void StartAnew() {
        test.reset();
        device.emplace();
        Start();
    }

    /// The command that taps the place where this object lies now, whatever lies there later.
    static std::string TapPlaceOf(Object& thing) {
        auto corners = Rectangle::On(thing).WorldCorners();
        auto place = (corners[0] + corners[2]) / 2.f / Engine::Screen().Size();
        return fmt::format("tap {:.4f},{:.4f}", place.x, place.y);
    }

    /// Takes away the chance by which this ad is offered only sometimes.
    static void AlwaysOffer(AdvPlacement ad) {
        auto& services = GameServices::Instance();
        services.balanceData->economyBalanceData.adPlaces[ad].canShowChance = 0;
        services.advModule->CanShow(NameOf(ad), true);
    }

    void Play(std::string_view script) { Script(script, "script").Run(test->engine); }

    std::optional<PlayersDevice> device{std::in_place};
    std::unique_ptr<TestEngine> test;
};
