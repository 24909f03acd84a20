/*
 * Builds levels and dungeons from sheet rows. Both go through `ParseSections`, which creates the
 * full list of sections, fills in the values for each one, and then adds keys and drops to the
 * sections that the cells name by number. Dungeons also get a second list with their enemies and
 * bosses. Lists in cells may be shorter than the number of sections, as the last entry then
 * repeats. Section numbers in cells start at 1, while indexes in the code start at 0.
 */
#include "settings/sheets/LevelSheets.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Number.h"

/// If a cell lists fewer entries than there are sections, the last entry is used for the remaining ones.
template <class T>
static const T& EntryOrLast(const std::vector<T>& entries, std::size_t index) {
    // `entries` must not be empty, or the subtraction wraps around. With two entries, index 5
    // gives the second one. The result refers into `entries`.
    return entries[std::min(index, entries.size() - 1)];
}

// Reads section;chance, then optionally "m:" with an enemy and "l", then the kind, the name and,
// for receipts, a count. "3;50;m:orc;l;r;Hat;1-2" drops one or two "Hat" receipts in section 3,
// with a chance of 50, from "orc", on the last enemy.
static LevelSectionDrop ParseDropParts(const std::vector<std::string>& parts, int& section) {
    // Four parts are enough for the unchecked accesses below: after an "m:" part, `next` is 3.
    // Later parts go through `PartOf`.
    if (parts.size() < 4) throw Error("Invalid drop section");
    std::size_t next = 2;
    LevelSectionDrop drop;
    section = ToInt(ParseFloat("Section Num", parts[0]));
    drop.chance = ParseFloat("Chance", parts[1]);
    if (parts[next].starts_with("m:")) drop.toEnemy = parts[next++].substr(2);
    if (parts[next] == "l") {
        drop.dropTime = LevelSectionDropTime::OnLastEnemy;
        ++next;
    }
    auto& kind = PartOf(parts, next++, "drop kind");
    // Any other kind leaves the default type of the drop in place.
    if (kind == "g") drop.type = LevelSectionDropType::Gear;
    if (kind == "r") drop.type = LevelSectionDropType::Receipt;
    drop.name = PartOf(parts, next++, "drop name");
    // Only receipts have a count; for other drops the default stays.
    if (drop.type == LevelSectionDropType::Receipt) drop.count = ParseRange("Count", PartOf(parts, next, "Count"));
    return drop;
}

static void ParseDrops(const std::string& cell, const std::string& level, std::vector<LevelSection>& sections) {
    auto entries = SplitFilled(cell, '|');
    for (std::size_t i = 0; i < entries.size(); ++i) {
        try {
            int section = 0;
            auto drop = ParseDropParts(Split(entries[i], ';'), section);
            // Drops for a section that doesn't exist are ignored, but their text must still be
            // valid.
            if (section >= 1 && section <= int(sections.size()))
                sections[std::size_t(section) - 1].drops.push_back(std::move(drop));
        } catch (const std::exception& error) {
            // The error is wrapped to say which level and entry it comes from. The entry index
            // starts at 0 and doesn't count blank entries.
            throw Error(fmt::format("Parse section drop error {}-{} {}: {}", level, i, entries[i], error.what()));
        }
    }
}

/// Reads a cell like "2-10;5-20": ten keys when section 2 is cleared for the first time, twenty for section 5.
static void ParseMilestoneKeys(const std::string& cell, std::vector<LevelSection>& sections) {
    constexpr const char* label = "MilestoneRewardKeys";
    for (auto& entry : SplitFilled(cell, ';')) {
        auto parts = Split(entry, '-');
        int section = ParseInteger(label, parts[0]), keys = ParseInteger(label, PartOf(parts, 1, label));
        // Numbers outside the list are skipped, and if a section is named twice, the later entry
        // wins.
        if (section >= 1 && section <= int(sections.size()))
            sections[std::size_t(section) - 1].sectionOneTimeKeysReward = keys;
    }
}

static float Progression(const SheetRow& row, const char* column, const char* label, const std::string& level,
                         std::size_t section) {
    auto* cell = row.Find(column);
    // A missing column means a progression of 1 for every section. With "1;1.5;2", the third
    // section and all later ones get 2.
    if (!cell) return 1;
    return ParseFloat(fmt::format("{}:{}-{}", label, level, section), EntryOrLast(Split(*cell, ';'), section));
}

static int EnemyLevel(const SheetRow& row, std::size_t section) {
    auto* cell = row.Find("Enemy Level");
    if (!cell) return 1;
    // This must be a copy, since the list that `Split` returns is gone after this statement.
    auto entry = EntryOrLast(Split(*cell, ';'), section);
    return IsBlank(entry) ? 1 : ParseInteger("Enemy Level", entry);
}

std::vector<LevelSection> ParseSections(const SheetRow& row, int count) {
    // The name is used only in error messages. Rows without a "Level" column supply "Name"
    // instead.
    std::string level = row.Find("Level") ? row.Cell("Level") : row.Cell("Name");
    // All sections must exist before keys and drops are read, as those are stored by section
    // number.
    std::vector<LevelSection> sections{std::size_t(count)};
    for (std::size_t i = 0; i < sections.size(); ++i) {
        sections[i].enemyLevel = EnemyLevel(row, i);
        sections[i].enemyProgression = {Progression(row, "Health progression", "Hp Progression", level, i),
                                        Progression(row, "Damage progression", "Damage Progression", level, i)};
    }
    if (auto* keys = row.Find("MilestoneRewardKeys")) ParseMilestoneKeys(*keys, sections);
    if (auto* drops = row.Find("Drop")) ParseDrops(*drops, level, sections);
    return sections;
}

/// Reads "5" for all kinds of obstacles, or four numbers for saw;static spike;dynamic spike;trap.
static LevelDefaultMeta ParseObstacles(const SheetRow& row) {
    constexpr const char* column = "DefaultObstaclesDamage";
    // A blank cell sets all four damages to -1.
    if (row.IsBlank(column)) return {-1, -1, -1, -1};
    std::vector<int> damages;
    for (auto& part : Split(row.Cell(column), ';')) damages.push_back(ParseInteger(column, part));
    if (damages.size() == 1) return {damages[0], damages[0], damages[0], damages[0]};
    if (damages.size() == 2) throw Error(fmt::format("Part 3 is missing in {}", column));
    // The first field takes the fourth number, so the order differs from the cell: "5;10;15;20"
    // gives 20, 5, 10, 15. With only three numbers the first field takes the second one: "5;10;15"
    // gives 10, 5, 10, 15.
    return {damages.size() > 3 ? damages[3] : damages[1], damages[0], damages[1], damages[2]};
}

Level ParseLevel(const SheetRow& row) {
    Level level;
    row.Read("Level", level.name);
    row.Read("Schema", level.schema);
    row.Read("Coins", level.coins);
    row.Read("Keys", level.keys);
    if (!IsBlank(row.Cell("World"))) row.Read("World", level.world);
    if (row.Find("MaxWorld")) row.Read("MaxWorld", level.maxWorld);
    level.defaultMeta = ParseObstacles(row);
    if (auto* boxes = row.Find("Addition drop from lootbox")) level.additionFromFromLootBox = SplitFilled(*boxes, ';');
    // There is one section more than the size of the schema, so the schema must be read before
    // this: size 9 gives 10 sections.
    level.sections = ParseSections(row, int(level.schema.size()) + 1);
    return level;
}

/// Reads a cell like "a,b;c": names for section 1, then names for section 2 and all later ones.
static std::vector<std::vector<std::string>> ParseGroups(const std::string& cell) {
    std::vector<std::vector<std::string>> groups;
    for (auto& group : SplitFilled(cell, ';')) groups.push_back(SplitFilled(group, ','));
    return groups;
}

std::vector<DungeonSettingsSection> ParseDungeonSettings(const SheetRow& row, int count) {
    auto counts = Split(row.Cell("Progression"), ',');
    auto enemies = ParseGroups(row.Cell("Enemy"));
    // `EntryOrLast` needs at least one group.
    if (enemies.empty()) throw Error("Not found enemies in Enemy");
    auto* allowed = row.Find("Type Of Enemy Allow");
    auto bosses = row.Find("Boss") ? ParseGroups(row.Cell("Boss")) : std::vector<std::vector<std::string>>();
    int bossNLevels = 0;
    if (!row.IsBlank("Boss N Levels")) row.Read("Boss N Levels", bossNLevels);

    std::vector<DungeonSettingsSection> sections{std::size_t(count)};
    for (std::size_t i = 0; i < sections.size(); ++i) {
        auto& section = sections[i];
        section.enemies = EntryOrLast(enemies, i);
        section.enemyCount = ParseInteger("Progression", EntryOrLast(counts, i));
        // Without the column, every section gets 9.
        section.typeOfEnemyAllow =
            allowed ? ParseInteger("Type Of Enemy Allow", EntryOrLast(Split(*allowed, ';'), i)) : 9;
        // The check also prevents a division by zero. Every section gets a boss group, and the
        // group changes each `bossNLevels` sections: with 10, sections 1 to 9 use the first group
        // and sections 10 to 19 the second.
        if (bossNLevels > 0 && !bosses.empty())
            section.bosses = EntryOrLast(bosses, (i + 1) / std::size_t(bossNLevels));
    }
    return sections;
}

DungeonSettings ParseDungeon(const SheetRow& row) {
    constexpr int sectionCount = 50;
    DungeonSettings dungeon;
    row.Read("Name", dungeon.name);
    row.Read("Min Level", dungeon.minLevel);
    row.Read("World", dungeon.worldType);
    if (!row.IsBlank("Boss N Levels")) row.Read("Boss N Levels", dungeon.bossNLevels);
    // Each prize is a number and a text, as in "100,Chest". Blank entries aren't left out here, so
    // an empty cell or a trailing semicolon throws.
    for (auto& entry : Split(row.Cell("Prize"), ';')) {
        auto parts = Split(entry, ',');
        dungeon.prizes.push_back({ParseInteger("Prize", parts[0]), PartOf(parts, 1, "Prize")});
    }
    auto* collect = row.Find("Allow Collect");
    // Collecting is allowed if the column is missing; if it exists, any text other than "true"
    // forbids it.
    dungeon.allowCollectKills = !collect || EqualsIgnoringCase(*collect, "true");
    // Both lists get the same length, so an index means the same section in each.
    dungeon.buildSectionSettings = ParseDungeonSettings(row, sectionCount);
    dungeon.sections = ParseSections(row, sectionCount);
    return dungeon;
}
