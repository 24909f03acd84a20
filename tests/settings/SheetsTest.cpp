/*
 * Checks how spreadsheets are read into game settings, from single cells up to the whole balance.
 * The tests write sheets as tab-separated text, which a fake source turns into rows, and hand the
 * parsers that source, one row or one cell. A bad cell mostly ends in an exception that names the
 * place, and the tests compare its message through FailureOf. The last test leaves the parsers
 * aside and checks the two export formats that supply rows.
 */
#include <fmt/format.h>

#include "settings/TestSheets.h"
#include "settings/balance/DataReader.h"
#include "settings/schema/GameSettings.h"
#include "settings/sheets/LevelSheets.h"
#include "settings/sheets/LootBoxSheets.h"
#include "settings/sheets/ParseSettings.h"
#include "settings/sheets/RewardCell.h"
#include "support/TestEngine.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// The text needs a line of column names and at least one line of cells below it. The names don't
// count as a row, so with them alone at(0) fails.
SheetRow Row(std::string_view text) {
    return Sheets::Table("row", text).SheetTable("row").at(0);
}

struct SheetsTest : testing::Test {
    TestEngine test;
    GameSettings current;
    Sheets sheets;
    // "ada" is also the name of a sheet in Sheets, which holds the two levels of that character.
    // The raw balance is set to show that ParseSettings carries it over from the current settings.
    SheetsTest() {
        current.inGameCreatedCharactersName = {"ada"};
        current.data.balanceDataRaw = "{}";
    }
};

}  // namespace

TEST_F(SheetsTest, AWholeSpreadsheetBecomesTheBalance) {
    auto settings = ParseSettings(sheets, current);
    // The comma in "600,000" is dropped, 30.9 is cut to 30 and not rounded to 31, and of the two
    // Version rows the first one counts.
    EXPECT_EQ(settings.energyRestoreTime, 600'000);
    EXPECT_EQ(settings.revivePrice, 30);
    EXPECT_EQ(settings.version, "sheet 7");
    EXPECT_EQ(settings.balanceDataRaw, "{}");
    EXPECT_EQ(settings.levels[0].coins, 1000.5f);
    EXPECT_EQ(settings.levels[0].maxWorld, 3);
    // The World cell of this level is empty, which gives Forest. The four letters of its schema,
    // abab, give five sections.
    EXPECT_EQ(settings.levels[0].world, WorldType::Forest);
    EXPECT_EQ(settings.levels[0].sections.size(), 5u);
    EXPECT_EQ(settings.hardLevels[0].coins, 100);
    EXPECT_EQ(settings.heroRunSettings.EventStart, DayOfWeek::Saturday);
    EXPECT_EQ(settings.heroRunRewardsSettings.Rewards[0].Reward.hardCount, 5);
    EXPECT_EQ(settings.metaboosts[0].type, MetaboostType::X2Loot);
    EXPECT_EQ(settings.metaboosts[0].durationMs, 1500);
    // The sheet has the rows Cap, Band and Cap. Rows of one name are gathered even if another
    // stands between them, so Evasion from the third row is the second parameter of Cap.
    EXPECT_EQ(settings.equipments.size(), 2u);
    EXPECT_EQ(settings.equipments[0].parameters[1].name, "Evasion");
    EXPECT_EQ(settings.characters[0].levels.size(), 2u);
    // Both rows of ada make a level, but the Rating cell of the second is blank and adds no
    // rating.
    EXPECT_EQ(settings.characters[0].ratings.size(), 1u);
    EXPECT_EQ(settings.abilityRewrite[0].parameterValueFloat, 1.5f);

    auto& enemy = settings.enemies[0];
    EXPECT_EQ(enemy.level, 1);
    EXPECT_EQ(enemy.isBoss, "YES");
    // The short form doubles its digits: #f80 is #ff8800, and 0x88 / 255 = 136 / 255 = 0.5333.
    EXPECT_EQ(DataReader::Serialize(enemy.color), R"({"r":1.0,"g":0.53333336,"b":0.0,"a":1.0})");
    EXPECT_EQ(enemy.materials[1].value, "red");
    EXPECT_EQ(enemy.health.Value(), 50);
    // The empty Miss Chance cell passes the parser and fails only when its value is asked for.
    EXPECT_THAT(FailureOf([&] { enemy.missChance.Value(); }), HasSubstr("is None"));
}

TEST_F(SheetsTest, TheFirstBadCellIsNamed) {
    // Replaces the first occurrence of the text in a fresh set of sheets, so the cases don't
    // affect one another. The text must occur in the sheet: otherwise replace throws outside
    // FailureOf and the test breaks off.
    auto failure = [&](const char* sheet, const char* text, const char* by) {
        Sheets changed;
        auto& cells = changed.texts[sheet];
        cells.replace(cells.find(text), std::string(text).size(), by);
        return FailureOf([&] { ParseSettings(changed, current); });
    };
    // The row goes together with its line break, so no empty line stays behind.
    EXPECT_EQ(failure("Global Variables", "RevivePrice\t30.9\n", ""), "Not found float value RevivePrice");
    EXPECT_EQ(failure("Global Variables", "600,000", "10 min"), "Invalid float value \"10 min\" in EnergyRestoreTime");
    EXPECT_EQ(failure("Global Variables", "600,000", "nan"), "Invalid float value \"nan\" in EnergyRestoreTime");
    // Case matters in this column, unlike in the reward cells below, where "Sword:epic" is
    // understood.
    EXPECT_EQ(failure("Base character quality weight", "Epic", "epic"), "Invalid enum value \"epic\" in Quality");
    EXPECT_EQ(failure("Enemies", "#f80", "#f8"), "Enemy grub has incorrect color #f8");
    // An integer column refuses a fraction, whereas RevivePrice is read as a float and then cut.
    EXPECT_EQ(failure("Equipment Cost", "100", "1.5"), "Invalid integer value \"1.5\" in SoftAmount");
    sheets.texts.erase("Dungeon");
    EXPECT_EQ(FailureOf([&] { ParseSettings(sheets, current); }), "Sheet Dungeon not found");
}

TEST_F(SheetsTest, RewardCells) {
    // Reward cells refer to characters and loot boxes by name, so ada and gold must be in the
    // balance before a cell can mention them.
    current.data.characters = {{"ada", {}, {}}};
    current.data.lootBoxes.resize(1);
    current.data.lootBoxes[0].name = "gold";
    auto reward = [&](const char* cell) { return ParseRewardElement(cell, current.data); };
    EXPECT_EQ(reward("Coins-100").softCount, 100);
    // Names match without regard to case, and the result has the spelling of the balance: ADA
    // becomes ada.
    EXPECT_EQ(reward("ADA-5").piecesTarget, "ada");
    EXPECT_EQ(reward("chest:Gold").lootbox->id, "gold");
    EXPECT_EQ(reward("r;ring;3").scrolls->scrollsType, GearType::Ring);
    EXPECT_EQ(reward("Sword:epic").gears->at(0).gearQuality, GearQuality::Epic);
    EXPECT_EQ(DataReader::Serialize(reward(" ")), DataReader::Serialize(RewardElementBalanceData()));
    EXPECT_THAT(test.TakeErrors(), IsEmpty());
    // An unknown kind or character is reported as an error and parsing goes on. A bad amount or a
    // missing loot box, as in the last two cases, throws.
    reward("abc");
    reward("bob-5");
    EXPECT_THAT(test.TakeErrors(), ElementsAre("Unknown reward", "Unknown reward"));
    EXPECT_THAT(FailureOf([&] { reward("Coins-many"); }), HasSubstr("\"many\""));
    EXPECT_THAT(FailureOf([&] { reward("chest:tin"); }), HasSubstr("tin not found"));
}

TEST_F(SheetsTest, SectionsTakeTheirPartOfALevelsCells) {
    auto level =
        ParseLevel(Row("Level\tSchema\tCoins\tKeys\tWorld\tDefaultObstaclesDamage\tEnemy Level\tMilestoneRewardKeys\t"
                       "Health progression\tDrop\nw\tabcd\t0\t0\tAqua\t1;2;3\t2;;7\t2-10;5-20\t1;1.5\t"
                       "1;100;g;RareRing|3;50;m:Boss1;l;r;EpicRing;1-2|9;1;x;dash"));
    // The cell "1;2;3" has three numbers for four fields: the first is for the saw, the second for
    // both the trap and the static spike, the third for the dynamic spike.
    EXPECT_EQ(DataReader::Serialize(level.defaultMeta),
              R"({"trapDamage":2,"sawDamage":1,"staticSpikeDamage":2,"dynamicSpikeDamage":3})");
    std::vector<int> enemyLevels, keys;
    std::vector<float> health;
    for (auto& section : level.sections) {
        enemyLevels.push_back(section.enemyLevel);
        keys.push_back(section.sectionOneTimeKeysReward);
        health.push_back(section.enemyProgression.hpMultiplicator);
        EXPECT_EQ(section.enemyProgression.damageMultiplicator, 1);
    }
    // In "2;;7" the empty entry counts as 1 and the last entry is repeated for the remaining
    // sections. Keys work differently: "2-10;5-20" gives 10 to the second section and 20 to the
    // fifth, counted from 1, and the others get 0.
    EXPECT_THAT(enemyLevels, ElementsAre(2, 1, 7, 7, 7));
    EXPECT_THAT(keys, ElementsAre(0, 10, 0, 0, 20));
    EXPECT_THAT(health, ElementsAre(1, 1.5, 1.5, 1.5, 1.5));
    // A drop entry starts with its section, counted from 1, so entry 3 lands in sections[2]. The
    // entry for section 9 points past the five sections and doesn't fail the level.
    EXPECT_EQ(level.sections[0].drops[0].type, LevelSectionDropType::Gear);
    EXPECT_EQ(DataReader::Serialize(level.sections[2].drops[0]),
              R"({"chance":50.0,"type":"Receipt","dropTime":"OnLastEnemy","toEnemy":"Boss1","name":"EpicRing",)"
              R"("count":{"min":1.0,"max":2.0}})");

    auto sections = [](const char* column, const char* cell) {
        auto row = Row(fmt::format("Name\t{}\nw\t{}", column, cell));
        return FailureOf([&] { ParseSections(row, 1); });
    };
    EXPECT_EQ(sections("Drop", "1;1;a;x|1;100;g"), "Parse section drop error w-1 1;100;g: Invalid drop section");
    // A column that is there must be filled. The sheets without a "Health progression" column
    // parse, but an empty cell in it is an error.
    EXPECT_EQ(sections("Health progression", ""), "Invalid float value \"\" in Hp Progression:w-0");
}

TEST_F(SheetsTest, DungeonsRepeatTheirLastEntries) {
    auto dungeon =
        ParseDungeon(Row("Name\tMin Level\tWorld\tBoss N Levels\tPrize\tProgression\tEnemy\tBoss\tAllow Collect\n"
                         "pit\t2\tLava\t5\t10,tin;20,gold\t3,4\tgrub,bat;bat\tA;B;C\tTrue"));
    auto& built = dungeon.buildSectionSettings;
    EXPECT_EQ(built.size(), 50u);
    EXPECT_EQ(dungeon.sections.size(), 50u);
    // The boss changes at every fifth section, and the index into A;B;C is (i + 1) / 5: 4 / 5 = 0
    // for section 3, 5 / 5 = 1 for section 4, 10 / 5 = 2 for section 9. Section 40 would need
    // entry 8 and gets the last one, C.
    EXPECT_EQ(built[3].bosses[0] + built[4].bosses[0] + built[9].bosses[0] + built[40].bosses[0], "ABCC");
    EXPECT_EQ(built[49].enemyCount, 4);
    EXPECT_EQ(built[49].typeOfEnemyAllow, 9);
    EXPECT_TRUE(dungeon.allowCollectKills);
    EXPECT_EQ(dungeon.prizes[1].lootBoxName, "gold");
}

TEST_F(SheetsTest, LootBoxes) {
    const std::string columns =
        "Name\tRoot\tMax Level\tPrice\tPrice Gems\tCoins Min\tCoins Max\tGems Min\tGems Max\tEnergy Min\tEnergy Max\t"
        "Characters\tRange\tEquipment Ranges 1\tEquipment Ranges 2\tEquipment Amount\tReceipts Amount\tReceipts Range\t"
        "Override Content Link\tFallback Equipment Quality\tExcluded Heroes\n";
    auto box = ParseLootBox(Row(columns + "tin\tTin\t9\t1\t0\t1\t2\t0\t0\t0\t0\t2\t\t80;Rare;1-2\t20;Epic;1-1\t2\t1-3\t"
                                          "50;Hat,50;Ring\tgold;2\t\tada, ,bob"));
    // The Range cell is empty, which counts as 1.
    EXPECT_EQ(box.characterRange.max, 1);
    EXPECT_EQ(box.gearRanges[1].quality, GearQuality::Epic);
    EXPECT_EQ(box.receiptsRange[1].gearType, GearType::Ring);
    EXPECT_EQ(box.receiptsAmount.max, 3);
    EXPECT_EQ(box.overrideContentLink.count, 2);
    // The blank entry between the commas is left out.
    EXPECT_THAT(box.excludedHeroes, ElementsAre("ada", "bob"));
    auto row = Row(columns + "tin\tTin\t9\t1\t0\t1\t2\t0\t0\t0\t0\t2\t\t\t\t\t1-3\t50;Belt\t\t\t");
    EXPECT_EQ(FailureOf([&] { ParseLootBox(row); }), "Invalid gear type \"Belt\" in tin : Receipts Range");
    // Without an amount the ranges aren't read at all, so the same "Belt" that failed above does
    // no harm here.
    row.cells["Receipts Amount"] = "";
    EXPECT_THAT(ParseLootBox(row).receiptsRange, IsEmpty());

    auto fixed =
        ParseFixedLootBox(Row("Index\tRoot Name\tCoins\tGems\tEnergy\tParts\tGear\tReceipts\n"
                              "0\tTin\t5\t0\t0\tada-3;\tCap-Rare\tHat-2"));
    EXPECT_EQ(fixed.parts[0].count, 3);
    EXPECT_EQ(fixed.gear[0].quality, GearQuality::Rare);
    EXPECT_EQ(fixed.receipts[0].count, 2);
}

TEST(SheetSource, TheTwoExportsKeepTheirRules) {
    auto direct = DataReader::Deserialize<JsonSheetData>(
        R"({"result":[{"name":"Heroes","data":[{"row":1,"data":["id","","name"]},{"data":["1","x","bob"]},)"
        R"({"data":["","",""]}]}]})");
    // The first data row gives the column names. The column without a name is dropped together
    // with its "x", and so is the row of empty cells. The sheet is found although the case
    // differs.
    auto rows = direct.SheetTable("heroes");
    ASSERT_EQ(rows.size(), 1u);
    EXPECT_EQ(rows[0].cells.size(), 2u);
    EXPECT_EQ(rows[0].Cell("name"), "bob");
    direct.result[0].data[0].data = {"id", "id"};
    EXPECT_THAT(FailureOf([&] { direct.SheetTable("heroes"); }), HasSubstr("two columns id"));

    auto script = DataReader::Deserialize<GoogleSheetData>(
        R"({"version":1,"sheets":[{"name":"Heroes","data":[{"columns":[{"key":"a","value":"1"},{"key":"a","value":"2"}]},)"
        R"({"columns":[]}]}]})");
    // This export has the opposite rules: an empty row is kept, a repeated key takes the last
    // value instead of failing, and the name must match in case.
    EXPECT_EQ(script.SheetTable("Heroes").size(), 2u);
    EXPECT_EQ(script.SheetTable("Heroes")[0].Cell("a"), "2");
    EXPECT_EQ(FailureOf([&] { script.SheetTable("heroes"); }), "Sheet heroes not found");
}
