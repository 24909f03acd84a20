#pragma once

#include <string>
#include <vector>

#include "settings/schema/RangeProperty.h"
#include "settings/schema/WorldType.h"

enum class GearQuality;
enum class GearType;

/// The damage of a level's obstacles. If it is -1, the obstacle's template decides.
struct LevelDefaultMeta {
    int trapDamage = 0, sawDamage = 0, staticSpikeDamage = 0, dynamicSpikeDamage = 0;
    FIELDS(LevelDefaultMeta, trapDamage, sawDamage, staticSpikeDamage, dynamicSpikeDamage)
};

struct LevelSectionEnemyProgression {
    float hpMultiplicator = 0, damageMultiplicator = 0;
    FIELDS(LevelSectionEnemyProgression, hpMultiplicator, damageMultiplicator)
};

enum class LevelSectionDropType { Ability, Gear, Receipt };
NAMES(LevelSectionDropType, Ability, Gear, Receipt)
enum class LevelSectionDropTime { OnEnemyDie, OnLastEnemy };
NAMES(LevelSectionDropTime, OnEnemyDie, OnLastEnemy)

/// A possible drop from the enemies of a section.
struct LevelSectionDrop {
    float chance = 0;
    LevelSectionDropType type = LevelSectionDropType::Ability;
    LevelSectionDropTime dropTime = LevelSectionDropTime::OnEnemyDie;
    std::string toEnemy;  ///< the enemy that drops it; if empty, any enemy
    std::string name;     ///< the id of an ability, or the name of gear or a receipt, as in "EpicRing"
    RangeProperty count;

    struct Gear {
        GearType type;
        GearQuality quality;
    };
    Gear ParseGear() const;
    GearType ParseReceipt() const;

    FIELDS(LevelSectionDrop, chance, type, dropTime, toEnemy, name, count)
};

struct LevelSection {
    LevelSectionEnemyProgression enemyProgression;
    int sectionOneTimeKeysReward = 0;
    int enemyLevel = 0;
    std::vector<LevelSectionDrop> drops;
    FIELDS(LevelSection, enemyProgression, sectionOneTimeKeysReward, enemyLevel, drops)
};

/// One level of the campaign, the hard mode or the hero run: a world and its sections.
struct Level {
    int maxWorld = 0;
    std::string name;    ///< the level's name, which is also that of its battle scene
    std::string schema;  ///< only its length matters: one letter less than the level has sections
    float coins = 0, keys = 0;
    std::vector<LevelSection> sections;
    WorldType world = WorldType::Forest;
    LevelDefaultMeta defaultMeta;
    std::vector<std::string> additionFromFromLootBox;
    FIELDS(Level, maxWorld, name, schema, coins, keys, sections, world, defaultMeta, additionFromFromLootBox)
};
