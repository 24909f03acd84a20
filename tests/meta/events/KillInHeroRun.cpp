/*
 * Kills a running hero run event and checks that the save it leaves holds whole actions only.
 * KillInHeroRun gives each round a new device, lets RunForEver act on it until the kill, and then
 * opens the same path with a new engine to read the save. WhatTheRunLacks works out from coins,
 * rings, gems and re-rolls which actions were saved, and compares them with the number told. The
 * constants tie both sides together: the prices set in the game are those that the check divides
 * by.
 */
#include "meta/events/KillInHeroRun.h"

#include <fmt/format.h>

#include <random>

#include "app/Game.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/script/Script.h"
#include "meta/events/GameEventsModule.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"
#include "support/KilledGame.h"
#include "support/PlayersDevice.h"

// The two prices can be told apart in one sum as long as there are fewer than 1000 re-rolls: after
// 5 rounds 5005 gems are spent, which gives 5 revives and a rest of 5.
constexpr int runnersGems = 1'000'000, runnersRewards = 2000, reRollPrice = 1, revivePrice = 1000;

/// For ever, does three things in turn: claims a reward of 7 coins and a ring, pays for another hero, and
/// revives a hero whose death hasn't been saved yet. So the number of gems shows how many revives were paid.
/// `tell` is called after each of them.
static void RunForEver(const PlayersDevice& device, const ReportSaved& tell) {
    Log::SetListener([](LogLevel, std::string_view) {});
    auto options = device.Options();
    options.engine.wallClock = 1'800'160'000'000;  // it is Sunday in every time zone
    Game game(options);
    Script("expect scene Main within 5", "the start").Run(game.engine);
    auto& balance = Runtime::GameSettings().data;
    auto& prices = balance.heroRunSettings;
    prices.HeroRunHeroRerollPrice1 = prices.HeroRunHeroRerollPrice2 = prices.HeroRunHeroRerollPrice3 =
        prices.HeroRunHeroRerollPrice4 = prices.HeroRunHeroRerollPrice5 = reRollPrice;
    prices.HeroRunHeroReviveHourCost = revivePrice / prices.HeroRunHeroReviveTime;
    prices.HeroRunHeroReviveCoefficent = 1;
    balance.heroRunRewardsSettings.Rewards.assign(runnersRewards, {1, 0, {.softCount = 7, .gears = {{{"IronRing"}}}}});
    auto& run = GameServices::HeroRun();
    run.RewardsModule->CreateModels();
    Runtime::ResourceSettings().gems->SetValue(runnersGems);
    for (int done = 0;;) {
        run.RewardsModule->ClaimNextIntent();
        tell(++done);
        run.heroModels()[0]->PurchaseReRollIntent();
        tell(++done);
        run.heroModels()[1]->SetDead();
        run.heroModels()[1]->PurchaseReviveIntent();
        tell(++done);
    }
}

static std::string WhatTheRunLacks(PlayerState saved, int told) {
    auto& heroes = saved.heroRunData.heroRunHeroDatas;
    if (told == 0 || heroes.size() != 3) return "nothing was done";
    int claims = int(saved.heroRunData.claimedRewards.size()), rolls = heroes[0].reRollCount;
    int coins = saved.resources->coins, rings = int(saved.equipmentData->list.size());
    int spent = runnersGems - saved.resources->gems, revives = spent / revivePrice, actions = claims + rolls + revives;
    // The actions run in a fixed cycle of claim, re-roll and revive, so their total decides each
    // share. With 4 actions there must be (4 + 2) / 3 = 2 claims and 4 / 3 = 1 revive.
    bool isWhole = coins == 7 * claims && rings == claims && spent % revivePrice == rolls * reRollPrice &&
                   heroes[1].isAlive && claims == (actions + 2) / 3 && revives == actions / 3;
    // The save may be ahead of `told`, because the kill can fall between an action's save and its
    // `tell`. It may not be behind.
    if (isWhole && actions >= told) return {};
    return fmt::format("{} were told; {} claims, {} coins, {} rings, {} re-rolls, {} gems spent, alive: {}", told,
                       claims, coins, rings, rolls, spent, heroes[1].isAlive);
}

std::string KillInHeroRun(int times) {
    std::mt19937 random(std::random_device{}());
    for (int i = 1; i <= times; ++i) {
        PlayersDevice device;
        int told =
            RunAndKill([&](auto& tell) { RunForEver(device, tell); }, 1 + int(random() % 6), int(random() % 30'000));
        Engine engine({.data = device.path});
        if (auto lack = WhatTheRunLacks(LoadPlayerState(), told); !lack.empty())
            return fmt::format("kill {}: {}", i, lack);
    }
    return {};
}
