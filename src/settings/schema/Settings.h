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

/// One parameter of an ability, replaced by the balance.
struct AbilityRewrite {
    std::string abilityName, parameterName, parameterValueString;
    float parameterValueFloat = 0;
    FIELDS(AbilityRewrite, abilityName, parameterName, parameterValueString, parameterValueFloat)
};

/// All numbers that tune the game.
struct Settings {
    float globalMovementSpeedMultiplicator = 0, globalAbilitySpeedMultiplicator = 0;
    int energyInitial = 0;
    int energyMax = 0;                   ///< up to here energy restores by itself
    std::int64_t energyRestoreTime = 0;  ///< milliseconds from one step to the next
    int energyRestoreCount = 0, energyCampaignPlayPrice = 0, energyCampaignVictoryReward = 0;
    int revivePrice = 0, gemsInitial = 0, keysInitial = 0;
    float idleDownCoefficient = 0;
    float idleMinInterval = 0, idleMaxInterval = 0;  ///< hours
    float idleRewardPremiumTime = 0;                 ///< hours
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
    std::string balanceDataRaw;  ///< the economy balance, when it travels with these settings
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

    /// The form of "settings.json": enumerations as numbers, and what a text lacks is empty.
    static Settings FromJson(std::string_view text, std::string_view document);
    std::string ToJson() const;
};

TYPE_IN_SOURCE(Settings)
