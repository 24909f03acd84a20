#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>

#include "app/Game.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"
#include "engine/script/Script.h"
#include "engine/ui/ScrollView.h"
#include "engine/world/Scenes.h"
#include "support/PlayersDevice.h"
#include "ui/screens/shop/ShopTabController.h"

namespace {

/// In the menu, with two offers running.
struct ShopVisit {
    ShopVisit() {
        Log::SetListener([](LogLevel, std::string_view) {});
        device.Write("preferences/PlayerState", R"({"onboardingData": {"isOnboardingPassed": true},
            "statisticData": {"startCompanyCount": 2}, "miscData": {"maxSection": 10}})");
        game.emplace(device.Options());
        Play("expect scene Main within 5\nwait 1");
    }
    ~ShopVisit() {
        game.reset();
        Log::SetListener({});
    }
    void Play(const char* script) { Script(script, "a visit to the shop").Run(game->engine); }
    /// Of the processor, so that a busy machine counts less.
    template <class Work>
    static double Milliseconds(Work work) {
        auto start = std::clock();
        work();
        return 1e3 * double(std::clock() - start) / CLOCKS_PER_SEC;
    }
    double Frame() {
        return Milliseconds([this] {
            game->engine.Frame(1 / 60.f);
            Engine::Screen().DrawFrame();
        });
    }
    static ShopTabController& Tab() { return *Engine::Scenes().FindFirst<ShopTabController>(true); }

    PlayersDevice device;
    std::optional<Game> game;
};

}  // namespace

/// Goal: at most 50 ms. Its cards are made when the tab is first shown, so the menu's loading waits for none.
static void ShopTabBuilds(benchmark::State& state) {
    ShopVisit visit;
    visit.Frame();
    double building = 0;
    for (auto _ : state) building = ShopVisit::Milliseconds([] { ShopVisit::Tab().Owner().SetActive(true); });
    state.counters["build_ms"] = building;
    state.counters["first_frame_ms"] = visit.Frame();
}
BENCHMARK(ShopTabBuilds)->Iterations(1)->Unit(benchmark::kMillisecond);

/// Goal: at most 12 ms in 99 of 100 frames. Down and up again and again, also the first time that a card is seen.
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
    std::ranges::sort(frames);
    state.counters["median_ms"] = frames[frames.size() / 2];
    state.counters["p99_ms"] = frames[frames.size() * 99 / 100];
}
BENCHMARK(ShopTabScrolls)->Iterations(960)->Unit(benchmark::kMillisecond);
