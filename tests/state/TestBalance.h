/*
 * Builds balance data in code, so that expected values can be traced to a few formulas. The
 * settings hold heroes, loot boxes and gear, while data holds ads, achievements and tutorials;
 * PlayerState::Migration takes both.
 */
#pragma once

#include "settings/balance/BalanceData.h"
#include "settings/schema/GameSettings.h"

/// A small balance with three heroes, who have twelve levels each. Every rank unlocks three levels.
struct TestBalance {
    std::shared_ptr<GameSettings> settings = std::make_shared<GameSettings>();
    BalanceData data;

    TestBalance() {
        auto& numbers = settings->data;
        numbers.startCharacter = "archer";
        numbers.energyInitial = 30;
        numbers.gemsInitial = 5;
        for (auto* name : {"archer", "mage", "knight"}) numbers.characters.push_back(Hero(name));
        numbers.levels.resize(9);
        numbers.lootBoxes = {{.name = "KeysBox", .root = "Keys", .maxLevel = 99, .priceKeys = 10}};
        numbers.equipmentLevelCap = {{GearQuality::Common, 3}, {GearQuality::Rare, 9}};
        numbers.equipmentCost = {{1, 10, 2}, {2, 20, 3}, {}};
        numbers.equipments = {{"Ring0", {{"Damage", 0.1f, "10", "20", "30", "1,000.5"}}}};
        // The subscript alone adds an entry with default values, which is enough for the key to
        // exist.
        data.economyBalanceData.adPlaces[AdvPlacement::revive];
        data.economyBalanceData.achievementsBalanceData.achievementsSequences = {{.id = "kills"}};
        data.allTutorialsBalanceData.tutorialsBalanceData["first"];
    }

    static Character Hero(const char* name) {
        Character hero{.name = name};
        // ratingNeeded uses integer division: levels 1 to 3 need rank 1, level 4 needs (4 - 1) / 3
        // + 1 = 2, and level 12 needs 4.
        for (int level = 1; level <= 12; ++level)
            hero.levels.push_back({.health = 100.f * level,
                                   .damage = 10.f * level,
                                   .criticalMultiplicator = 2,
                                   .criticalPercent = 10,
                                   .expTolevelUp = 50 * level - 0.1f,
                                   .ratingNeeded = (level - 1) / 3 + 1,
                                   .weight = 1.f * level,
                                   .speed = 5,
                                   .attackSpeed = 2});
        // Rank 0 stands for a locked hero, so there are five entries for four ranks. Odd ranks
        // bring ability1 and ability3; the others hold a single blank instead of a name.
        for (int rating = 0; rating <= 4; ++rating)
            hero.ratings.push_back({.ratingIndex = rating,
                                    .magicParts = 10 * rating,
                                    .ability = rating % 2 == 0 ? " " : "ability" + std::to_string(rating),
                                    .coinsToLevelUp = 100 * rating});
        return hero;
    }
};
