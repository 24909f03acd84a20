#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/TypeInSource.h"
#include "settings/schema/Character.h"
#include "settings/schema/DungeonSettings.h"
#include "settings/schema/EnemyData.h"
#include "settings/schema/Equipment.h"
#include "settings/schema/HeroRunSettings.h"
#include "settings/schema/IdleRewardSettings.h"
#include "settings/schema/Level.h"
#include "settings/schema/LootBoxSettings.h"
#include "settings/schema/MetaboostSettings.h"

/// Replaces one parameter of an ability.
struct AbilityRewrite {
    std::string abilityName, parameterName, parameterValueString;
    float parameterValueFloat = 0;
    FIELDS(AbilityRewrite, abilityName, parameterName, parameterValueString, parameterValueFloat)
};

/// The game's balance settings.
struct Settings {
    float globalMovementSpeedMultiplicator = 0, globalAbilitySpeedMultiplicator = 0;
    int energyInitial = 0;
    int energyMax = 0;                   ///< energy is restored up to this amount
    std::int64_t energyRestoreTime = 0;  ///< milliseconds in which `energyRestoreCount` energy is restored
    int energyRestoreCount = 0, energyCampaignPlayPrice = 0, energyCampaignVictoryReward = 0;
    int revivePrice = 0, gemsInitial = 0, keysInitial = 0;
    float idleDownCoefficient = 0;
    /// Hours of absence until there is a reward, and the most hours that count.
    float idleMinInterval = 0, idleMaxInterval = 0;
    float idleRewardPremiumTime = 0;  ///< hours of idle rewards that the player can buy at once
    int idleRewardPremiumPrice = 0;
    std::string startCharacter, version;
    std::vector<Level> levels, levelsHeroRun, hardLevels;
    std::vector<Character> characters;
    std::vector<EnemyData> enemies;
    std::vector<LootBoxSettings> lootBoxes;
    std::vector<FixedLootBoxSettings> fixedLootBoxes;
    std::vector<MetaboostSettings> metaboosts;
    std::vector<CharacterQualityWeight> characterQualityWeights;
    std::vector<DungeonSettings> dungeons;
    std::vector<Equipment> equipments;
    std::vector<EquipmentCost> equipmentCost;
    std::vector<GearWeight> gearWeights;
    std::string balanceDataRaw;  ///< the economy balance; empty if it isn't part of these settings
    std::vector<EquipmentLevelCap> equipmentLevelCap;
    IdleRewardSettings idleRewards;
    HeroRunSettings heroRunSettings;
    HeroRunRewardsSettings heroRunRewardsSettings;
    std::vector<AbilityRewrite> abilityRewrite;
    FIELDS(Settings, globalMovementSpeedMultiplicator, globalAbilitySpeedMultiplicator, energyInitial, energyMax,
           energyRestoreTime, energyRestoreCount, energyCampaignPlayPrice, energyCampaignVictoryReward, revivePrice,
           gemsInitial, keysInitial, idleDownCoefficient, idleMinInterval, idleMaxInterval, idleRewardPremiumTime,
           idleRewardPremiumPrice, startCharacter, version, levels, levelsHeroRun, hardLevels, characters, enemies,
           lootBoxes, fixedLootBoxes, metaboosts, characterQualityWeights, dungeons, equipments, equipmentCost,
           gearWeights, balanceDataRaw, equipmentLevelCap, idleRewards, heroRunSettings, heroRunRewardsSettings,
           abilityRewrite)

    /// Reads "settings.json": enumerations are numbers, and missing fields are empty.
    static Settings FromJson(std::string_view text, std::string_view document);
    std::string ToJson() const;
};

TYPE_IN_SOURCE(Settings)
