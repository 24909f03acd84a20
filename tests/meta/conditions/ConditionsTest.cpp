/*
 * Asks the condition checker about a player whose progress is written straight into the state. A
 * question is a small JSON record, a name from the balance or a shop item, and the answer also
 * carries what was found, such as gear or a hero who lags behind. The checker works on the same
 * balance object that the tests change, so conditions added after its construction are found too.
 * Overrides set by hand are shared state as well and are kept apart from the records themselves.
 */
#include "core/time/TimeUtils.h"
#include "engine/base/Time.h"
#include "meta/conditions/ConditionChecker.h"
#include "settings/balance/DataReader.h"
#include "settings/flags/ABProviderModule.h"
#include "state/StateGame.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

/// A player in level 3 and in his fifth session. He has a pair of socks of level 2, which a hero wears.
class Conditions : public StateGame {
protected:
    // The numbers are the reference for all bounds below, so changing one shifts several
    // expectations. The hero levels 5 and 4, for example, make 4 + 3 = 7 upgrades.
    Conditions() {
        state->level->current = 3;
        state->miscData.maxSection = 12;
        state->hardMode.maxSection = 2;
        state->level->last_world = 2;
        *state->statisticData = {.sessionId = 5, .killedMonstersCount = 40, .startCompanyCount = 2};
        state->heroes.At("archer") = {.level = 5, .rating = 2, .name = "archer"};
        state->heroes.At("mage") = {.level = 4, .rating = 2, .name = "mage"};
        Runtime::ResourceSettings().keys->SetValue(10);
        socks = Give("Socks", GearQuality::Common, 2, "archer", GearSlotName::SockLeft);
    }
    // A field that is missing from the text asks for nothing, so an empty record holds.
    ConditionResult Check(const std::string& asked) {
        return checker.CheckCommon(DataReader::Deserialize<ConditionBalanceData>(asked));
    }

    std::shared_ptr<EquipGear> socks;
    EconomyBalanceData& economy = balance.data.economyBalanceData;
    ConditionChecker checker{economy, [] { return std::vector<std::string>{"archer", "mage"}; }};
};

TEST_F(Conditions, AskForTheProgressOfThePlayer) {
    // The override is static and not part of the fixture, so it is set here instead of relying on
    // what was there before.
    ABProviderModule::ConfigOverride()[ABProviderModule::closeCinemaForNotPaying] = true;
    // Most bounds are asked from both sides. "Higher" and "Lower" are strict: section 12 is higher
    // than 11 but not than 12. Level 3 is being played, so only 2 counts as passed. Counts are
    // goals that are met when reached: 40 kills satisfy 40. The last case has one field that holds
    // and one that doesn't, and all of them must hold.
    struct {
        const char* asked;
        bool holds;
    } cases[] = {
        {"{}", true},
        {R"({"levelPassed":2})", true},
        {R"({"levelPassed":3})", false},
        {R"({"currentLevel":3})", true},
        {R"({"currentLevel":2})", false},
        {R"({"levelLower":4})", true},
        {R"({"levelLower":3})", false},
        {R"({"maxSectionHigher":11})", true},
        {R"({"maxSectionHigher":12})", false},
        {R"({"hardModeMaxSectionHigher":1})", true},
        {R"({"hardModeMaxSectionHigher":2})", false},
        {R"({"sessionNumHigher":4})", true},
        {R"({"sessionNumHigher":5})", false},
        {R"({"inGameNow":false})", true},
        {R"({"inGameNow":true})", false},
        {R"({"currentSectionNum":0})", false},
        {R"({"featureEnabled":"preboosters_enabled"})", ABProviderModule::GetPreBoostersEnabled()},
        {R"({"slotsEnabled":true})", false},
        {R"({"hasKeysChest":true})", true},
        {R"({"hasKeysChest":false})", false},
        {R"({"isPayingUser":false})", true},
        {R"({"isPayingUser":true})", false},
        {R"({"isCinemaOpened":true})", true},
        {R"({"isCinemaOpened":false})", false},
        // The value of this field doesn't matter: it is enough that the field exists.
        {R"({"hasAnyDressedGear":false})", true},
        {R"({"hasNotDressedGear":true})", false},
        {R"({"hasAnyUpgradedGear":true})", true},
        {R"({"canUpgradeAnyGear":true})", false},
        {R"({"canFuseAnyGear":true})", false},
        {R"({"killMonstersCount":40})", true},
        {R"({"killMonstersCount":41})", false},
        {R"({"startCompanyCount":2})", true},
        {R"({"unlockedHeroesCount":2})", true},
        {R"({"upgradeHeroesCount":7})", true},
        {R"({"upgradeHeroesCount":8})", false},
        {R"({"joinSocialDiscord":false})", false},
        {R"({"levelPassed":2,"killMonstersCount":41})", false},
    };
    // The text of the question is printed because the line number would be the same for every
    // case.
    for (auto& one : cases) EXPECT_EQ(Check(one.asked).IsSatisfied, one.holds) << one.asked;

    ABProviderModule::ConfigOverride()[ABProviderModule::closeCinemaForNotPaying] = false;
    // The same question failed while the flag was on.
    EXPECT_TRUE(Check(R"({"isCinemaOpened":false})").IsSatisfied);
}

TEST_F(Conditions, SayWhatTheyFound) {
    // Two goals in one record, but the result has room for one pair of numbers: that of the kills
    // stands, 40 of 50.
    auto goals = Check(R"({"fuseGearCount":9,"killMonstersCount":50})");
    EXPECT_EQ(goals.achievementCurrentValue, 40);
    EXPECT_EQ(goals.achievementTargetValue, 50);
    EXPECT_EQ(Check(R"({"hasAnyUpgradedGear":true})").TargetGearId, socks->id);

    // Three common rings can be fused, while two rare ones are too few. The result is a list of
    // groups, so the three ids are expected together as its only element.
    std::vector<std::string> rings;
    for (int i = 0; i < 3; ++i) rings.push_back(Give("Ring")->id);
    for (int i = 0; i < 2; ++i) Give("Ring", GearQuality::Rare);
    EXPECT_THAT(Check(R"({"canFuseAnyGear":true})").TargetGearIds, ElementsAre(rings));

    // Coins and receipts for rings now allow an upgrade of a ring, but the receipts are of no use
    // for the socks.
    Runtime::ResourceSettings().coins->SetValue(10);
    Runtime::ResourceSettings().Receipts(GearType::Ring).SetValue(2);
    auto gear = Check(R"({"canUpgradeAnyGear":true,"hasAnyUpgradedGear":true})");
    // Both fields find a gear, the ring to upgrade and the upgraded socks. The ring is the one
    // reported.
    EXPECT_EQ(gear.TargetGearId, rings[0]);
}

TEST_F(Conditions, AreFoundByNameAndDecidedByHand) {
    // The player is in level 3, so "far" fails and "near" holds.
    economy.conditions["far"].levelPassed = 9;
    economy.conditions["near"].levelPassed = 1;
    EXPECT_FALSE(checker.CheckCommon("nowhere").IsSatisfied);
    // An unknown name fails when asked alone but is passed over in a list with a known one. The
    // known ones must all hold.
    EXPECT_TRUE(checker.CheckCommon(std::vector<std::string>{"nowhere", "near"}).IsSatisfied);
    EXPECT_FALSE(checker.CheckCommon(std::vector<std::string>{"near", "far"}).IsSatisfied);

    checker.SetDebugConditionOverride("far", true);
    EXPECT_TRUE(checker.CheckCommon("far").IsSatisfied);
    // The second argument leaves the override out and asks for the real progress.
    EXPECT_FALSE(checker.CheckCommon("far", true).IsSatisfied);
    // An override belongs to the named condition, not to its content.
    EXPECT_FALSE(Check(R"({"levelPassed":9})").IsSatisfied) << "another record that asks the same";
    checker.ClearDebugConditionOverride();
    EXPECT_FALSE(checker.CheckCommon("far").IsSatisfied);
}

TEST_F(Conditions, OfAnOfferAskForHeroesWhoLagBehind) {
    // The item's group has a condition that can't be met at level 3, which shows whether the
    // group's conditions are used.
    ShopItemBalanceData item{.id = "help", .group = "heroes"};
    economy.groups["heroes"].conditions = {"never"};
    economy.conditions["never"].levelPassed = 99;
    EXPECT_TRUE(checker.CheckShop(item).IsSatisfied) << "an item without conditions isn't bound by its group's";

    economy.conditions["lag"].anyLaggingHero = true;
    economy.conditions["mage"].laggingHero = "mage";
    economy.conditions["knight"].laggingHero = "knight";
    item.availability.conditions = {"lag"};
    // The archer has level 5 and the mage 4. A hero lags only from a gap of more than one level.
    EXPECT_FALSE(checker.TryGetLaggingHeroData(item).IsSatisfied) << "one level behind is nothing";

    // Now the gap is two levels.
    state->heroes.At("mage").level = 3;
    Runtime::ResourceSettings().coins->SetValue(100);
    auto lag = checker.CheckShop(item);
    // The item isn't satisfied, yet the result still carries the data of the hero who lags, so a
    // caller can't take missing satisfaction for missing data.
    EXPECT_FALSE(lag.IsSatisfied);
    ASSERT_TRUE(lag.LaggingHeroData);
    EXPECT_EQ(lag.LaggingHeroData->HeroName, "mage");
    EXPECT_EQ(lag.LaggingHeroData->CompetitorName, "archer");
    // The two upgrades from level 3 to 5 cost 199 and 249 coins. The player has 100, so 348 are
    // missing.
    EXPECT_EQ(lag.LaggingHeroData->CoinsNotEnoughCount, 199 + 249 - 100);
    // From here on the conditions name a certain hero instead of any.
    item.availability.conditions = {"mage"};
    EXPECT_TRUE(checker.TryGetLaggingHeroData(item).IsSatisfied);
    item.availability.conditions = {"knight"};
    EXPECT_FALSE(checker.TryGetLaggingHeroData(item).IsSatisfied) << "he isn't the player's yet";
}

TEST_F(Conditions, OfAnOfferAskForAPauseSinceItWasBought) {
    Engine::Time().SetWallClock(1'700'000'000'000);
    economy.conditions["pause"].pauseBetweenOffer = {5000};
    ShopItemBalanceData item{.id = "gems", .availability = {.conditions = {"pause"}}};
    EXPECT_FALSE(checker.CheckShop(item).IsSatisfied) << "not before the first purchase";
    // The record holds the time of the last purchase. The pause is in milliseconds and its bound
    // is included: 4999 is too short and 5000 is enough.
    state->shopData->purchasedLimited["gems"] = {TimeUtils::Now() - 4999, 1};
    EXPECT_FALSE(checker.CheckShop(item).IsSatisfied);
    state->shopData->purchasedLimited["gems"] = {TimeUtils::Now() - 5000, 1};
    EXPECT_TRUE(checker.CheckShop(item).IsSatisfied);
}
