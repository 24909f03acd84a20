#include "meta/rewards/KillWhileGranting.h"

#include <fmt/format.h>

#include <random>

#include "app/Game.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "core/Runtime.h"
#include "engine/base/Log.h"
#include "engine/script/Script.h"
#include "meta/rewards/GiveRewardHelper.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "state/currencies/CommonRewardModel.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"
#include "support/KilledGame.h"
#include "support/PlayersDevice.h"

constexpr int keysAtFirst = 100'000;

/// A chest costs a key and holds 7 coins and two pieces of gear; a claim holds 100 coins and one, and is ticked off
/// last. Each is told when it has been on the screen.
static void GrantForEver(const PlayersDevice& device, const TellSafe& tell) {
    Log::SetListener([](LogLevel, std::string_view) {});
    Game game(device.Options());
    Script("expect scene Main within 5", "the start").Run(game.engine);
    Runtime::ResourceSettings().keys->SetValue(keysAtFirst);
    LootBox chest{
        "silver", {}, {.root = "chests", .priceKeys = 1, .coins = {7, 7}, .gearRanges = {{}}, .gearAmount = 2}};
    for (int shown = 1;; ++shown) {
        if (shown % 2) {
            LootBoxOpener::Instance().Open(chest, {}, ChestOrigin::main_menu);
        } else {
            GrantStep step;
            CommonRewardModel bundle(RewardElementBalanceData{.softCount = 100, .gears = {{{"IronRing"}}}});
            GameServices::Instance().giveRewardHelper->GiveReward(bundle, CurrencyEarnedSources::daily_reward);
            Runtime::PlayerState().economyData->IncrementLootBoxCountByRootName("claims");
        }
        tell(shown);
        GameSceneManager::ClosePopupByName("ResourceReward");
    }
}

static std::string WhatIsAmiss(PlayerState saved, int shown) {
    int chests = saved.economyData->GetLootBoxCountByRootName("chests");
    int claims = saved.economyData->GetLootBoxCountByRootName("claims");
    int coins = saved.resources->coins, keys = saved.resources->keys, gear = int(saved.equipmentData->list.size());
    bool isWhole = coins == 7 * chests + 100 * claims && gear == 2 * chests + claims && keys == keysAtFirst - chests &&
                   saved.statisticData->keyChestOpenedCount == chests;
    if (isWhole && shown > 0 && chests + claims >= shown) return {};
    return fmt::format("{} were shown; {} chests, {} claims, {} coins, {} keys and {} pieces of gear are there", shown,
                       chests, claims, coins, keys, gear);
}

std::string KillWhileGranting(int times) {
    std::mt19937 random(std::random_device{}());
    for (int i = 1; i <= times; ++i) {
        PlayersDevice device;
        int shown =
            RunAndKill([&](auto& tell) { GrantForEver(device, tell); }, 1 + int(random() % 4), int(random() % 30'000));
        Engine engine({.data = device.path});
        if (auto amiss = WhatIsAmiss(LoadPlayerState(), shown); !amiss.empty())
            return fmt::format("kill {}: {}", i, amiss);
    }
    return {};
}
