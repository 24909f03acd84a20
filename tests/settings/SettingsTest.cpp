/*
 * Checks how settings and balance data turn into text and back, and how a few values in them are
 * interpreted. Settings has its own JSON form through ToJson and FromJson, while DataReader serves
 * both kinds of data with a form that writes enums by name. The remaining tests derive gear from
 * the names of drops and round random amounts.
 */
#include "settings/schema/Settings.h"

#include "settings/balance/BalanceData.h"
#include "settings/balance/DataReader.h"
#include "support/TestEngine.h"

using testing::HasSubstr;

TEST(Settings, TheTwoJsonFormsDiffer) {
    Settings settings;
    settings.levels.resize(1);
    settings.levels[0].world = WorldType::Lava;
    settings.enemies.resize(1);
    settings.enemies[0].health = 50.5f;
    settings.enemies[0].color = {1, 1, 1, 0};
    auto text = settings.ToJson();
    // This form writes the enum as its number, the other one below as "Lava". A text made by one
    // isn't interchangeable with that of the other.
    EXPECT_THAT(text, HasSubstr(R"("world":3)"));
    EXPECT_THAT(text, HasSubstr(R"("color":{"r":1.0,"g":1.0,"b":1.0,"a":0.0})"));
    // A plain number assigned in code is written as an object with a type and a value.
    EXPECT_THAT(text, HasSubstr(R"("health":{"type":1,"value":50.5})"));
    EXPECT_EQ(Settings::FromJson(text, "settings.json").ToJson(), text);
    EXPECT_THAT(DataReader::Serialize(settings), HasSubstr(R"("world":"Lava")"));
}

TEST(Settings, EconomyRecordsKeepWhatATextLacks) {
    auto balance = DataReader::Deserialize<BalanceData>(R"({"economyBalanceData": {
        "adPlaces": {"revive": {"settings": [{"Key": 0, "Value": {"cooldownRegularSeconds": 60}}]}},
        "conditions": {"pause": {"pauseBetweenOffer": "1.02:03:04", "levelPassed": 0}},
        "dailyReward": {"progressions": [{"elements": [{"softCount": 10}]}]}}})");
    auto& economy = balance.economyBalanceData;
    EXPECT_EQ(economy.adPlaces.Find(AdvPlacement::revive)->settings.Find(0)->cooldownRegularSeconds, 60);
    // One day, 2 hours, 3 minutes and 4 seconds: 86,400 + 7,200 + 180 + 4 = 93,784 seconds.
    EXPECT_EQ(economy.conditions.Find("pause")->pauseBetweenOffer.milliseconds, 93'784'000);
    // A zero in the text is kept apart from a field that is missing, which stays without a value.
    // The weight further down is missing too, but has a default of 1.
    EXPECT_EQ(economy.conditions.Find("pause")->levelPassed, 0);
    EXPECT_EQ(economy.conditions.Find("pause")->currentLevel, std::nullopt);
    EXPECT_EQ(economy.dailyReward.progressions[0].elements[0].weight, 1);
    EXPECT_THAT(DataReader::Serialize(balance), HasSubstr(R"("pauseBetweenOffer":"1.02:03:04")"));
    // Each part has its range: hours end at 23 and seconds at 59, so a whole day has to go into
    // the part before the dot. Signs, letters and missing parts are refused too.
    for (auto* bad : {"", "1:2", "24:00:00", "-1:00:00", "1.2.3:4:5", "00:00:60", "a:b:c"})
        EXPECT_THAT(FailureOf([&] { ReadAs<TimeSpan>(Value(bad)); }), HasSubstr("wanted")) << bad;
}

TEST(Settings, NamesOfDropsTellWhatTheyAre) {
    struct {
        const char* name;
        GearType type;
        GearQuality quality;
    } const drops[] = {{"EpicRing", GearType::Ring, GearQuality::Epic},
                       {"rare_socks", GearType::Socks, GearQuality::Rare},
                       {"Pants", GearType::Pants, GearQuality::Common},
                       {"GreatMedallion", GearType::Medallion, GearQuality::Great},
                       {"Belt", GearType::Hat, GearQuality::Common}};
    // The quality may be joined to the type or set off by an underscore, in either case of
    // letters. A name without a quality is Common, and "Belt", which names none of the types here,
    // ends as a Hat.
    for (auto& [name, type, quality] : drops) {
        LevelSectionDrop drop;
        drop.name = name;
        EXPECT_EQ(drop.ParseGear().type, type) << name;
        EXPECT_EQ(drop.ParseGear().quality, quality) << name;
        EXPECT_EQ(drop.ParseReceipt(), type) << name;
    }
}

TEST(Settings, AmountsRoundHalvesToTheEvenNeighbour) {
    TestEngine test;
    // Equal ends take chance out of the result. Rounding halves up would give 3 here, and cutting
    // off the fraction would give 3 in the next line, so the pair allows only rounding to even.
    EXPECT_EQ((RangeProperty{2.5f, 2.5f}.RandomInt()), 2);
    EXPECT_EQ((RangeProperty{3.5f, 3.5f}.RandomInt()), 4);
}
