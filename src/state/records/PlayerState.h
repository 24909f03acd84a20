#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Type.h"
#include "engine/data/TypeInSource.h"
#include "settings/balance/AdvPlacement.h"
#include "settings/schema/MetaboostSettings.h"
#include "state/records/BattleRewardData.h"
#include "state/records/BattleStateData.h"
#include "state/records/CampaignData.h"
#include "state/records/EquipmentData.h"
#include "state/records/HeroRunData.h"
#include "state/records/RewardsData.h"
#include "state/records/ShopData.h"
#include "state/records/StatisticData.h"
#include "state/records/TutorialsData.h"

struct AdPlaceData {
    int showCounter = 0;
    std::int64_t lastShowTime = 0;

    SAVED_FIELDS(AdPlaceData, showCounter, lastShowTime)
};

struct EconomyData {
    bool isPayingUser = false;
    bool isFixedLootBoxEnabled = false;  ///< whether the first loot boxes of this player have fixed content
    bool isCinemaOpened = true;          ///< whether the player can get coins for watching ads
    std::int64_t lastSessionTime = 0;
    int lastSessionDay = 0;  ///< the local day whose ads are counted in `adPlacesData`, see TimeUtils::LocalDay
    OrderedMap<AdvPlacement, AdPlaceData> adPlacesData;
    DailyRewardsData dailyRewardData;
    OrderedMap<std::string, int> lootboxCollectedCountByRootName;

    void IncrementLootBoxCountByRootName(const std::string& rootName) { ++lootboxCollectedCountByRootName[rootName]; }
    int GetLootBoxCountByRootName(const std::string& rootName) { return lootboxCollectedCountByRootName[rootName]; }

    SAVED_FIELDS(EconomyData, isPayingUser, isFixedLootBoxEnabled, isCinemaOpened, lastSessionTime, adPlacesData,
                 dailyRewardData, lootboxCollectedCountByRootName, lastSessionDay)
};

struct RateUsData {
    int showCounter = 0;
    int lastRateUsOnLevel = 0;
    int successRowCounter = 0;
    bool rateDone = false;

    SAVED_FIELDS(RateUsData, showCounter, lastRateUsOnLevel, successRowCounter, rateDone)
};

struct MiscData {
    /// When this state was last synced; of two copies, the one with the later stamp is the newer.
    std::int64_t stateTimeStamp = 0;
    std::int64_t lastAddEnergyStamp = 0;
    std::int64_t idleRewardClaimStamp = 0;
    int maxSection = -1;  ///< the furthest section that the player has reached in the campaign
    bool firstReviveDone = false;
    /// The loot box that opens with keys; optional, since an empty text would be saved as null.
    std::optional<std::string> keysBox;
    std::vector<std::string> usedChars;  ///< the heroes that the player has looked at

    SAVED_FIELDS(MiscData, stateTimeStamp, lastAddEnergyStamp, idleRewardClaimStamp, maxSection, firstReviveDone,
                 keysBox, usedChars)
};

struct MetaboostDurationData {
    std::int64_t startWorkTime = 0;
    std::int64_t duration = 0;

    SAVED_FIELDS(MetaboostDurationData, startWorkTime, duration)
};

struct MetaboostsData {
    OrderedMap<MetaboostType, MetaboostDurationData> metaboostDurations;

    SAVED_FIELDS(MetaboostsData, metaboostDurations)
};

struct GameData {
    /// Sections that have given their keys, which each of them does only once.
    std::vector<SectionRewardInfo> sectionRewardInfo;
    MetaboostsData metaboostsData;
    BattleStateData battleStateData;
    std::optional<BattleRewardData> unclaimedReward;

    SAVED_FIELDS(GameData, sectionRewardInfo, metaboostsData, battleStateData, unclaimedReward)
};

struct OnboardingData {
    bool isOnboardingPassed = false;

    SAVED_FIELDS(OnboardingData, isOnboardingPassed)
};

struct SettingsData {
    bool isMusicOn = false;
    bool isSFXOn = false;
    bool isHapticOn = false;

    SAVED_FIELDS(SettingsData, isMusicOn, isSFXOn, isHapticOn)
};

struct HeroData {
    int level = 0;   ///< the hero's level, from 1
    int rating = 0;  ///< the hero's rank; 0 if the hero isn't unlocked
    std::string name;
    int parts = 0;

    SAVED_FIELDS(HeroData, level, rating, name, parts)
};

struct ResourcesData {
    int coins = 0;
    int energy = 0;
    int gems = 0;
    int keys = 0;
    OrderedMap<GearType, int> receipts;

    SAVED_FIELDS(ResourcesData, coins, energy, gems, keys, receipts)
};

struct BalanceData;
class GameSettings;

/// All that the player has reached and owns. Older saves lack the optional parts; the start of the game adds them (only
/// `achievementsData` is left out while the balance has no achievements). Modules may keep references into it: a newer
/// copy from another device is assigned into these records, which never move.
struct PlayerState {
    std::optional<EconomyData> economyData;
    std::optional<ShopData> shopData;
    std::optional<StatisticData> statisticData;
    RateUsData rateUsData;
    std::optional<AllTutorialsData> allTutorialsData;
    MiscData miscData;
    GameData gameData;
    HardMode hardMode;
    HeroRunData heroRunData;
    OnboardingData onboardingData;
    std::optional<AllEquipmentData> equipmentData;
    std::optional<AchievementsData> achievementsData;
    std::optional<StageRewardsData> stageRewardsData;
    std::optional<SettingsData> settingsData;  ///< isn't synced to the player's other devices
    std::optional<LevelData> level;
    OrderedMap<std::string, HeroData> heroes;  ///< the heroes by their name
    std::optional<ResourcesData> resources;
    /// When the game was first opened; in seconds, while all other times are in milliseconds.
    std::int64_t first_open_time = 0;
    std::string character;                           ///< the name of the selected hero
    std::optional<IdleRewardsData> idleRewardsData;  ///< isn't synced to the player's other devices

    /// Adds what a save of an older version lacks and converts what it has in another form. Repeating it changes
    /// nothing. Steps that need the balance are left out until it is given.
    void Migration(const BalanceData*, const GameSettings*);

    SAVED_FIELDS(PlayerState, economyData, shopData, statisticData, rateUsData, allTutorialsData, miscData, gameData,
                 hardMode, heroRunData, onboardingData, equipmentData, achievementsData, stageRewardsData, settingsData,
                 level, heroes, resources, first_open_time, character, idleRewardsData)
};

TYPE_IN_SOURCE(PlayerState)
