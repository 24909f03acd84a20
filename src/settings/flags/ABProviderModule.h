#pragma once

#include <map>
#include <memory>
#include <string>
#include <variant>

#include "core/Constants.h"
#include "core/loading/InitializationService.h"
#include "engine/data/OrderedMap.h"
#include "engine/data/Type.h"

class IRemoteFlags;

/// The A/B test that the player takes part in, and the player's group.
struct ABGroupData {
    std::string ExperimentName, ExperimentCase;
    FIELDS(ABGroupData, ExperimentName, ExperimentCase)
};

/// Flags that can differ from player to player: switches, numbers and texts. A flag's value comes from the debug panel,
/// else from the remote configuration, else it is the built-in one. The stage "read_ab" fetches the remote
/// configuration.
class ABProviderModule : public InitializationService {
public:
    using FlagValue = std::variant<bool, int, float, std::string>;

    static constexpr const char* adX2key = "advertisement_x2";
    static constexpr const char* leaderboardKey = "leaderboard_coins";
    static constexpr const char* specialOffersCooldownKey = "special_offers_cooldown";
    static constexpr const char* leaderboardLootCooldownKey = "leaderboard_loot_cooldown";
    static constexpr const char* tutorialEnabled = "tutorialEnabled";
    static constexpr const char* coinsFXEnabled = "coinsFXEnabled";
    static constexpr const char* preboostersEnabled = "preboosters_enabled";
    static constexpr const char* maxGearQuality = "max_gear_quality";
    static constexpr const char* overrideBalanceData = "override_balance_data";
    static constexpr const char* closeCinemaForNotPaying = "closeCinemaForNotPaying";
    static constexpr const char* balanceDataRaw = "balanceDataRaw";
    static constexpr const char* achievementsEnabled = "achievements_enabled";
    static constexpr const char* battleStateSaveEnabled = "battleStateSaveEnabled";
    static constexpr const char* stageRewardsEnabled = "stageRewardsEnabled";
    static constexpr const char* androidInternalReviewEnabled = "androidInternalReviewEnabled";
    static constexpr const char* miniGamesEnabledStatus = "miniGamesEnabledStatus";

    /// These functions throw if the flag is unknown, or if the debug panel has set it to a value of another type. But
    /// once the remote configuration was fetched, an unknown switch is off and an unknown text is empty: content may
    /// name flags that only the remote configuration sets.
    static bool GetBoolValue(const std::string& key);
    static int GetIntValue(const std::string& key);
    static float GetFloatValue(const std::string& key);
    static std::string GetStringValue(const std::string& key);

    static bool GetX2AdvertisementEnabled() { return GetBoolValue(adX2key); }
    static bool GetLeaderboardEnabled() { return GetBoolValue(leaderboardKey); }
    // Asked only by the shop, which is therefore open from the start. Tutorials read their flag directly.
    static bool GetTutorialEnabled() { return false; }
    static bool GetCoinsFXEnabled() { return GetBoolValue(coinsFXEnabled); }
    static int GetSpecialOffersCooldown() { return GetIntValue(specialOffersCooldownKey); }
    static int GetLeaderboardLootCooldown() { return GetIntValue(leaderboardLootCooldownKey); }
    static std::string GetOverrideBalanceData() { return GetStringValue(overrideBalanceData); }
    static bool GetCloseCinemaForNotPaying() { return GetBoolValue(closeCinemaForNotPaying); }
    static int GetMaxGearQuality() { return GetIntValue(maxGearQuality); }
    static bool GetPreBoostersEnabled() { return GetBoolValue(preboostersEnabled); }
    static std::string GetBalanceData() { return GetStringValue(balanceDataRaw); }
    static bool GetAchievementsEnabled() { return GetBoolValue(achievementsEnabled); }
    static bool GetBattleStateSaveEnabled() { return GetBoolValue(battleStateSaveEnabled); }
    static bool GetStageRewardsEnabled() { return GetBoolValue(stageRewardsEnabled); }
    static bool GetAndroidInternalReviewEnabled() { return GetBoolValue(androidInternalReviewEnabled); }
    static int GetMiniGamesEnabledStatus() { return GetIntValue(miniGamesEnabledStatus); }

    static const OrderedMap<std::string, FlagValue> defaultRemoteConfig;
    static ABGroupData& AbGroupData();
    static std::map<std::string, FlagValue>& ConfigOverride();

    /// Uses the remote configuration that the option `--flags` gives.
    ABProviderModule();
    explicit ABProviderModule(std::shared_ptr<IRemoteFlags> remote) : remote(std::move(remote)) {}
    std::string Title() const override { return "Services.ABProviderModule"; }
    std::string StageName() const override { return Constants::Statistic::LoadingStages::read_ab; }
    Routine Init(InitializationSharedData&, Process) override;

private:
    std::shared_ptr<IRemoteFlags> remote;
};
