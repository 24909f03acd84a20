#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <malloc.h>

#include <algorithm>
#include <ranges>

#include "core/Runtime.h"
#include "core/loading/LoadingListener.h"
#include "engine/base/Time.h"
#include "engine/draw/Screen.h"
#include "engine/world/Scenes.h"
#include "game/CareerByTaps.h"
#include "measure/Census.h"
#include "measure/CpuTime.h"
#include "measure/Memory.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "ui/screens/popups/Popup.h"

namespace {

/// Runs, draws and times each frame of a career.
class FrameWatch {
public:
    struct Frame {
        double stepMs, drawMs, at;
        std::string where;
        double Milliseconds() const { return stepMs + drawMs; }
    };

    explicit FrameWatch(CareerByTaps& career) : save(career.device.path / "preferences/PlayerState") {
        career.step = [this](Engine& engine) { Step(engine); };
    }

    /// Plain frames change no scene, open no tab or popup and save nothing. Only those above 16 ms are kept as a whole,
    /// since a career has so many that they would count in the measured memory.
    std::vector<float> plainMs;
    std::vector<Frame> slowPlain;
    double slowestOtherMs = 0;
    double mostMegabytes = 0;

private:
    using Situation = std::tuple<std::set<std::string>, const Popup*, std::filesystem::file_time_type>;

    void Step(Engine& engine) {
        bool wasLoading = IsLoading();
        double start = CpuMilliseconds();
        engine.Frame(1 / 60.f);
        double stepped = CpuMilliseconds();
        Engine::Screen().DrawFrame();
        Frame frame{stepped - start, CpuMilliseconds() - stepped, Engine::Time().Real(), {}};
        const double ms = frame.Milliseconds();

        std::error_code noSaveYet;
        Situation now{CareerByTaps::Shown(), Popup::Top(), std::filesystem::last_write_time(save, noSaveYet)};
        if (now == before && !wasLoading && !IsLoading()) {
            plainMs.push_back(float(ms));
            if (ms > 16) {
                frame.where = fmt::format("{}", fmt::join(std::get<0>(now), " "));
                slowPlain.push_back(frame);
            }
        } else {
            slowestOtherMs = std::max(slowestOtherMs, ms);
        }
        before = now;
        if (plainMs.size() % 60 == 0) mostMegabytes = std::max(mostMegabytes, Memory::ResidentMegabytes());
    }
    static bool IsLoading() {
        return Engine::Scenes().Find(firstScene) || Engine::Scenes().Progress() > 0 ||
               (LoadingListener::Instance && LoadingListener::Instance->IsLoadingNow());
    }

    std::filesystem::path save;
    Situation before;
};

void PlayOrReport(benchmark::State& state, CareerByTaps& career, const std::function<void()>& play) {
    for (auto _ : state) try {
            play();
        } catch (const std::exception& error) {
            career.errors.insert(career.errors.begin(), error.what());
        }
    if (!career.errors.empty()) state.SkipWithError(career.errors.front().c_str());
}

}  // namespace

/// Plays the script "EveryScreen" with every frame drawn (0), or also "EveryWorld", with all sections of all worlds
/// (1). The memory is measured for the whole process, so run this benchmark alone.
static void CareerFramesAndMemory(benchmark::State& state) {
    malloc_trim(0);
    CareerByTaps career;
    FrameWatch watch(career);
    PlayOrReport(state, career, [&] {
        career.PlayFile("EveryScreen.txt");
        if (state.range(0)) career.PlayFile("EveryWorld.txt");
    });
    state.counters["resident_MB"] = Memory::ResidentMegabytes();
    state.counters["most_MB"] = watch.mostMegabytes;
    if (watch.plainMs.empty()) return;

    std::ranges::sort(watch.plainMs, std::greater());
    std::ranges::sort(watch.slowPlain, std::greater(), &FrameWatch::Frame::Milliseconds);
    state.counters["frames"] = double(watch.plainMs.size());
    state.counters["slowest_ms"] = watch.plainMs.front();
    state.counters["p99_ms"] = watch.plainMs[watch.plainMs.size() / 100];
    state.counters["slowest_left_out_ms"] = watch.slowestOtherMs;
    std::string label = "goals: slowest 33 ms, resident 140 MB";
    for (auto& frame : watch.slowPlain | std::views::take(10))
        label += fmt::format("\n    step {:.1f} ms, picture {:.1f} ms, {:.2f} s after a start: {}", frame.stepMs,
                             frame.drawMs, frame.at, frame.where);
    state.SetLabel(label + "\n");
}
BENCHMARK(CareerFramesAndMemory)->DenseRange(0, 1)->Iterations(1)->Unit(benchmark::kSecond);

/// Plays rounds of battle, chest, shop and menu, with a signed-in player far in the game, and draws a frame about every
/// two seconds. Before each round the player is given what it costs. After it his new gear is removed, so that memory
/// only grows if something leaks.
static void RoundsLeaveNothingBehind(benchmark::State& state) {
    Memory::Tracing tracing;
    CareerByTaps career;
    career.step = [frames = 0](Engine& engine) mutable {
        engine.Frame(1 / 60.f);
        if (++frames % 127 == 0) Engine::Screen().DrawFrame();
    };
    PlayOrReport(state, career, [&] {
        career.PlayFile("BeforeTheRounds.txt");
        auto gear = Runtime::EquipData().Gear();
        auto censusAfter = [&](std::int64_t rounds) {
            for (int round = 0; round < rounds; ++round) {
                auto& purse = Runtime::ResourceSettings();
                for (auto* currency : {&*purse.keys, &*purse.gems}) currency->SetValue(500);
                purse.energy->SetValue(20);
                career.PlayFile(round % 2 ? "BattleWon.txt" : "BattleLeft.txt");
                career.PlayFile("ChestShopAndMenu.txt");
                Runtime::EquipData().SetGear(gear);
            }
            career.Play("open Main\nwait 1\nopen Main\nwait 10");  // releases the last battle's pictures
            return Census::Take();
        };
        auto early = censusAfter(10);
        censusAfter(state.range(0) - 10).Report(state, early);
    });
}
BENCHMARK(RoundsLeaveNothingBehind)->Arg(20)->Arg(100)->Arg(1000)->Iterations(1)->Unit(benchmark::kSecond);
