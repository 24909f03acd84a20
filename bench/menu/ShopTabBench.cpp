#include <benchmark/benchmark.h>

#include "app/Game.h"
#include "engine/Engine.h"
#include "engine/script/Script.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/world/Scenes.h"
#include "measure/FrameTimes.h"
#include "measure/QuietLog.h"
#include "support/PlayersDevice.h"
#include "ui/screens/shop/ShopTabController.h"

namespace {

/// A game in its menu, with two offers running.
struct ShopVisit {
    ShopVisit() { Play("expect scene Main within 5\nwait 1"); }
    StartOptions Options() {
        device.Write("preferences/PlayerState", R"({"onboardingData": {"isOnboardingPassed": true},
            "statisticData": {"startCompanyCount": 2}, "miscData": {"maxSection": 10}})");
        return device.Options();
    }
    void Play(const char* script) { Script(script, "a visit to the shop").Run(game.engine); }
    double Frame() { return DrawnFrame(game.engine); }
    static ShopTabController& Tab() { return *Engine::Scenes().FindFirst<ShopTabController>(true); }

    QuietLog quiet;
    PlayersDevice device;
    Game game{Options()};
};

}  // namespace

/// Goal: at most 50 ms to build the shop tab. Its cards are only created when the tab is first shown, so that loading
/// the menu doesn't take longer.
static void ShopTabBuilds(benchmark::State& state) {
    ShopVisit visit;
    visit.Frame();
    double building = 0;
    for (auto _ : state) building = MillisecondsOf([] { ShopVisit::Tab().Owner().SetActive(true); });
    state.counters["build_ms"] = building;
    state.counters["first_frame_ms"] = visit.Frame();
}
BENCHMARK(ShopTabBuilds)->Iterations(1)->Unit(benchmark::kMillisecond);

/// Scrolls the shop down and up repeatedly; the cards are drawn for the first time in the first round. Goal: at most 12
/// ms in 99 of 100 frames.
static void ShopTabScrolls(benchmark::State& state) {
    ShopVisit visit;
    visit.Play("tap ShopTab\nwait 0.5");
    visit.Frame();
    auto& scroll = *ShopVisit::Tab().Owner().FindInChildren<ScrollView>();
    std::vector<double> frames;
    for (auto _ : state) {
        scroll.SetNormalized({0, std::abs(float(frames.size() % 240) / 120 - 1)});
        frames.push_back(visit.Frame());
    }
    ReportFrames(state, frames);
}
BENCHMARK(ShopTabScrolls)->Iterations(960)->Unit(benchmark::kMillisecond);
