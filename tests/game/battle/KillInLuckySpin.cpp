/*
 * Checks that the prize of a spin is saved as a whole. A game spins and counts until it is killed,
 * then the numbers in its save are compared with each other and with the last count told. Each
 * prize holds one key, so the keys say how many spins the save contains, and coins, gems and ads
 * must follow from that. A spin is told only after its roll was played, hence the save may be
 * ahead of the count but must not be behind it.
 */
#include "game/battle/KillInLuckySpin.h"

#include <fmt/format.h>

#include <random>

#include "app/Game.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/time/Standstill.h"
#include "engine/script/Script.h"
#include "meta/ads/AdvModule.h"
#include "meta/luckyspin/LuckySpinModule.h"
#include "online/kits/IAdService.h"
#include "settings/balance/BalanceData.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"
#include "support/KilledGame.h"
#include "support/PlayersDevice.h"

/// Spins the two wheels alternately, for ever. The free wheel gives 7 coins and a key. The golden one gives 3 gems and
/// a key, for an ad that ends at once. `tell` is called each time a wheel begins to turn.
static void SpinForEver(const PlayersDevice& device, const ReportSaved& tell) {
    Log::SetListener([](LogLevel, std::string_view) {});
    Game game(device.Options());
    Script("expect scene Main within 5\nopen world_1\nwait 0.2", "the start").Run(game.engine);
    auto& services = GameServices::Instance();
    auto& balance = services.balanceData->economyBalanceData;
    auto& wheels = balance.luckySpinBalanceData.luckySpinSequences.at(0);
    // Each position gets the same prize, so it doesn't matter where the wheel stops.
    for (auto& position : wheels.elements) position.rewardsPool = {{.softCount = 7, .keysCount = 1}};
    for (auto& position : wheels.advElements) position.rewardsPool = {{.hardCount = 3, .keysCount = 1}};
    auto& ad = balance.adPlaces[AdvPlacement::luckySpin];
    for (int i = 0; i < 2000; ++i) ad.settings[i] = {};
    ad.canShowChance = 0;  // it is always offered
    DummyAdService instantAds;
    // This module works on the game's own economy data, so the ads it counts belong to the same
    // save. `instantAds` is declared first and so outlives it.
    AdvModule ads(*Runtime::PlayerState().economyData, balance, *services.statModule, *services.conditionChecker,
                  instantAds, *services.applicationLifecycle);
    auto spin = [&luck = *services.luckySpinModule](bool isAd) { luck.PlayRoll(luck.GetRewards(isAd), isAd); };
    Standstill standstill;
    for (int done = 0;;) {
        spin(false);
        tell(++done);
        game.engine.Frame(1 / 60.f);
        ads.Show("luckySpin", [&](bool) { spin(true); });
        tell(++done);
        game.engine.Frame(1 / 60.f);
    }
}

static std::string WhatTheSpinsLack(PlayerState saved, int told) {
    // A save without spins would pass the check below, as 0 keys call for 0 of everything.
    if (told == 0) return "nothing was spun";
    int coins = saved.resources->coins, gems = saved.resources->gems, spins = saved.resources->keys;
    int ads = saved.economyData->adPlacesData[AdvPlacement::luckySpin].showCounter;
    // The free wheel has the odd spins: 5 keys call for 3 free spins with 21 coins, and for 2 ads
    // with 6 gems.
    if (spins >= told && coins == 7 * ((spins + 1) / 2) && ads == spins / 2 && gems == 3 * ads) return {};
    return fmt::format("{} were told; {} keys, {} coins, {} gems, {} ads", told, spins, coins, gems, ads);
}

std::string KillInLuckySpin(int times) {
    std::mt19937 random(std::random_device{}());
    for (int i = 1; i <= times; ++i) {
        PlayersDevice device;
        device.Write("preferences/PlayerState",
                     R"({"onboardingData": {"isOnboardingPassed": true}, "statisticData": {"sessionId": 3},
                         "resources": {"coins": 0, "gems": 0}})");
        int told =
            RunAndKill([&](auto& tell) { SpinForEver(device, tell); }, 1 + int(random() % 4), int(random() % 30'000));
        Engine engine({.data = device.path});
        if (auto lack = WhatTheSpinsLack(LoadPlayerState(), told); !lack.empty())
            return fmt::format("kill {}: {}", i, lack);
    }
    return {};
}
