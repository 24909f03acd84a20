#include <benchmark/benchmark.h>

#include "app/Game.h"
#include "core/StartOptions.h"
#include "engine/Engine.h"
#include "engine/data/Document.h"
#include "settings/maps/ExportedMap.h"
#include "settings/schema/GameSettings.h"

static EngineOptions PackagedContent() {
    std::vector<std::string> rest;
    return ReadStartOptions(0, nullptr, rest).engine;
}

/// Reads the settings in the format in which they are downloaded and cached. Goal: at most 10 ms.
static void BalanceSettingsAreRead(benchmark::State& state) {
    Engine engine(PackagedContent());
    RegisterGame(Engine::Types());
    auto text = GameSettings::LoadBuildIn()->data.ToJson();
    for (auto _ : state) benchmark::DoNotOptimize(Settings::FromJson(text, "settings.json"));
    state.counters["bytes"] = double(text.size());
}
BENCHMARK(BalanceSettingsAreRead)->Unit(benchmark::kMillisecond);

/// Goal: at most 10 ms to read the settings that are packaged with the game.
static void PackagedSettingsAreRead(benchmark::State& state) {
    auto options = PackagedContent();
    Engine engine(options);
    RegisterGame(Engine::Types());
    auto text = ReadTextFile(options.content[0] / "balance" / "GameSettings.GameSettings.yaml");
    for (auto _ : state) {
        GameSettings settings;
        Reading how;
        settings.ReadFile(ParseYaml(text, "settings"), &settings, TypeOf<GameSettings>(), how);
    }
}
BENCHMARK(PackagedSettingsAreRead)->Unit(benchmark::kMillisecond);

/// Goal: at most 30 ms to read the map.
static void MapOfTenThousandObjectsIsRead(benchmark::State& state) {
    ExportedLayer layer;
    for (int i = 0; i < 10'000; ++i)
        layer.Items.push_back({.Id = std::to_string(i),
                               .MapItemId = "spikes",
                               .MapItemCategory = "hazard",
                               .Angle = 90.5f,
                               .Position = PointInt(i % 100, i / 100)});
    ExportedMap map;
    map.Items.emplace_back(layer);
    auto text = map.ToXML();
    for (auto _ : state) benchmark::DoNotOptimize(ExportedMap::FromXML(text));
}
BENCHMARK(MapOfTenThousandObjectsIsRead)->Unit(benchmark::kMillisecond);
