/*
 * Kills a game while it claims rewards and checks that the save holds each claim whole or not at
 * all. KillWhileGranting starts every round on a new device, runs GrantDayAfterDay until the kill,
 * and reads the save through a new engine on the same path. MakeRewardsCountable first gives each
 * kind of reward a fixed amount, and PassADay makes them due again. WhatIsAmiss takes the number
 * of claims of each kind from its own record and checks that coins, gear and keys add up to them.
 */
#include "meta/rewards/KillWhileGranting.h"

#include <fmt/format.h>

#include <random>

#include "app/Game.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/time/TimeUtils.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/script/Script.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "meta/rewards/goals/AchievementsModule.h"
#include "meta/rewards/goals/StageRewardsModule.h"
#include "meta/rewards/timed/DailyRewardsModule.h"
#include "meta/rewards/timed/IdleRewardsModule.h"
#include "settings/balance/BalanceData.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"
#include "support/KilledGame.h"
#include "support/PlayersDevice.h"

// Each kind of reward gives a different number of coins, and changes another record of the save. So the sums show
// whether a reward was saved only partly. Most kinds also give a piece of gear, because new gear causes a save.
constexpr int chestCoins = 7, dayCoins = 100, featCoins = 20, stageCoins = 50, idleCoins = 1000, premiumCoins = 500;
constexpr int stockAtFirst = 100'000, premiumPrice = 40, rounds = 100;
constexpr std::int64_t firstDay = 1'800'000'000'000, oneDay = 24 * 3'600'000;

static RewardElementBalanceData CoinsAndARing(int coins) {
    return {.softCount = coins, .gears = {{{"IronRing"}}}};
}

static void MakeRewardsCountable(GameServices& all) {
    auto& economy = all.balanceData->economyBalanceData;
    economy.dailyReward.progressions[0].elements.assign(rounds, CoinsAndARing(dayCoins));
    // The module already exists when the balance changes, so it has to reload afterwards. The same
    // holds for the two modules below.
    all.dailyRewardsModule->Reload();

    economy.achievementsBalanceData.achievementsSequences[0].achievements.assign(rounds,
                                                                                 {.reward = CoinsAndARing(featCoins)});
    all.achievementsModule->Reload();

    auto& stages = economy.stageRewardsBalanceData.rewardsSequence;
    stages.clear();
    for (int stage = 1; stage <= rounds; ++stage) stages.push_back({1, stage, {CoinsAndARing(stageCoins)}});
    all.stageRewardsModule->Reload();

    auto& data = Runtime::GameSettings().data;
    // Idle time pays 100 coins an hour without reduction, for at most 1000 / 100 = 10 hours, so a
    // day away gives exactly 1000. The premium pays for 500 / 100 = 5 hours.
    data.idleRewards.IdleRewardRanges = {{.world = 1, .coinsRate = 100}};
    data.idleDownCoefficient = 1;
    data.idleMaxInterval = idleCoins / 100;
    data.idleRewardPremiumTime = premiumCoins / 100;
    data.idleRewardPremiumPrice = premiumPrice;
}

static void PassADay(Game& game) {
    Engine::Time().SetWallClock(Engine::Time().WallClock() + oneDay);
    // The trusted time is set to the moved clock, so that both agree on the new day.
    TimeUtils::SetTrustedUTCNow(TimeUtils::GetTimeFromStamp(double(TimeUtils::Now())));
    for (int i = 0; i < 2; ++i) game.engine.Frame(1 / 60.f);  // the daily reward ignores taps during one frame
    GameServices::DailyRewards().Dispose();
}

/// Claims all rewards of one day after the other. `tell` is called each time when a reward could be shown.
static void GrantDayAfterDay(const PlayersDevice& device, const ReportSaved& tell) {
    Log::SetListener([](LogLevel, std::string_view) {});
    Game game(device.Options());
    Script("expect scene Main within 5", "the start").Run(game.engine);
    auto& all = GameServices::Instance();
    MakeRewardsCountable(all);
    Runtime::ResourceSettings().keys->SetValue(stockAtFirst);
    Runtime::ResourceSettings().gems->SetValue(stockAtFirst);
    // Opens all 100 stages, so that one of them can be claimed each day.
    Runtime::PlayerState().miscData.maxSection = rounds;
    // WhatIsAmiss counts idle claims as whole days since firstDay, so the stamp must start there.
    Runtime::PlayerState().miscData.idleRewardClaimStamp = firstDay;

    LootBoxSettings row{
        .root = "chests", .priceKeys = 1, .coins = {chestCoins, chestCoins}, .gearRanges = {{}}, .gearAmount = 2};
    const std::function<void()> ways[] = {
        [&] {
            LootBoxOpener::Instance().Open({"silver", {}, row}, {}, ChestOrigin::main_menu);
        },
        [&] { all.dailyRewardsModule->CollectRewardIntent({}); },
        [&] { all.achievementsModule->AchievementsSequenceModels[0]->Claim(); },
        [&] { all.stageRewardsModule->CurrentFocusedStageReward()->ClaimIntent(); },
        [&] { all.idleRewardsModule->ClaimIntent(); },
        [&] { all.idleRewardsModule->PurchaseIdlePremiumIntent({}); }};
    // Ends after 99 days, before a list of 100 rewards runs out. The stock is enough: 99 keys and
    // 99 * 40 = 3960 gems.
    for (int round = 1, shown = 0; round < rounds; ++round) {
        GameSceneManager::ClosePopupByName("ResourceReward");
        PassADay(game);
        for (auto& grant : ways) {
            grant();
            tell(++shown);
        }
    }
}

static std::string WhatIsAmiss(PlayerState saved, int shown) {
    int chests = saved.economyData->GetLootBoxCountByRootName("chests");
    int days = saved.economyData->dailyRewardData.currentProgressionStep, feats = 0;
    for (auto& [id, chain] : saved.achievementsData->achievementsData) feats += chain.currentStage;
    int stages = saved.stageRewardsData->lastClaimedStage.stage;
    int nights = int((saved.miscData.idleRewardClaimStamp - firstDay) / oneDay);
    int premiums = (stockAtFirst - saved.resources->gems) / premiumPrice;
    int coins = saved.resources->coins, keys = saved.resources->keys, gear = int(saved.equipmentData->list.size());

    // One full day adds 7 + 100 + 20 + 50 + 1000 + 500 = 1677 coins and 2 + 1 + 1 + 1 = 5 pieces
    // of gear, and takes one key and 40 gems. A claim saved without its coins, or coins without
    // their claim, breaks the sum.
    bool isWhole = coins == chests * chestCoins + days * dayCoins + feats * featCoins + stages * stageCoins +
                                nights * idleCoins + premiums * premiumCoins &&
                   gear == 2 * chests + days + feats + stages && keys == stockAtFirst - chests &&
                   saved.statisticData->keyChestOpenedCount == chests;
    // More claims than were told are fine, because the kill can come after a save and before its
    // `tell`. Fewer mean that a reward already shown was lost.
    if (isWhole && shown > 0 && chests + days + feats + stages + nights + premiums >= shown) return {};
    return fmt::format(
        "{} were shown; {} chests, {} days, {} achievements, {} stages, {} nights, {} premiums, "
        "{} coins, {} keys and {} pieces of gear are there",
        shown, chests, days, feats, stages, nights, premiums, coins, keys, gear);
}

std::string KillWhileGranting(int times) {
    std::mt19937 random(std::random_device{}());
    for (int i = 1; i <= times; ++i) {
        PlayersDevice device;
        int shown = RunAndKill([&](auto& tell) { GrantDayAfterDay(device, tell); }, 6 + int(random() % 6),
                               int(random() % 30'000));
        Engine engine({.data = device.path});
        if (auto amiss = WhatIsAmiss(LoadPlayerState(), shown); !amiss.empty())
            return fmt::format("kill {}: {}", i, amiss);
    }
    return {};
}
