/*
 * Plays the shop's screens like a user: a test gives the catalogue as text, opens the shop, then
 * taps, waits and expects through short scripts. Objects are found by name across the open scenes,
 * and an item's id is also the name of its card. Show brings up the popup at once; a test that
 * must prepare something first calls Open and reaches the shop by its own route. What Own puts in
 * the purse and the state of the item models decide where a tap leads. The last two tests check
 * texts and the geometry of the card fan without showing the shop.
 */
#include <fmt/format.h>

#include "core/GameSceneManager.h"
#include "engine/text/Terms.h"
#include "engine/world/Assets.h"
#include "engine/world/Scenes.h"
#include "meta/rewards/RewardItems.h"
#include "meta/shop/ShopGame.h"
#include "settings/flags/ABProviderModule.h"
#include "state/heroes/PlayerSettingsSync.h"
#include "ui/screens/rewards/ResourceRewardPopup.h"
#include "ui/screens/rewards/previews/BaseRewardPreview.h"
#include "ui/screens/rewards/slides/SlideKinds.h"
#include "ui/screens/shop/ShopTabController.h"
#include "ui/screens/shop/ShopTutorial.h"
#include "ui/screens/shop/cards/ShopHeroCards.h"
#include "ui/screens/shop/dialogs/ChestDetailsPopup.h"
#include "ui/screens/shop/offers/FlyingCard.h"
#include "ui/screens/shop/offers/ShopSpecialCard.h"

namespace {

/// The whole shop as a popup, with items that the test defines.
class ShopViews : public ShopGame {
protected:
    // The catalogue goes in before the popup opens, because the cards are made from it. The wait
    // lets the popup settle before a script taps anything.
    void Show(std::string_view items) {
        Open(items);
        GameSceneManager::OpenShopPopup(ShopCategory::Gems, [this] { ++closings; });
        Play("wait 0.6");
    }
    /// Finds an object by its name, even if it is inactive. If several scenes have one, it is taken from the newest.
    static Object* Find(std::string_view name) {
        auto& scenes = Engine::Scenes().All();
        for (auto scene = scenes.rbegin(); scene != scenes.rend(); ++scene)
            for (auto* root : (*scene)->Roots())
                if (auto* found = root->FindDeep(name)) return found;
        return nullptr;
    }
    // Keeps the order of the children, so a comparison with ElementsAre checks the order of the
    // cards as well as their names.
    static std::vector<std::string> NamesIn(const Object& parent) {
        std::vector<std::string> names;
        for (auto* child : parent.Children()) names.push_back(child->name);
        return names;
    }
    static bool IsOpen(std::string_view scene) { return Engine::Scenes().IsOpen(scene); }
    // Dereferences the result without a check, so the shop has to be open when this is called.
    static ShopTabController& Tab() { return *Engine::Scenes().FindFirst<ShopTabController>(); }

    // Counts the calls of the closing callback, so that a test can tell one call from none or two.
    int closings = 0;
};

// The amounts of a and c are fixed because both bounds are equal. The range of b is so wide, 20 to
// 9000, that two rolls hardly ever agree. The hidden item must not get a card.
constexpr auto threePacks = R"(
- {id: a, type: Coins, category: Coins, reward: {coins: {amountFrom: 10, amountTo: 10}}, price: {gems: 5}}
- {id: b, type: Coins, category: Coins, reward: {coins: {amountFrom: 20, amountTo: 9000}}, price: {gems: 9}}
- {id: c, type: Coins, category: Coins, reward: {coins: {amountFrom: 30, amountTo: 30}}, price: {gems: 12}}
- {id: secret, type: Coins, category: Coins, reward: {coins: {amountFrom: 1, amountTo: 1}}, availability: {hided: true}}
)";

}  // namespace

TEST_F(ShopViews, CardsComeAndGoWithTheirItemsInTheOrderOfTheCatalogue) {
    Show(threePacks);
    auto& cards = *Find("CoinsSection")->FindChild("Content");
    EXPECT_THAT(NamesIn(cards), testing::ElementsAre("a", "b", "c"));
    // The popup was opened at Gems, but no pack belongs to that category, so its section stays
    // off.
    EXPECT_FALSE(Find("GemsSection")->IsActive());

    for (auto* id : {"a", "b", "c"}) Item(id).AvailableModel.exist.SetValue(false);
    EXPECT_FALSE(cards.IsActive());
    // The items return in another order than the catalogue's. A card that was simply appended
    // would give c, a, b.
    for (auto* id : {"c", "a", "b"}) Item(id).AvailableModel.exist.SetValue(true);
    EXPECT_TRUE(cards.IsActive());
    EXPECT_THAT(NamesIn(cards), testing::ElementsAre("a", "b", "c"));

    for (int round = 0; round < 5; ++round) {
        Tab().TestChangeItems();
        test->Frames();
        // Find also returns inactive objects, so a card that is merely switched off fails here
        // when its item doesn't exist.
        for (auto* id : {"a", "b", "c"}) EXPECT_EQ(bool(Find(id)), Item(id).AvailableModel.exist.Value());
    }
}

TEST_F(ShopViews, EveryItemOfTheGameHasACardAndASection) {
    Show("");
    for (auto& item : Shop().GetShopItems()) {
        // Items that are unavailable at the moment need a card too, so each one is made to exist
        // first.
        item->AvailableModel.exist.SetValue(true);
        EXPECT_TRUE(ShopItemView::GetPrefabByType(item->Type) && Find(item->id)) << item->id;
    }
}

TEST_F(ShopViews, ACardFollowsANewRoll) {
    Show(threePacks);
    int before = Item("b").RewardModel.softAmount;
    // The saved state is emptied before the update, so the new amount can't be read back from
    // there.
    Saved() = {};
    Item("b").RewardModel.UpdateModel();
    // With an equal amount the check of the text would pass even if the card had ignored the roll,
    // so the test stops here in that case.
    ASSERT_NE(Item("b").RewardModel.softAmount, before);
    Play(fmt::format("expect text b/Amount {}", Item("b").RewardModel.softAmount));
}

TEST_F(ShopViews, WhatNoPackCoversLeadsToTheSection) {
    Open(threePacks);
    Own(0, 0);
    // Set to something other than the main menu, so that the last check proves that closing the
    // shop puts it back.
    Shop().OpenShopOrigin = OpenShopOrigin::revive;
    // The three packs give at most 10 + 9000 + 30 = 9040 coins, far less than 99,999, so the shop
    // itself opens instead of an offer for one pack.
    GameSceneManager::OpenInsufficentPopup(ShopItemType::Coins, 99'999, [this] { ++closings; });
    // Pack a costs 5 gems and the purse is empty, so the confirmation ends in a second refusal,
    // this time about gems.
    Play("wait 0.4\nexpect text GlobalMessage/Words \"Not enough coins\"\ntap a\nwait 0.6\ntap Confirm\nwait 0.1");
    Play("expect text GlobalMessage/Words \"Not enough gems\"");
    EXPECT_FALSE(IsOpen("ConfirmPurchase"));
    Play("tap ShopPopup/Close\nwait 0.1");
    // The callback given to the insufficient popup is handed on to the shop and runs once, when
    // the shop closes.
    EXPECT_EQ(closings, 1);
    EXPECT_EQ(Shop().OpenShopOrigin, OpenShopOrigin::main_menu);
}

TEST_F(ShopViews, ARefusalSpeaksHisLanguage) {
    Show(threePacks);
    Own(0, 0);
    // The language changes while the shop is already open, so the refusal has to look up its words
    // when it is shown.
    Engine::Terms().SetLanguage("Spanish");
    Play("tap a\nwait 0.6\ntap Confirm\nexpect text GlobalMessage/Words \"No tienes suficientes gemas\"");
    // These reasons aren't reached by tapping here, so it is only checked that each has words in
    // the current language.
    for (auto reason : {CantBuyReason::NoAdAvailable, CantBuyReason::NoInternet, CantBuyReason::NoEnoughSoft})
        EXPECT_NE(Engine::Terms().Find(ShopModule::CantBuyReasonToText(reason)), "");
    GameSceneManager::ClosePopupByName("ShopPopup");
    // None of the packs belongs to Energy, so opening the shop there brings a message about
    // resources in general.
    GameSceneManager::OpenShopPopup(ShopCategory::Energy, {});
    Play("expect text GlobalMessage/Words \"No tienes suficientes recursos\" within 1");
}

TEST_F(ShopViews, AnItemWithoutACardIsLoggedAndAPurchaseThatThrowsLeavesNothingCovered) {
    Show(std::string(threePacks) + "- {id: odd, type: Booster, category: Coins, reward: {gems: {amountFrom: 1}}}");
    // Taking the errors also removes them, which lets the last check demand exactly one error, the
    // one of the purchase.
    EXPECT_THAT(test->TakeErrors(), testing::Contains("Shop create item error: failed to init view odd"));

    RunningPurchase purchase;
    bool isLoading = false;
    // No item has this id, so the purchase throws. The success callback fails the test if it is
    // ever reached.
    purchase.Start("none",
                   {Tab(), [&](bool is) { isLoading = is; }, LoadAsset<Template>("PurchaseCover"), &Tab().Owner(), "",
                    "Shop exception"},
                   [](auto&) { FAIL(); });
    Play("expect text GlobalMessage/Words \"Sorry, something went wrong\"");
    // After the exception the purchase no longer counts as running, the loading flag is back to
    // false and the cover is gone. Anything left over would keep the shop locked.
    EXPECT_FALSE(purchase || isLoading || Find("PurchaseCover"));
    EXPECT_THAT(test->TakeErrors(), testing::ElementsAre(testing::HasSubstr("Shop exception")));
}

TEST_F(ShopViews, AnOfferThatCanBeBoughtAgainRevealsTheChestsThatWereGrantedAndGrantsNoMore) {
    Show(R"(
- {id: two, type: Special, specialOfferType: Unique, price: {gems: 10}, availability: {canBuyCount: 3, availableDuration: 180000},
   reward: {lootBoxes: [{Key: 0, Value: {id: SilverGift}}, {Key: 1, Value: {id: GoldenGift}}], energy: {amountFrom: 1, amountTo: 1},
            gems: {amountFrom: 1, amountTo: 1}, receipts: [{type: Hat, count: 1}, {type: Ring, count: 1}]}}
)");
    // Exactly the price of one purchase, and no coins, so that all coins counted below come from
    // the chests.
    Own(0, 10);
    Play("expect object two/MoreGround");
    Play(
        "expect text two/More \"+2 more\"\nexpect text two/Limit \"Bought 0 of 3\"\ntap two\nwait 1.1\ntap "
        "Deal/Buy\nwait 1");
    Play("expect text SpecialOfferDetails/Limit \"Bought 1 of 3\"");
    // Read after the purchase but before the first reveal: the chests have already been granted,
    // and the reveals may only show what is in them.
    int coins = Has().coins, shownCoins = 0, reveals = 0;
    Play("expect scene ResourceReward within 4");
    // The limit of 5 ends the loop if reveals keep coming; 3 are expected.
    for (; reveals < 5 && IsOpen("ResourceReward"); ++reveals) {
        auto& reveal = *Engine::Scenes().FindFirst<ResourceRewardPopup>();
        // Slides that aren't on show yet are inactive, so all of them are searched. This has to
        // come before the popup is tapped through, since that destroys it.
        for (auto* slide : reveal.Owner().FindAllInChildren<SimpleResourceRewardSlide>(Object::Look::All))
            if (slide->Owner().FindDeep("Name")->Find<Text>()->Value() == "Coins")
                shownCoins += std::stoi(slide->Owner().FindDeep("Words")->Find<Text>()->Value());
        // The drag starts and ends at the same point, which makes it a tap in the middle. The Ref
        // turns false when the popup is destroyed, and that ends the loop.
        for (Ref<ResourceRewardPopup> open = &reveal; open; Play("wait 0.5")) Play("drag 0.5,0.5 0.5,0.5 0.02");
    }
    EXPECT_EQ(reveals, 3) << "each chest, then all the goods";
    EXPECT_EQ(shownCoins, coins);
    // Equal to the amount before the reveals, so nothing was granted a second time.
    EXPECT_EQ(Has().coins, coins);
    EXPECT_FALSE(IsOpen("SpecialOfferDetails"));
    Play("expect text two/Limit \"Bought 1 of 3\"");
}

TEST_F(ShopViews, AnOpenOfferClosesWhenItsTimeIsUp) {
    Show(
        R"([{id: brief, type: Special, specialOfferType: Unique, price: {gems: 10}, availability: {availableDuration: 30},
              reward: {coins: {amountFrom: 5, amountTo: 5}}}])");
    Play("expect text brief/Limit \"Only once\"\ntap brief\nwait 0.1");
    // Each pass is a frame of a quarter of a second, so the 244 passes cover at most 61 seconds.
    // The loop ends early once the dialog has closed.
    for (int second = 0; second < 61 * 4 && IsOpen("SpecialOfferDetails"); ++second) test->engine.Frame(0.25f);
    EXPECT_FALSE(IsOpen("SpecialOfferDetails"));
    EXPECT_FALSE(Find("brief"));
}

TEST_F(ShopViews, NoGemsAreSoldForAnOfferThatHasJustEnded) {
    Show(R"(
- {id: brief, type: Special, specialOfferType: Unique, price: {gems: 10}, availability: {availableDuration: 30},
   reward: {coins: {amountFrom: 5, amountTo: 5}}}
- {id: pack, type: Gems, category: Gems, price: {coins: 1}, reward: {gems: {amountFrom: 50, amountTo: 50}}})");
    Own(0, 0);
    std::string buy = "tap Deal/Buy\n";
    // Without gems the first tap on Buy opens the offer of a gem pack. It is closed again, which
    // leaves the details of the special offer open.
    Play("tap brief\nwait 1.1\n" + buy + "wait 0.4\ntap BuyItem/Close\nwait 0.5");
    Pass(0.01);
    // The same tap after the end of the offer must not sell gems for something that can't be
    // bought any more.
    Play(buy + "wait 0.1\nexpect text GlobalMessage/Words \"This offer has ended.\"");
    EXPECT_FALSE(IsOpen("BuyItem") || IsOpen("SpecialOfferDetails"));
}

TEST_F(ShopViews, ABoostSaysHowLongItLastsCountsDownAndShowsItsCardAsAReward) {
    Open(R"(
- {id: endless, type: unlim_energy, category: Energy, price: {gems: 1}, reward: {metaboosters: [UnlimitedEnergy]},
   availability: {workDuration: 5400000, oneTimePerDay: true}}
- {id: twice, type: x2_loot, category: Energy, price: {gems: 1}, reward: {metaboosters: [DoubleWinLoot]}}
)");
    // Has to be set before the popup opens, which is why this test doesn't use Show. It keeps the
    // card of twice off.
    ABProviderModule::ConfigOverride()[ABProviderModule::adX2key] = false;
    GameSceneManager::OpenShopPopup(ShopCategory::Energy, {});
    Own(0, 1);
    // As milliseconds, 5400000 are 90 minutes. The text names whole hours only and cuts the rest,
    // hence 1 h.
    Play("wait 0.6\ntap endless\nwait 0.6\nexpect text Lasts \"Lasts for 1 h\"\ntap Confirm\nwait 0.1");
    EXPECT_FALSE(Find("twice")->IsActive());
    EXPECT_FALSE(Find("endless")->FindDeep("Buy")->IsActive());
    // 65 * 60 + 30 seconds are 1 h 5 min 30 s. The spare 30 seconds keep the text at 1h 5m
    // although the script waits before it looks.
    Item("endless").AvailableModel.expiresAt = TimeUtils::NowDateTime() + std::chrono::seconds(65 * 60 + 30);
    Play("wait 1.1\nexpect text endless/Running/Value \"1h 5m\"");

    // The reward knows only the name of the boost; the preview finds the shop item that grants it
    // and uses that item's card.
    auto* preview = RewardPreviews::Load().Make(MetaboostRewardData("UnlimitedEnergy", 1), Tab().Owner());
    EXPECT_TRUE(preview->Owner().FindChild("endless"));

    GameSceneManager::OpenRewardPopup({std::make_shared<MetaboostRewardData>("UnlimitedEnergy", 1)}, {}, "golden");
    Play("wait 1\ntap ResourceReward/Next\nwait 1.5");
    Play("expect text ResourceReward/Name \"Endless energy\"\nexpect object ResourceReward/Prize/endless");
    // The card takes the place of the usual picture, and it has no button because a reward isn't
    // for sale.
    EXPECT_FALSE(Find("Prize")->FindChild("Picture")->IsActive());
    EXPECT_FALSE(Find("Prize")->FindDeep("Buy")->IsActive());
}

TEST_F(ShopViews, AHerosCardShowsTheWayToHisNextRank) {
    Show(
        "[{id: parts, type: MagicParts, category: Chests, price: {coins: 1}, reward: {pieces: {count: 4, targetHero: "
        "mira}}}]");
    int goal = PlayerSettingsSync("mira").MagicPartsToNextRating();
    // A goal of zero would make the text below meaningless, so the test stops instead.
    ASSERT_GT(goal, 0);
    Play(fmt::format("expect text parts/Amount +4\nexpect text parts/Parts/Value 0/{}", goal));

    auto& tiny = *LoadAsset<Template>("ShopHeroCardTiny")->Copy(&Tab().Owner()).Find<ShopHeroCardTiny>();
    // The fields are filled after the copy was made, so the card needs a moment before it shows
    // them.
    tiny.heroName = "mira";
    tiny.amount = 7;
    Play("wait 0.1\nexpect text ShopHeroCardTiny/Count +7");
    EXPECT_EQ(tiny.Owner().FindChild("Picture")->Find<Image>()->icon, LoadAsset<Icon>("Mira"));
}

TEST_F(ShopViews, TheTutorialCoversTheShopAndChangesItsTab) {
    Open(threePacks);
    Engine::Scenes().LoadNow("Main");
    Play("wait 0.8\ntap ShopTab\nwait 0.1");
    // A reference to the icon, not a copy, so each pass of the loop sees what Refresh has just
    // set.
    auto& tabIcon = Find("ShopTab")->FindDeep("Icon")->Find<Image>()->icon;
    // First covered, then uncovered, so the second pass proves that the lock and the cover are
    // taken away again.
    for (bool isRunning : {true, false}) {
        Engine::Scenes().FindFirst<ShopTutorial>()->Refresh(isRunning, "menu.tab.shop", "shop.missing.words");
        EXPECT_EQ(Find("ShopClosed")->IsActive(), isRunning);
        EXPECT_EQ(tabIcon, LoadAsset<Icon>(isRunning ? "Lock" : "Shop"));
    }
}

TEST_F(ShopViews, RangesAndCountdownsAreWrittenOut) {
    using namespace std::chrono_literals;
    Boot();
    RegisterGame(Engine::Types());
    EXPECT_EQ(ChestDetailsPopup::CountText(50, 50), "50");
    // Two different bounds are written as a range, equal ones as a single number.
    EXPECT_EQ(ChestDetailsPopup::CountText(50, 120), "50 - 120");
    EXPECT_EQ(ShopSpecialCard::CountdownText(5h + 9s), "05:00:09");
    // 53 hours are 2 days and 5 hours. Below one day the part with the days is left out.
    EXPECT_EQ(ShopSpecialCard::CountdownText(53h + 1min), "2d 05:01:00");
}

TEST(CardFan, HasTwoRowsFromSevenOnAndEachFitsItsArc) {
    for (auto [cards, upper, lower] : {std::array{1, 0, 1}, {6, 0, 6}, {7, 3, 4}, {13, 7, 6}}) {
        auto rows = CardFan::Rows(cards);
        // The lower row is the last one. With a single row there is no upper one, which the table
        // writes as 0.
        EXPECT_EQ(rows.size() > 1 ? rows[0].count : 0, upper);
        EXPECT_EQ(rows.back().count, lower);
        for (auto& row : rows) EXPECT_LE(row.Degrees(row.count - 1) - row.Degrees(0), 30);
    }
    // Five cards at full size would be too wide, so 0.8 is reduced by 30 / 36 to about 0.67 to
    // keep them within the 30 degrees checked above.
    EXPECT_FLOAT_EQ(CardFan::Rows(5)[0].scale, 0.8f * 30 / 36);
    EXPECT_FLOAT_EQ(CardFan::Rows(1)[0].Scale(0), 0.8f * 1.2f);
    // A single card stands upright in the middle.
    EXPECT_EQ(CardFan::Rows(1)[0].Degrees(0), 0);
}
