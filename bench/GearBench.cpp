/*
 * Measures how quickly the menu answers a player who owns a great deal of gear. FullWardrobe
 * starts a game from a prepared save, gives it the gear and waits until the menu is calm. The
 * benchmark then walks through the pages in a fixed order, since each tap needs the page that the
 * one before has opened. Opening is measured as a single frame, staying or scrolling as a
 * percentile of many.
 */
#include <benchmark/benchmark.h>

#include <algorithm>

#include "CpuTime.h"
#include "app/Game.h"
#include "core/Runtime.h"
#include "engine/draw/Screen.h"
#include "engine/script/Script.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/world/Scenes.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipData.h"
#include "support/PlayersDevice.h"
#include "ui/screens/gear/tiles/GearItem.h"

namespace {

/// The menu of a player with 300 pieces of gear.
class FullWardrobe {
public:
    FullWardrobe() : game(Options()) {
        // The main scene has to be there before the gear is handed over and before Named can find
        // its buttons.
        Script("expect scene Main within 5\nwait 1", "start").Run(game.engine);
        auto& kinds = Runtime::ConstantGameSettings().gameObjects->prefGear;
        EquipData::Gears all;
        // Gives 75 pieces to each of the qualities 0 to 3, with levels from 1 to 9: piece 0 has
        // quality 0 and level 1, piece 299 quality 3 and level 3.
        for (std::size_t i = 0; i < 300; ++i)
            all.push_back(
                std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear(kinds[i % kinds.size()]->Name()),
                                            GearQuality(i / 75), int(i % 9 + 1)));
        Runtime::EquipData().SetGear(all);
        Runtime::EquipData().TransferBestGearToHero();
        Settle();
    }

    // Searches under the first root of the active scene. The name must exist there, as the result
    // is dereferenced unchecked.
    static Object& Named(const char* name) { return *Engine::Scenes().Active()->Roots().front()->FindDeep(name); }

    /// Milliseconds for the deed and the frame that shows it.
    double Frame(const std::function<void()>& deed = [] {}) {
        double start = CpuMilliseconds();
        deed();
        game.engine.Frame(1 / 60.f);
        Engine::Screen().DrawFrame();
        return CpuMilliseconds() - start;
    }
    // The time is that of the first frame after the click; the settling that follows isn't in it,
    // but it lets the next measurement start from a calm page.
    double Tap(const char* button) {
        double took = Frame([&] { Named(button).Find<Button>()->Click(); });
        Settle();
        return took;
    }
    // Eighty frames are about 1.3 seconds of game time.
    void Settle() {
        for (int i = 0; i < 80; ++i) Frame();
    }
    // Runs the deed before each of 400 frames and returns index 396 of the sorted times, so at
    // most three were slower.
    double SlowOfHundred(const std::function<void()>& deed = [] {}) {
        std::vector<double> frames;
        while (frames.size() < 400) frames.push_back(Frame(deed));
        std::ranges::sort(frames);
        return frames[frames.size() * 99 / 100];
    }

private:
    StartOptions Options() {
        device.Write("preferences/PlayerState", R"({"onboardingData": {"isOnboardingPassed": true}})");
        return device.Options();
    }

    // Must stay above the game, whose initialiser calls Options and writes the save to this
    // device.
    PlayersDevice device;
    Game game;
};

}  // namespace

/// Goals: 8 ms in 99 of 100 frames; 50 ms from a tap to its tab or popup, 100 ms to the fuse page.
static void HeroesAndGear(benchmark::State& state) {
    for (auto _ : state) {
        FullWardrobe menu;
        auto& figures = state.counters;
        figures["heroes_open_ms"] = menu.Tap("HeroesTab");
        figures["heroes_p99_ms"] = menu.SlowOfHundred();
        figures["gear_open_ms"] = menu.Tap("GearTab");
        figures["gear_p99_ms"] = menu.SlowOfHundred();
        auto& rows = *menu.Named("GearList").Find<ScrollView>()->content;
        // Moves the list by 26 in each frame, 10,400 in all, so that the frames are measured in
        // motion.
        figures["scrolling_p99_ms"] = menu.SlowOfHundred([&] { rows.SetPosition(rows.Position() + glm::vec2(0, 26)); });
        auto& tile = *menu.Named("Tile1").Find<GearItem>();
        // Raises the tile's event directly and doesn't settle, so just the frame that brings the
        // details is timed.
        figures["details_open_ms"] = menu.Frame([&] { tile.OnClick.Raise(tile.Model(), tile); });
        // The details are looked for in the last scene of all, because Named searches the active
        // one. They must be closed and gone before the next tap.
        Engine::Scenes().All().back()->Roots().front()->FindDeep("Close")->Find<Button>()->Click();
        menu.Settle();
        figures["fuse_open_ms"] = menu.Tap("OpenFuse");
        figures["fuse_p99_ms"] = menu.SlowOfHundred();
    }
}
BENCHMARK(HeroesAndGear)->Iterations(1)->Unit(benchmark::kSecond);
