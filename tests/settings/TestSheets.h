/*
 * Supplies a complete set of small sheets for tests of the settings parsers, without a real
 * export. The texts are split into the same structure as the JSON export and read through its
 * SheetTable, so column names, empty cells and missing sheets follow the rules of that class. A
 * test may change or erase a text before it asks for the sheet, because the rows are built anew on
 * each request.
 */
#pragma once

#include <map>

#include "settings/sheets/SheetSource.h"

/// Sheets that are written as text. There are tabs between the cells.
struct Sheets : ISheetSource {
    // Each instance has its own copy, so a change stays within one test. Some cells are odd on
    // purpose: the second Version, the blank Rating of ada and the commas in numbers are all
    // checked by tests. Sheets with only column names exist but give no rows. The transparent
    // std::less<> lets find take a string_view without making a string.
    std::map<std::string, std::string, std::less<>> texts = {
        {"Global Variables",
         "Name\tValue\nMovementSpeed\t1.5\nAttackSpeed\t1\nEnergyInitial\t20\nIdleDownCoefficient\t0.5\n"
         "IdleMinInterval\t1\nIdleMaxInterval\t8\nIdleRewardPremiumTime\t4\nIdleRewardPremiumPrice\t30\nEnergyMax\t20\n"
         "EnergyRestoreTime\t600,000\nEnergyRestoreCount\t1\nEnergyCampaignPlayPrice\t5\n"
         "EnergyCampaignVictoryReward\t0\nRevivePrice\t30.9\nStartCharacter\tada\nGemsInitial\t10\n"
         "KeysInitial\t0\nVersion\tsheet 7\nVersion\tlate"},
        {"Levels", "Level\tSchema\tCoins\tKeys\tWorld\tMaxWorld\nworld_1\tabab\t1,000.5\t2\t\t3"},
        {"HardModeLevels", "Level\tSchema\tCoins\tKeys\tWorld\nhardmode_1\t\t1e2\t2\tLava"},
        {"Hero Run Levels", "Level"},
        {"Idle Rewards", "World\tCoins Idle Rate\tKeys Idle Rate\tScrolls Idle Rate\tTokens Idle Rate\n1\t9\t0\t0\t0"},
        {"Hero Run Global Variables",
         "Name\tValue\nHeroRunDuration\t48\nHeroRunAttemptsInitial\t3\nHeroRunAttemptsMax\t3\n"
         "HeroRunAttemptsRestoreTime\t4\nHeroRunHeroRerollPrice1\t1\nHeroRunHeroRerollPrice2\t2\n"
         "HeroRunHeroRerollPrice3\t3\nHeroRunHeroRerollPrice4\t4\nHeroRunHeroRerollPrice5\t5\nHeroRunHeroReviveTime\t6"
         "\n"
         "HeroRunHeroReviveHourCost\t7\nHeroRunHeroReviveCoefficent\t0.5\nHeroRunSectionsPerEventWorld\t10"},
        {"Hero Run Rewards", "MaxWorld\tMaxSection\tReward\n1\t5\tGems-5"},
        {"Enemies",
         "Name\tLevel\tModel\tAI\tBase Ability\tAbility On Die\tColor\tMaterials\tScale\tMass\tHealth\tDamage\tMiss "
         "Chance"
         "\tMovement Speed\tAttack Speed\tCoins Reward\tKeys Reward\tIs Boss\n"
         "grub\t\tGrub\tchase\tbite\t\t#f80\tskin-gold/eyes-red\t1.2\t\t50\t5\t\t3\t1\t\t\tyes"},
        {"Base character quality weight", "Quality\tWeight\nEpic\t0.5"},
        {"MetaBoosts", "Name\tLengthInSec\tMetaBoostType\nloot\t1.5\tdoublewinloot_boost"},
        {"Loot Box", "Name"},
        {"Fixed Loot Boxes", "Index"},
        {"Dungeon", "Name"},
        {"Equipment",
         "Name\tParameter\tLevelUpStep\tCommon\tGreat\tRare\tEpic\nCap\tHP\t0.1\t1\t2\t3\t4\nBand\tDamage\t0."
         "1\t1\t2\t3\t4\n"
         "Cap\tEvasion\t0\t1\t2\t3\t4"},
        {"Equipment Cost", "Level\tSoftAmount\tSpecialAmount\n1\t100\t1"},
        {"Equipment Level Cap", "Quality\tMaxLevel\nCommon\t10"},
        {"Equipment Weight", "Name\tWeight\nCap\t2"},
        {"Ability Rewrite", "AbilityName\tParameterName\tParameterValue\nshot\tspeed\t1.5"},
        {"ada",
         "Weight\tHealth\tDamage\tCritical Multiplicator\tCritical Percent\tMiss Percent\tExperience To Level Up\t"
         "Rating needed\tSpeed\tAttack Speed\tAttack Execution Speed\tRating\tHero Parts\tCoins to level-up\tAbility\n"
         "1\t100\t10\t2\t5\t0\t0\t1\t5\t1\t1\t0\t20\t500\tdash\n1\t110\t11\t2\t5\t0\t50\t1\t5\t1\t1\t \t\t\t"},
    };

    // The first line becomes the column names. A cell can't contain a tab or a line break, and a
    // line break at the end of the text would add one more line with a single empty cell.
    static JsonSheetData Table(std::string_view name, std::string_view text) {
        JsonSheetData data;
        data.result = {{std::string(name), {}}};
        for (auto& line : Split(text, '\n')) data.result[0].data.push_back({0, Split(line, '\t')});
        return data;
    }
    // For an unknown name an empty export is asked, so that the failure has its usual message,
    // "Sheet Dungeon not found". The lookup in texts is exact, case included.
    SheetRows SheetTable(std::string_view name) const override {
        auto found = texts.find(name);
        return found == texts.end() ? JsonSheetData().SheetTable(name) : Table(name, found->second).SheetTable(name);
    }
};
