#include <benchmark/benchmark.h>

#include <algorithm>

#include "app/Game.h"
#include "core/Runtime.h"
#include "engine/script/Script.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/world/Scenes.h"
#include "measure/Census.h"
#include "measure/CpuTime.h"
#include "measure/FrameTimes.h"
#include "measure/Memory.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipData.h"
#include "support/PlayersDevice.h"
#include "ui/screens/gear/tiles/GearItem.h"
#include "ui/screens/popups/Popup.h"

namespace {

/// The menu of a player with 300 pieces of gear.
class FullWardrobe {
public:
    FullWardrobe() : game(Options()) {
        Play("expect scene Main within 5\nwait 1");
        auto& kinds = Runtime::ConstantGameSettings().gameObjects->prefGear;
        EquipData::Gears all;
        for (std::size_t i = 0; i < 300; ++i)
            all.push_back(
                std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear(kinds[i % kinds.size()]->Name()),
                                            GearQuality(i / 75), int(i % 9 + 1)));
        Runtime::EquipData().SetGear(all);
        Runtime::EquipData().TransferBestGearToHero();
        Settle();
    }

    static Object& Named(const char* name) { return *Engine::Scenes().Active()->Roots().front()->FindDeep(name); }

    /// Runs an action and the frame that shows its result. Returns their milliseconds.
    double Frame(const std::function<void()>& earning = [] {}) {
        return MillisecondsOf([&] {
            earning();
            DrawnFrame(game.engine);
        });
    }
    double Tap(const char* button) {
        double took = Frame([&] { Named(button).Find<Button>()->Click(); });
        Settle();
        return took;
    }
    void Play(std::string_view script) { Script(script, "bench").Run(game.engine); }
    void Settle() { DrawnFrames(game.engine, 80); }
    double Percentile99(const std::function<void()>& earning = [] {}) {
        std::vector<double> frames;
        while (frames.size() < 400) frames.push_back(Frame(earning));
        return Percentile(99, frames);
    }

private:
    StartOptions Options() {
        device.Write("preferences/PlayerState", R"({"onboardingData": {"isOnboardingPassed": true},
            "statisticData": {"startCompanyCount": 2, "sessionId": 4}, "miscData": {"maxSection": 25},
            "resources": {"keys": 0}, "shopData": {"temporaryOffers": {"offerBruno": {}, "offerChests": {}}}})");
        return device.Options();
    }

    PlayersDevice device;
    Game game;
};

}  // namespace

/// Goals: 8 ms in 99 of 100 frames; 50 ms from a tap until its tab or popup is shown, 100 ms for the fuse page.
static void HeroesAndGear(benchmark::State& state) {
    for (auto _ : state) {
        FullWardrobe menu;
        auto& figures = state.counters;
        figures["heroes_open_ms"] = menu.Tap("HeroesTab");
        figures["heroes_p99_ms"] = menu.Percentile99();
        figures["gear_open_ms"] = menu.Tap("GearTab");
        figures["gear_p99_ms"] = menu.Percentile99();
        auto& rows = *menu.Named("GearList").Find<ScrollView>()->content;
        figures["scrolling_p99_ms"] = menu.Percentile99([&] { rows.SetPosition(rows.Position() + glm::vec2(0, 26)); });
        auto& tile = *menu.Named("Tile1").Find<GearItem>();
        figures["details_open_ms"] = menu.Frame([&] { tile.OnClick.Raise(tile.Model(), tile); });
        Engine::Scenes().All().back()->Roots().front()->FindDeep("Close")->Find<Button>()->Click();
        menu.Settle();
        figures["fuse_open_ms"] = menu.Tap("OpenFuse");
        figures["fuse_p99_ms"] = menu.Percentile99();
    }
}
BENCHMARK(HeroesAndGear)->Iterations(1)->Unit(benchmark::kSecond);

/// Goal: at most 50 ms from a tap until its popup is shown for the first time.
static void MenuPopups(benchmark::State& state) {
    for (auto _ : state) {
        FullWardrobe menu;
        for (auto* button : {"SettingsButton", "WorldTitle", "Daily", "Feats", "Earnings", "StageReward", "KeyChest"}) {
            state.counters[button] = menu.Tap(button);
            menu.Play("hold Escape 0\nwait 1");
        }
        state.counters["ShopTab"] = menu.Frame([&] { menu.Named("ShopTab").Find<Button>()->Click(); });
        double slowest = 0;  // the slowest of 30 frames, since the rows of the shop appear one after the other
        for (int i = 0; i < 30; ++i) slowest = std::max(slowest, menu.Frame());
        state.counters["ShopRows"] = slowest;
    }
}
BENCHMARK(MenuPopups)->Iterations(1)->Unit(benchmark::kSecond);

/// Opens and closes the screens of the menu 100 times. Goal: no more is in memory than after 10 rounds.
static void HundredRoundsAtHome(benchmark::State& state) {
    Memory::Tracing tracing;
    FullWardrobe menu;
    auto round = [&] {
        auto visit = [&](std::string taps) { menu.Play(taps + "\nwait 0.6\nhold Escape 0\nwait 0.7"); };
        for (std::string button :
             {"WorldTitle", "Daily", "Feats", "Earnings", "StageReward", "KeyChest", "offerStarterButton"})
            visit("tap " + button);
        visit("tap SettingsButton\nwait 0.4\ntap Language\nwait 0.5\ntap Back");
        visit("tap ShopTab\nwait 0.2\ntap offerStarter");
        // LevelUp has no effect, as the player has too few coins.
        visit("tap HeroesTab\nwait 0.2\ntap Hero2\ntap Hero1\ntap Hero1\ntap LevelUp");
        visit("tap GearTab\nwait 0.2\ntap Tile1");
        menu.Play("tap OpenFuse\ntap Piece1\ntap CloseFuse\ntap WorldTab\nwait 1");
        if (auto* popup = Popup::Top()) throw Error(popup->Owner().name + " is still open");
    };
    Census::Compare(state, 10, 90, [&](int rounds) {
        for (int i = 0; i < rounds; ++i) round();
    });
}
BENCHMARK(HundredRoundsAtHome)->Iterations(1)->Unit(benchmark::kSecond);
