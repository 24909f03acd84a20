/*
 * Tests how rewards are listed, rolled, merged and granted, and that a reward which can't be
 * granted whole changes nothing. GrantingTest prepares a balance in which chance has little left
 * to decide, and connects the currencies, the statistics and GiveRewardHelper. Told turns a reward
 * list into one line of text, and Rolled rolls a box and does the same, so a test can compare a
 * whole reward at once. Other tests read the player's resources, the saved state, the recorded
 * statistics lines or the engine's errors.
 */
#include "core/GameServices.h"
#include "core/GrantStep.h"
#include "meta/rewards/GivePreboosterHelper.h"
#include "meta/rewards/GiveRewardHelper.h"
#include "meta/rewards/ResourceReward.h"
#include "meta/rewards/RewardItems.h"
#include "meta/rewards/RollRewardHelper.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "online/analytics/RewardStatData.h"
#include "online/analytics/StatModule.h"
#include "state/StateGame.h"
#include "state/currencies/CommonRewardModel.h"
#include "state/currencies/CurrencyModule.h"
#include "state/gear/EquipAbility.h"
#include "state/heroes/CharacterProgression.h"
#include "state/saving/PlayerStateFile.h"
#include "support/HeardStats.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

using Element = RewardElementBalanceData;

// An item whose class has no branch here shows only its type. Gear shows its quality and not its
// name, so two different rare pieces look the same.
std::string Told(const RewardList& items) {
    std::string all;
    for (auto& item : items) {
        all += (all.empty() ? "" : ", ") + NameOf(item->Type()) + " ";
        if (auto* it = dynamic_cast<SimpleResourceRewardData*>(item.get())) all += std::to_string(it->Value);
        if (auto* it = dynamic_cast<PartRewardData*>(item.get())) all += it->HeroName + std::to_string(it->Value);
        if (auto* it = dynamic_cast<ReceiptRewardData*>(item.get()))
            all += NameOf(it->type) + std::to_string(it->count);
        if (auto* it = dynamic_cast<GearRewardData*>(item.get())) all += NameOf(it->model->properties.quality);
        if (auto* it = dynamic_cast<ChestRewardData*>(item.get())) all += std::to_string(it->count);
    }
    return all;
}
std::string Rolled(const LootBoxSettings& box) {
    return Told(ResourceReward::GenerateFromLootBox(LootBoxOpener::Calculate({box}, {})));
}

struct GrantingTest : StateGame {
    GrantingTest() {
        auto& data = balance.settings->data;
        data.characterQualityWeights = {{CharacterQuality::Great, 1}};
        // Equal ends of the range make a box from this row give exactly 7 coins, whereas the
        // scripted one in the next line gives 50. So the sum shows which of them was opened.
        data.lootBoxes[0].coins = {7, 7};
        data.fixedLootBoxes = {{.root = "Keys", .coins = 50, .parts = {{"mage", 2}}, .gear = {{"Ring0"}, {"Lost"}}}};
        Runtime::UnconventionalResources() = {*balance.settings, *Runtime::ConstantGameSettings().gameObjects};
    }
    static const LootBox& Box() { return Runtime::UnconventionalResources().ByName("KeysBox"); }

    ResourceSettings& has = Runtime::ResourceSettings();
    CurrencyModule currencies{has.coins, has.gems, has.keys};
    HeardStats heard;
    StatModule stats{heard, balance.data.economyBalanceData};
    GiveRewardHelper helper{currencies, stats};
};

}  // namespace

TEST_F(GrantingTest, ListsKeepTheirOrderAndMergeIntoTheFirstOfAKind) {
    Element all{.softCount = 10,
                .hardCount = -1,
                .energyCount = 2,
                .piecesCount = 3,
                .keysCount = 4,
                .piecesTarget = "mage",
                .scrolls = {{GearType::Ring, 5}},
                .gears = {{{"Hat0", GearQuality::Rare}}},
                .lootbox = {{.id = "KeysBox", .count = 3}}};
    auto listed = ResourceReward::GenerateFromRewardElementBalanceData(all);
    auto bundled = ResourceReward::GenerateFromCommonRewardBalanceData(CommonRewardModel(all));
    EXPECT_EQ(Told(listed), "Gears Rare, Chests 3, Receipts Ring5, Gems -1, Energy 2, Parts mage3, Coins 10, Keys 4");
    EXPECT_EQ(Told(bundled), "Gears Rare, Chests 3, Receipts Ring5, Energy 2, Parts mage3, Coins 10, Keys 4");

    auto merged = ResourceReward::MergeRewardData(bundled, listed);
    // Amounts are added to the first item of a kind, such as 10 + 10 coins and 5 + 5 ring
    // receipts. The second chest item raises the count by one, from 3 to 4. Gear is not merged,
    // and the gems come last because the first list has none.
    EXPECT_EQ(Told(merged),
              "Gears Rare, Chests 4, Receipts Ring10, Energy 4, Parts mage6, Coins 20, Keys 8, Gears Rare, Gems -1");
    // Both lists hold the same object, so merging has also changed the coins in `bundled` to 20.
    EXPECT_EQ(merged[5], bundled[5]);
    EXPECT_EQ(Told(ResourceReward::GenerateFromCoinsAndKeys(0, 5)), "Keys 5");
    EXPECT_EQ(FailureOf([] { ResourceReward::GenerateFromRewardElementBalanceData({.gears = {{{"Lost"}}}}); }),
              "Gear Lost not found");
}

TEST_F(GrantingTest, AChestItemOpensOneBoxAndWhatIsOnlyShownGrantsNothing) {
    // The item has a count of 3, but 50 coins are one box. The count of opened boxes stays at 0 as
    // well, whereas a box in a granted bundle is counted.
    ChestRewardData(Box(), 3).Apply();
    EXPECT_EQ(has.coins->Value(), 50);
    EXPECT_EQ(state->economyData->GetLootBoxCountByRootName("Keys"), 0);

    SimpleResourceRewardData(1, RewardType::Parts).Apply();
    MetaboostRewardData boost("MyDoubleWinLoot", 1);
    boost.Apply();
    EXPECT_EQ(boost.metaboostType, MetaboostType::X2Loot);
    EXPECT_EQ(boost.settings.id, "");
    EXPECT_TRUE(
        RewardStatData::Of({{std::make_shared<SimpleResourceRewardData>(2, RewardType::Keys), {}}}).IsNoReward());
    EXPECT_THAT(engine.TakeErrors(),
                ElementsAre("Not implemented: Parts", "Not implemented", "Unknown reward type: Keys"));
}

TEST_F(GrantingTest, ABoxHoldsWhatItsRowSays) {
    using enum GearQuality;
    // A range with chance 0 gives nothing, so the fallback quality fills both places.
    EXPECT_EQ(Rolled({.gearRanges = {{0, Epic, {2, 2}}}, .gearAmount = 2, .fallbackGearQuality = Great}),
              "Gears Great, Gears Great");
    // 1.5 becomes 2 epic pieces, the range 0 to 0 gives none, and the third range wants 3 but only
    // 3 - 2 = 1 place is left.
    EXPECT_EQ(
        Rolled({.gearRanges = {{100, Epic, {1.5f, 1.5f}}, {100, Great, {0, 0}}, {100, Rare, {3, 3}}}, .gearAmount = 3}),
        "Gears Epic, Gears Epic, Gears Rare");
    EXPECT_EQ(Rolled({.gearAmount = 3}), "");
    EXPECT_EQ(Rolled({.coins = {1, 1},
                      .gems = {2, 2},
                      .energy = {3, 3},
                      .partsCharactersCount = 2.9f,
                      .characterRange = {4, 4},
                      .receiptsAmount = {5, 5},
                      .receiptsRange = {{1, GearType::Socks}}}),
              "Coins 1, Gems 2, Energy 3, Parts archer4, Receipts Socks5")
        << "once each, and the mage can't be shown";
    // The three linked boxes replace the box's own content: 3 * 7 = 21 coins and no gems. The
    // scripted 50 coins aren't used here.
    EXPECT_EQ(Rolled({.gems = {9, 9}, .overrideContentLink = {"KeysBox", 3}}), "Coins 21");

    LootBoxSettings parts{.partsCharactersCount = 1, .characterRange = {1, 1}, .excludedHeroes = {"archer"}};
    EXPECT_EQ(Rolled(parts), "Parts archer1") << "he is the player's";
    // Without a rating he no longer belongs to the player, so his exclusion holds and no hero is
    // left.
    Runtime::PlayerSettings().GetCharacterProgression("archer").rating.SetValue(0);
    EXPECT_EQ(Rolled(parts), "");
}

TEST_F(GrantingTest, ABundleIsGrantedOnceAndReportsItsFirstHeroAndReceipt) {
    CommonRewardModel bundle(
        {{.softCount = 100, .piecesCount = 5, .piecesTarget = "archer", .scrolls = {{GearType::Ring, 2}}},
         {.piecesCount = 3, .piecesTarget = "knight", .scrolls = {{GearType::Socks, 1}}, .ability = "ability3"},
         {.gears = {{{"Hat0"}}}, .lootbox = {{.id = "KeysBox", .count = 3}}}});
    auto copy = bundle;
    helper.GiveReward(copy, CurrencyEarnedSources::achievement);
    // The copy was granted, yet the original's actions are already clear: copies share that state,
    // and applying the actions again adds nothing.
    for (auto& action : bundle.LootBoxActions()) {
        EXPECT_TRUE(action.ApplyClear);
        action.Apply();
    }
    auto saved = LoadPlayerState();
    // 100 from the bundle and 50 from one scripted box, although the lootbox has a count of 3.
    EXPECT_EQ(saved.resources->coins, 150);
    EXPECT_EQ(saved.heroes.At("knight").parts, 3);
    EXPECT_EQ(saved.resources->receipts.At(GearType::Socks), 1);
    EXPECT_EQ(saved.equipmentData->list.size(), 2u);
    EXPECT_EQ(saved.economyData->GetLootBoxCountByRootName("Keys"), 1);
    auto lines = heard.Take();
    ASSERT_THAT(lines, ElementsAre(StartsWith("currency_earned source=achievement energy=0 coins=150"),
                                   StartsWith("material_earned"), StartsWith("item_get")));
    EXPECT_THAT(lines[0], testing::AllOf(HasSubstr("archer"), HasSubstr("mage"), testing::Not(HasSubstr("knight"))));
    EXPECT_EQ(Told(ResourceReward::GenerateFromLootBox(LootBoxOpener::Calculate(Box()))), "Coins 7")
        << "the script has run out";
}

TEST_F(GrantingTest, WhatCannotBeFoundGrantsNothingAndCostsNothing) {
    for (Element wrong :
         {Element{.gears = {{{"Lost"}}}}, {.piecesCount = 1, .piecesTarget = "Lost"}, {.lootbox = {{.id = "Lost"}}}}) {
        // The wrong element comes after a right one, so everything must be looked up before the 5
        // coins or the hat are granted.
        CommonRewardModel bundle({{.softCount = 5, .gears = {{{"Hat0"}}}}, wrong});
        EXPECT_THAT(FailureOf([&] { helper.GiveReward(bundle, {}); }), HasSubstr("Lost"));
    }
    has.keys->SetValue(10);
    // The player has exactly the price. The link must be resolved before the keys are taken, or
    // they would be lost with the failure.
    LootBox broken{.settings = {.priceKeys = 10, .overrideContentLink = {"Lost"}}};
    EXPECT_THAT(FailureOf([&] { LootBoxOpener::Instance().Open(broken, {}, {}); }), HasSubstr("Lost"));
    EXPECT_FALSE(LootBoxOpener::Instance().Open({.settings = {.priceKeys = 10, .priceGems = 6}}, {}, {}));
    EXPECT_EQ(has.keys->Value(), 10);
    EXPECT_EQ(has.coins->Value(), 0);
    EXPECT_TRUE(Runtime::EquipData().Gear().empty());
}

TEST_F(GrantingTest, NothingIsSavedUntilTheOutermostStepEnds) {
    GameServices::SaveState();
    {
        GrantStep claim;
        helper.GiveReward(CommonRewardModel(Element{.softCount = 5}), {});
        // Even this explicit save waits while `claim` exists, so the file keeps the old 0 coins.
        // The end of the block ends the step and writes the 5.
        GameServices::SaveState();
        EXPECT_EQ(LoadPlayerState().resources->coins, 0);
    }
    EXPECT_EQ(LoadPlayerState().resources->coins, 5);
}

TEST_F(GrantingTest, PreboostersComeAllOrNone) {
    GivePreboosterHelper::Give({"ability1", "lost"});
    EXPECT_THAT(engine.TakeErrors(), ElementsAre("!!! NOT VALID PREBOOSTER ID !!! ability1,lost"));
    EXPECT_THAT(FailureOf([] { GivePreboosterHelper::Give({"ability1", ""}); }), HasSubstr("_ids"));
    // The same id twice makes one item with 2. That it isn't more shows that the first two calls
    // gave nothing.
    GivePreboosterHelper::Give({"ability1", "ability3", "ability1"});
    std::vector<std::string> owned;
    for (auto& item : Runtime::EquipData().Equipment()) owned.push_back(item->Id());
    EXPECT_THAT(owned, ElementsAre("ability1;2", "ability3;1"));
}

TEST_F(GrantingTest, RolledReceiptsAreNeverForHatsAndPartsOnlyForHisHeroes) {
    int sum = 0;
    for (auto& element : RollRewardHelper::RollScrolls(200)) {
        EXPECT_NE(element.scrolls->scrollsType, GearType::Hat);
        sum += element.scrolls->scrollsCount;
    }
    EXPECT_EQ(sum, 200);
    EXPECT_THAT(CommonRewardModel(RollRewardHelper::RollParts(40)).Pieces(), ElementsAre(testing::Pair("archer", 40)));
}

TEST_F(GrantingTest, DisplayCopiesOfPartsWaitWhileLocked) {
    auto& shown = has.TempViewMagicParts("mage");
    has.MagicParts("mage").SetValue(4);
    // The lock keeps the displayed number at 0 though the player already has 4 parts. After
    // unlocking, a sync brings it up to date.
    has.SetTempViewMagicPartsLocked(true);
    has.SyncTempViewMagicParts();
    EXPECT_EQ(shown.Value(), 0);
    has.SetTempViewMagicPartsLocked(false);
    has.SyncTempViewMagicParts();
    EXPECT_EQ(shown.Value(), 4);
}

TEST_F(GrantingTest, AWrongDigitInTheBalanceGrantsManyPiecesWithoutFreezingTheGame) {
    // Two billion still fits into a 32-bit int, whose maximum is 2,147,483,647, so the limit is
    // tested and not an overflow.
    constexpr int billions = 2'000'000'000, most = RollRewardHelper::mostAtOnce;
    int receipts = 0;
    for (auto& element : RollRewardHelper::RollScrolls(billions)) receipts += element.scrolls->scrollsCount;
    EXPECT_EQ(receipts, most);
    EXPECT_EQ(RollRewardHelper::RollParts(billions).at(0).piecesCount, most);
    constexpr float many = 2e9f;
    auto told = Rolled({.gearRanges = {{100, GearQuality::Rare, {many, many}}},
                        .gearAmount = billions,
                        .receiptsAmount = {many, many},
                        .receiptsRange = {{1, GearType::Ring}}});
    EXPECT_THAT(told, HasSubstr("Ring" + std::to_string(most)));
    // Each piece adds the 12 characters of "Gears Rare, ", so fewer than about 8400 pieces were
    // made instead of two billion.
    EXPECT_LT(told.size(), 100'000u);
}
