/*
 * Assembles the complete balance settings from the sheets of a source. `ParseSettings` first
 * fetches the sheets with fixed names, then converts them one by one, mostly with a function that
 * turns one row into one record. Sheets of names and values are first folded into a single row, so
 * that the same typed reading works for them. The current game settings supply what the sheets
 * don't contain: the list of heroes, the data needed to read rewards, and the raw economy balance.
 */
#include "settings/sheets/ParseSettings.h"

#include <algorithm>
#include <map>

#include "core/Constants.h"
#include "settings/schema/GameSettings.h"
#include "settings/sheets/EnemySheet.h"
#include "settings/sheets/LevelSheets.h"
#include "settings/sheets/LootBoxSheets.h"
#include "settings/sheets/RewardCell.h"

/// Converts a sheet of names and values into one row.
static SheetRow Variables(const SheetRows& sheet) {
    SheetRow row;
    // If a name occurs more than once, its first line wins and later ones are ignored.
    for (auto& line : sheet)
        if (auto& name = line.Cell("Name"); !row.Find(name)) row.cells[name] = line.Cell("Value");
    return row;
}

// Expects the row made by `Variables`, in which each variable is a column. The type of the field
// decides how the text is read.
static void ReadGlobalVariables(const SheetRow& row, Settings& settings) {
    row.Read("MovementSpeed", settings.globalMovementSpeedMultiplicator);
    row.Read("AttackSpeed", settings.globalAbilitySpeedMultiplicator);
    row.Read("EnergyInitial", settings.energyInitial);
    row.Read("IdleDownCoefficient", settings.idleDownCoefficient);
    row.Read("IdleMinInterval", settings.idleMinInterval);
    row.Read("IdleMaxInterval", settings.idleMaxInterval);
    row.Read("IdleRewardPremiumTime", settings.idleRewardPremiumTime);
    row.Read("IdleRewardPremiumPrice", settings.idleRewardPremiumPrice);
    row.Read("EnergyMax", settings.energyMax);
    row.Read("EnergyRestoreTime", settings.energyRestoreTime);
    row.Read("EnergyRestoreCount", settings.energyRestoreCount);
    row.Read("EnergyCampaignPlayPrice", settings.energyCampaignPlayPrice);
    row.Read("EnergyCampaignVictoryReward", settings.energyCampaignVictoryReward);
    row.Read("RevivePrice", settings.revivePrice);
    row.Read("StartCharacter", settings.startCharacter);
    row.Read("GemsInitial", settings.gemsInitial);
    row.Read("KeysInitial", settings.keysInitial);
    row.Read("Version", settings.version);
}

static HeroRunSettings ParseHeroRun(const SheetRow& row) {
    HeroRunSettings run;
    // The start of the event is fixed here to Saturday and hour 10; it isn't read from the sheet.
    run.EventStart = DayOfWeek::Saturday;
    run.EventStartHour = 10;
    row.Read("HeroRunDuration", run.HeroRunDuration);
    row.Read("HeroRunAttemptsInitial", run.HeroRunAttemptsInitial);
    row.Read("HeroRunAttemptsMax", run.HeroRunAttemptsMax);
    row.Read("HeroRunAttemptsRestoreTime", run.HeroRunAttemptsRestoreTime);
    row.Read("HeroRunHeroRerollPrice1", run.HeroRunHeroRerollPrice1);
    row.Read("HeroRunHeroRerollPrice2", run.HeroRunHeroRerollPrice2);
    row.Read("HeroRunHeroRerollPrice3", run.HeroRunHeroRerollPrice3);
    row.Read("HeroRunHeroRerollPrice4", run.HeroRunHeroRerollPrice4);
    row.Read("HeroRunHeroRerollPrice5", run.HeroRunHeroRerollPrice5);
    row.Read("HeroRunHeroReviveTime", run.HeroRunHeroReviveTime);
    row.Read("HeroRunHeroReviveHourCost", run.HeroRunHeroReviveHourCost);
    // The column name must be spelled exactly as in the sheet, so correcting the spelling here
    // alone would break the lookup.
    row.Read("HeroRunHeroReviveCoefficent", run.HeroRunHeroReviveCoefficent);
    row.Read("HeroRunSectionsPerEventWorld", run.HeroRunSectionsPerEventWorld);
    return run;
}

static IdleRewardRangeSettings ParseIdleReward(const SheetRow& row) {
    IdleRewardRangeSettings range;
    row.Read("World", range.world);
    row.Read("Coins Idle Rate", range.coinsRate);
    row.Read("Keys Idle Rate", range.keysRate);
    row.Read("Scrolls Idle Rate", range.scrollsRate);
    row.Read("Tokens Idle Rate", range.tokensRate);
    return range;
}

static CharacterQualityWeight ParseQualityWeight(const SheetRow& row) {
    CharacterQualityWeight weight;
    row.Read("Quality", weight.quality);
    row.Read("Weight", weight.weight);
    return weight;
}

static MetaboostSettings ParseMetaboost(const SheetRow& row) {
    auto& name = row.Cell("Name");
    // The sheet has seconds and the settings have milliseconds: 1.5 becomes 1500. The name serves
    // both as the id and as the label for errors.
    return {name, row.Float("LengthInSec", name) * 1000, ParseMetaboostType(row.Cell("MetaBoostType"))};
}

static CharacterLevel ParseCharacterLevel(const SheetRow& row) {
    CharacterLevel level;
    row.Read("Weight", level.weight);
    row.Read("Health", level.health);
    row.Read("Damage", level.damage);
    row.Read("Critical Multiplicator", level.criticalMultiplicator);
    row.Read("Critical Percent", level.criticalPercent);
    row.Read("Miss Percent", level.missPercent);
    row.Read("Experience To Level Up", level.expTolevelUp);
    row.Read("Rating needed", level.ratingNeeded);
    row.Read("Speed", level.speed);
    row.Read("Attack Speed", level.attackSpeed);
    row.Read("Attack Execution Speed", level.attackAnimationSpeed);
    return level;
}

static CharacterRating ParseCharacterRating(const SheetRow& row) {
    CharacterRating rating;
    row.Read("Rating", rating.ratingIndex);
    row.Read("Hero Parts", rating.magicParts);
    row.Read("Coins to level-up", rating.coinsToLevelUp);
    row.Read("Ability", rating.ability);
    return rating;
}

// The sheet of a hero holds two tables side by side. Every row is a level, and the rows with a
// filled "Rating" cell also describe a rating.
static Character ParseCharacter(const std::string& name, const SheetRows& sheet) {
    Character hero{name, {}, {}};
    for (auto& row : sheet) {
        hero.levels.push_back(ParseCharacterLevel(row));
        // Ratings can therefore be fewer than levels: five rows of which two have a rating give
        // five levels and two ratings. An index into one list doesn't fit the other.
        if (!IsBlank(row.Cell("Rating"))) hero.ratings.push_back(ParseCharacterRating(row));
    }
    return hero;
}

static AbilityRewrite ParseAbilityRewrite(const SheetRow& row) {
    AbilityRewrite rewrite;
    row.Read("AbilityName", rewrite.abilityName);
    row.Read("ParameterName", rewrite.parameterName);
    // The same cell fills both the text and the number.
    row.Read("ParameterValue", rewrite.parameterValueString);
    row.Read("ParameterValue", rewrite.parameterValueFloat);
    return rewrite;
}

// Each row describes one parameter, and rows with the same name are gathered into one piece of
// equipment. Two rows for "Sword" give one entry with two parameters, even if other rows are
// between them. Pieces keep the order in which their names first appear.
static std::vector<Equipment> ParseEquipments(const SheetRows& sheet) {
    std::vector<Equipment> equipments;
    for (auto& row : sheet) {
        auto& name = row.Cell("Name");
        auto known = std::find_if(equipments.begin(), equipments.end(), [&](auto& gear) { return gear.name == name; });
        // Inserting can move the whole vector, so `known` must be replaced by the returned
        // iterator.
        if (known == equipments.end()) known = equipments.insert(equipments.end(), Equipment{name, {}});
        // This reference stays valid for the rest of the row, as nothing more is added to the list
        // until the next one.
        auto& parameter = known->parameters.emplace_back();
        row.Read("Parameter", parameter.name);
        row.Read("LevelUpStep", parameter.levelUpStep);
        row.Read("Common", parameter.common);
        row.Read("Great", parameter.great);
        row.Read("Rare", parameter.rare);
        row.Read("Epic", parameter.epic);
    }
    return equipments;
}

static EquipmentCost ParseEquipmentCost(const SheetRow& row) {
    auto integer = [&](const char* column) { return ParseInteger(column, row.Cell(column)); };
    return {integer("Level"), integer("SoftAmount"), integer("SpecialAmount")};
}

static EquipmentLevelCap ParseLevelCap(const SheetRow& row) {
    // The quality can be given by name or by number, as `ParseEnum` accepts both.
    return {ParseEnum<GearQuality>("GearQuality", row.Cell("Quality")), ParseInteger("MaxLevel", row.Cell("MaxLevel"))};
}

static GearWeight ParseGearWeight(const SheetRow& row) {
    return {row.Cell("Name"), row.Float("Weight")};
}

// Applies `parse` to each row and keeps the order of the sheet. An error in any row ends the whole
// conversion.
template <class Parse>
static auto EachRow(const SheetRows& sheet, Parse parse) {
    // The call inside `decltype` isn't executed, it only supplies the record type. An empty sheet
    // is therefore fine and gives an empty list.
    std::vector<decltype(parse(sheet[0]))> records;
    for (auto& row : sheet) records.push_back(parse(row));
    return records;
}

Settings ParseSettings(const ISheetSource& source, const GameSettings& current) {
    std::map<std::string, SheetRows> sheets;  // all sheets are fetched first, so that a missing one throws at once
    // Every name passed to `sheet` below must be in this list, because `at` throws for a name that
    // wasn't fetched.
    for (auto* name : {"Levels", "Hero Run Levels", "HardModeLevels", "Enemies", "Base character quality weight",
                       "Equipment Weight", "Loot Box", "Fixed Loot Boxes", "Dungeon", "Equipment", "Equipment Cost",
                       "Equipment Level Cap", "Global Variables", "MetaBoosts", "Idle Rewards",
                       "Hero Run Global Variables", "Hero Run Rewards", "Ability Rewrite"})
        sheets[name] = source.SheetTable(name);
    // The explicit return type matters: without it, the lambda would copy the whole sheet on each
    // call.
    auto sheet = [&](const char* name) -> const SheetRows& { return sheets.at(name); };

    Settings settings;
    ReadGlobalVariables(Variables(sheet("Global Variables")), settings);
    settings.levels = EachRow(sheet("Levels"), ParseLevel);
    settings.hardLevels = EachRow(sheet("HardModeLevels"), ParseLevel);
    settings.levelsHeroRun = EachRow(sheet("Hero Run Levels"), ParseLevel);
    settings.idleRewards.IdleRewardRanges = EachRow(sheet("Idle Rewards"), ParseIdleReward);
    settings.heroRunSettings = ParseHeroRun(Variables(sheet("Hero Run Global Variables")));
    // This is a lambda rather than a function like the others because reading a reward also needs
    // the current data, which `EachRow` doesn't pass on.
    settings.heroRunRewardsSettings.Rewards = EachRow(sheet("Hero Run Rewards"), [&](const SheetRow& row) {
        HeroRunRewardSettings reward;
        row.Read("MaxWorld", reward.MaxWorld);
        row.Read("MaxSection", reward.MaxSection);
        reward.Reward = ParseRewardElement(row.Cell("Reward"), current.data);
        return reward;
    });
    settings.enemies = EachRow(sheet("Enemies"), ParseEnemy);
    settings.characterQualityWeights = EachRow(sheet("Base character quality weight"), ParseQualityWeight);
    settings.metaboosts = EachRow(sheet("MetaBoosts"), ParseMetaboost);
    settings.lootBoxes = EachRow(sheet("Loot Box"), ParseLootBox);
    settings.fixedLootBoxes = EachRow(sheet("Fixed Loot Boxes"), ParseFixedLootBox);
    // Each hero has a sheet of its own, named after the hero. These names come from the current
    // settings, so the sheets are fetched here and not with the fixed ones above, and a hero
    // missing from the list isn't read at all.
    for (auto& name : current.inGameCreatedCharactersName)
        settings.characters.push_back(ParseCharacter(name, source.SheetTable(name)));
    settings.abilityRewrite = EachRow(sheet("Ability Rewrite"), ParseAbilityRewrite);
    settings.dungeons = EachRow(sheet("Dungeon"), ParseDungeon);
    settings.equipments = ParseEquipments(sheet("Equipment"));
    settings.equipmentCost = EachRow(sheet("Equipment Cost"), ParseEquipmentCost);
    settings.equipmentLevelCap = EachRow(sheet("Equipment Level Cap"), ParseLevelCap);
    settings.gearWeights = EachRow(sheet("Equipment Weight"), ParseGearWeight);
    // The economy balance is carried over unchanged from the current data, as no sheet is read for
    // it.
    settings.balanceDataRaw = current.data.balanceDataRaw;
    return settings;
}

// Looks for known names anywhere in the cell, regardless of case, so additional text around a name
// does no harm. Unlike the other enumeration cells, an unknown text doesn't throw.
MetaboostType ParseMetaboostType(std::string_view cell) {
    using Names = Constants::MetaBoostsNames;
    // The capture holds its own lower-case copy of the cell, so the cell is converted only once
    // for both searches.
    auto has = [cell = LowerCase(cell)](const char* name) { return cell.find(LowerCase(name)) != cell.npos; };
    // The order decides if a cell contains both names: the loot boost wins.
    if (has(Names::x2_loot)) return MetaboostType::X2Loot;
    if (has(Names::unlim_energy)) return MetaboostType::InfinityEnergy;
    return MetaboostType::Fallback;
}
