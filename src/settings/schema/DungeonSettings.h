/*
 * Describes a dungeon as plain data: its world, its enemies and bosses, and its prizes.
 * DungeonSettings holds the other two types in lists, both empty by default.
 */
#pragma once

#include <string>
#include <vector>

#include "settings/schema/Level.h"

struct DungeonSettingsSection {
    std::vector<std::string> enemies, bosses;
    int enemyCount = 0;
    int typeOfEnemyAllow = 0;
    FIELDS(DungeonSettingsSection, enemies, bosses, enemyCount, typeOfEnemyAllow)
};

struct DungeonPrize {
    int enemyCount = 0;
    std::string lootBoxName;
    FIELDS(DungeonPrize, enemyCount, lootBoxName)
};

struct DungeonSettings {
    std::string name;
    int minLevel = 0;
    WorldType worldType = WorldType::Forest;
    int bossNLevels = 0;
    std::vector<DungeonSettingsSection> buildSectionSettings;
    bool allowCollectKills = false;
    /* The same type that campaign levels use, so enemy progression, enemy level and drops take the
       same form here. */
    std::vector<LevelSection> sections;
    std::vector<DungeonPrize> prizes;
    FIELDS(DungeonSettings, name, minLevel, worldType, bossNLevels, buildSectionSettings, allowCollectKills, sections,
           prizes)
};
