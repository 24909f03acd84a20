#include <benchmark/benchmark.h>

#include "app/Game.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/world/Scenes.h"
#include "measure/QuietLog.h"
#include "online/analytics/StatModule.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "state/FarPlayer.h"
#include "state/gear/EquipData.h"
#include "support/PlayersDevice.h"

/// Reports one event to both analytics services, with all the data that is sent about a player far in the game. Goal:
/// at most 0.5 ms.
static void ReportEvent(benchmark::State& bench) {
    QuietLog quiet;
    PlayersDevice device;
    Game game(device.Options());
    while (Engine::Scenes().Active()->Name() != "Main") game.engine.Frame(1 / 60.f);
    auto& state = Runtime::PlayerState();
    state.equipmentData = FarPlayer().equipmentData;
    for (auto& item : state.equipmentData->list) {
        item.name = Runtime::ConstantGameSettings().gameObjects->prefGear.at(0)->Name();
        if (!item.owner.empty()) item.owner = state.character;
    }
    Runtime::EquipData().Reload();
    for (auto _ : bench) GameServices::Instance().statModule->ReportLevelStart(12, 3, "key", 10, false);
    bench.counters["gear"] = double(Runtime::EquipData().Gear().size());
}
BENCHMARK(ReportEvent)->Unit(benchmark::kMillisecond);
