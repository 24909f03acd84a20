#include <benchmark/benchmark.h>

#include "app/Game.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/CurrentMap.h"
#include "core/GameServices.h"
#include "engine/script/Script.h"
#include "engine/world/Scenes.h"
#include "game/battle/KillInBattle.h"
#include "game/battle/KillInLuckySpin.h"
#include "measure/Census.h"
#include "measure/FrameTimes.h"
#include "measure/Kills.h"
#include "measure/Memory.h"
#include "meta/luckyspin/LuckySpinModule.h"
#include "meta/luckyspin/LuckySpinWorldModel.h"
#include "settings/balance/BalanceData.h"
#include "support/PlayersDevice.h"

namespace {

/// A player in the first section of the forest, where all enemies are dead.
struct LuckyPlayer {
    PlayersDevice device;
    Game game{device.Options()};

    LuckyPlayer() {
        Play("expect scene Main within 5\nopen world_1\nwait 1");
        for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) enemy->Die();
        for (int i = 0; i < 180; ++i) Frame();
    }
    void DropClover() {
        GameServices::LuckySpin().LuckySpinDrop(CurrentMap().EndOfSection());
        Play("wait 0.7");
    }
    static void Touch() { Engine::Scenes().FindFirst<LuckySpinWorldModel>()->OnPlayerTriggered(); }
    void Play(const char* script) { Script(script, "bench").Run(game.engine); }
    double Frame() { return DrawnFrame(game.engine); }
};

}  // namespace

/// Goals: at most 16 ms from the hero's touch to the first frame of the lucky spin; at most 12 ms in 99 of 100 frames
/// while it spins.
static void LuckySpinFrames(benchmark::State& state) {
    LuckyPlayer player;
    std::vector<double> frames;
    for (auto _ : state) {
        player.DropClover();
        state.counters["battle_ms"] = player.Frame();
        state.counters["touch_ms"] = MillisecondsOf([&] { player.Touch(), player.Frame(); });
        state.counters["next_ms"] = player.Frame();
        for (int i = 0; i < 90; ++i) player.Frame();
        player.Play("tap Spin");
        for (int i = 0; i < 280; ++i) frames.push_back(player.Frame());
    }
    ReportFrames(state, frames);
}
BENCHMARK(LuckySpinFrames)->Iterations(1)->Unit(benchmark::kSecond);

/// Goal: no more is in memory after 100 spins than after 10.
static void HundredLuckySpins(benchmark::State& state) {
    Memory::Tracing tracing;
    LuckyPlayer player;
    auto& wheels = GameServices::Instance().balanceData->economyBalanceData.luckySpinBalanceData;
    for (auto& position : wheels.luckySpinSequences.at(0).elements)
        // Excludes prizes that add abilities to the hero: they rightly need more memory with each spin.
        if (position.rewardsPool.size() > 1) position.weight = 0;
    Census::Compare(state, 10, 90, [&](int spins) {
        for (int i = 0; i < spins; ++i) {
            player.DropClover();
            player.Touch();
            player.Play("wait 0.4\ntap Spin\nwait 5.8\ntap LuckySpinPopup/Close\nwait 1");
        }
        player.Play("wait 3");
    });
}
BENCHMARK(HundredLuckySpins)->Iterations(1)->Unit(benchmark::kSecond);

static void KilledInALuckySpin(benchmark::State& state) {
    Kills::Run(state, Kills::inALuckySpin, KillInLuckySpin);
}
BENCHMARK(KilledInALuckySpin)->Iterations(1)->Unit(benchmark::kSecond);

static void KilledInABattle(benchmark::State& state) {
    Kills::Run(state, Kills::inABattle, KillInBattle);
}
BENCHMARK(KilledInABattle)->Iterations(1)->Unit(benchmark::kSecond);
