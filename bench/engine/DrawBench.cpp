#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/world/Object.h"
#include "engine/world/Scenes.h"

namespace {

struct ShowRoom {
    Engine engine{{.content = {"content", "tests/content"}}};
    ShowRoom() { Engine::Scenes().LoadNow("ShowRoom"); }

    /// Adds copies of an object of the scene, spread over the arena and turned in all directions.
    void Fill(std::string_view name, int count) {
        Object* shown = nullptr;
        for (auto* root : Engine::Scenes().Active()->Roots())
            if (root->name == name) shown = root;
        for (int i = 0; i < count; ++i) {
            float part = float(i) / float(count);
            shown->CopyAt({std::fmod(float(i) * 1.37f, 9.f) - 4.5f, shown->Position().y, -6 + 26 * part},
                          FromAngles({0, float(i) * 47, 0}));
        }
    }
    void Warm() {
        for (int i = 0; i < 120; ++i) Step();
    }
    void Step() {
        engine.Frame(1 / 60.f);
        Engine::Screen().DrawFrame();
    }
};

}  // namespace

/// Goal: at most 8 ms to draw a frame in software, with all fighters moving.
static void ShowRoomWithSixtyFighters(benchmark::State& state) {
    ShowRoom room;
    for (auto* name : {"Slime", "ImpLeft", "Golem", "Beetle", "Wisp"}) room.Fill(name, 10);
    room.Warm();
    for (auto _ : state) room.Step();
}
BENCHMARK(ShowRoomWithSixtyFighters)->Unit(benchmark::kMillisecond);

/// Goal: a frame with 500 shots takes at most 2 ms longer than one without shots (0).
static void FiveHundredShots(benchmark::State& state) {
    ShowRoom room;
    room.Fill("Arc1", int(state.range(0)));
    room.Warm();
    for (auto _ : state) Engine::Screen().DrawFrame();
}
BENCHMARK(FiveHundredShots)->Arg(0)->Arg(500)->Unit(benchmark::kMillisecond);

/// Times how long it takes from starting the engine to its first picture. Goal for the game's first scene: at most 300
/// ms.
static void FirstFrame(benchmark::State& state) {
    for (auto _ : state) {
        ShowRoom room;
        room.Step();
    }
}
BENCHMARK(FirstFrame)->Unit(benchmark::kMillisecond);
