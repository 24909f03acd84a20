#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>

#include "engine/base/Time.h"
#include "engine/draw/Picture.h"
#include "game/CareerByTaps.h"
#include "measure/CpuTime.h"

namespace {

struct CardFrame {
    double ms, at;
    std::size_t pictures;
    std::string where;
};

/// Scripts for the moments of a battle that are hard to draw: the start, new sections and the ability wheel; the lucky
/// spin and the pause; a boss and the victory; the revive and the defeat.
constexpr const char* heavyMoments[] = {R"(
expect scene world_1 within 5
wait 1
fight 120 until wheel
expect scene ChooseAbility
wait 1
fight 120 until spin
expect scene LuckySpinPopup
fight 15
tap Pause
wait 1
tap Home
wait 0.4
tap Leave
expect scene Main within 3
)",
                                        R"(
skip to far "{level: {current: 2, last: 2, last_world: 2}, miscData: {maxSection: 29}, hardMode: {active: false, popupShown: false, maxWorld: 0, maxSection: 0, currentWorld: 0, lastViewed: 0}}" "{gameData: {battleStateData: {hasSave: true, levelIndex: 3, sectionIndex: 8, hpCount: 2000}}}"
expect scene ContinueGame within 5
wait 0.5
tap Continue
expect scene world_3 within 3
wait 1
finish
)",
                                        R"(
skip to far "{level: {current: 1, last: 1, last_world: 1}, miscData: {maxSection: 19}, hardMode: {active: false, popupShown: false, maxWorld: 0, maxSection: 0, currentWorld: 0, lastViewed: 0}}" "{gameData: {battleStateData: {hasSave: true, levelIndex: 2, sectionIndex: 5, hpCount: 1}}}"
expect scene ContinueGame within 5
wait 0.5
tap Continue
expect scene world_2 within 3
wait 1
fight 90 without dodging
finish
)"};

}  // namespace

/// Plays `heavyMoments` in a real window that is drawn through OpenGL, and lists the frames that took longest on the
/// game's main thread. Goal: 16 ms, except while a battle loads. This needs a display, such as Xvfb's. With
/// LP_NUM_THREADS=0, Mesa's software drawing runs on the main thread, so it counts, too.
static void BattleThroughOpenGl(benchmark::State& state) {
    if (!std::getenv("DISPLAY")) return state.SkipWithError("it needs a display");
    for (auto [name, value] :
         {std::pair("SDL_RENDER_DRIVER", "opengl"), {"SDL_RENDER_VSYNC", "0"}, {"SDL_AUDIODRIVER", "dummy"}})
        setenv(name, value, 0);
    std::vector<CardFrame> frames;
    CareerByTaps career(true);
    career.step = [&](Engine& engine) {
        const auto made = Picture::Made();
        const double took = MillisecondsOf([&] { engine.Frame(1 / 60.f); });
        frames.push_back({took, Engine::Time().Real(), Picture::Made() - made, {}});
        if (took > 12) frames.back().where = fmt::format("{}", fmt::join(CareerByTaps::Shown(), " "));
    };
    for (auto _ : state) career.Play(heavyMoments[state.range(0)]);
    std::ranges::sort(frames, std::greater(), &CardFrame::ms);
    state.counters["median_ms"] = frames[frames.size() / 2].ms;
    std::string label;
    for (auto& frame : std::span(frames).first(std::min<std::size_t>(frames.size(), 20)))
        label += fmt::format("\n    {:.1f} ms, {} pictures, {:.2f} s after a start: {}", frame.ms, frame.pictures,
                             frame.at, frame.where);
    state.SetLabel(label + "\n");
}
BENCHMARK(BattleThroughOpenGl)->DenseRange(0, 2)->Iterations(1)->Unit(benchmark::kSecond);
