/*
 * Plays the shop from the main menu and checks that each purchase, gift and offer is paid and
 * granted exactly as intended. A test starts from a saved state written as JSON, through Open,
 * Arrive or ArriveAgain, then taps with Play scripts and compares the player's resources. Several
 * tests kill the game or move the clock, to see what was saved and which offers have ended. Others
 * tap quickly or in the wrong place, to see that nothing is bought by accident. Waits in the
 * scripts matter, as popups ignore taps for a moment after they open.
 */
#include <fmt/format.h>

#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/time/TimeUtils.h"
#include "core/variables/FloatVariable.h"
#include "meta/rewards/timed/DailyRewardsModule.h"
#include "meta/shop/ShopModule.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/heroes/CharacterProgression.h"
#include "ui/screens/menu/PlayedMenu.h"
#include "ui/screens/menu/PopupQueue.h"
#include "ui/screens/rewards/ResourceRewardPopup.h"
#include "ui/screens/shop/ShopTabController.h"
#include "ui/widgets/tabs/TabButton.h"

namespace {

class ShopTest : public PlayedMenu {
protected:
    /// A player who has unlocked the shop and reached this section. The first two offers have ended,
    /// so offerStarter is the next one.
    void Arrive(int maxSection, int coins, int gems) {
        // The doubled braces are how fmt writes a single one; the three plain pairs take the
        // section, the coins and the gems.
        Open(fmt::format(R"("statisticData": {{"startCompanyCount": 2}}, "miscData": {{"maxSection": {}}},
                            "stageRewardsData": {{"lastClaimedStage": {{"chapter": 4, "stage": 9}}}},
                            "resources": {{"coins": {}, "gems": {}, "energy": 30}},
                            "shopData": {{"temporaryOffers": {{"offerBruno": {{}}, "offerChests": {{}}}}}})",
                         maxSection, coins, gems));
        Play("wait 0.6");
    }
    /// The same player after so many sessions that the game shows offers to him.
    void ArriveAgain(int maxSection) {
        Arrive(maxSection, 0, 0);
        // The session number is changed in the running game, so the player must leave and return
        // before the menu takes it into account.
        State().statisticData->sessionId = 4;
        Play("leave\nreturn\nwait 0.1");
    }
    /// Kills the game without saving, and starts it again `hoursLater`.
    void KillAndReturn(int hoursLater) {
        // The options and the time are read while the old engine still runs, because it is
        // destroyed two lines below. The clock counts milliseconds, so 2 hours add 7,200,000. The
        // LL keeps the product from overflowing an int, which would happen from 597 hours on.
        auto options = device->Options();
        options.engine.wallClock = TimeUtils::Now() + hoursLater * 3'600'000LL;
        test.reset();
        StartOptions::SetCurrent(options);
        test = std::make_unique<TestEngine>(options.engine);
        RegisterGame(Engine::Types());
        Engine::Scenes().LoadNow(firstScene);
        Play("expect scene Main within 5\nwait 0.8");
        // The popup with idle earnings may open after an absence and would catch the taps of the
        // test.
        if (IsOpen("Idle")) Play("tap Earned/Close\nwait 0.5");
    }
    void TapThroughReveals() {
        Play("expect scene ResourceReward within 4");
        // The number of reveals depends on the content, so this taps until the popup closes, at
        // most 90 times. A drag that ends where it starts is a tap on the middle of the screen.
        // The popup is looked for again after the wait, since it may have closed meanwhile and the
        // tap would hit the menu.
        for (int taps = 0; taps < 90 && IsOpen("ResourceReward"); ++taps) {
            Play("wait 0.35");
            if (IsOpen("ResourceReward")) Play("drag 0.5,0.5 0.5,0.5 0.02\nwait 0.1");
        }
        ASSERT_FALSE(IsOpen("ResourceReward"));
    }

    /// The command that taps where this object lies now.
    static std::string TapPlaceOf(std::string_view name) { return PlayedMenu::TapPlaceOf(Named(name)); }

    static ShopModule& Shop() { return GameServices::Shop(); }
    static ResourcesData& Has() { return *State().resources; }
    static bool Shows(std::string_view name) { return The<ShopTabController>().Owner().FindDeep(name); }
    // Returns the id of the first gift that is on offer now, or an empty string if there is none.
    static std::string TodaysGift() {
        for (auto& item : Shop().GetShopItems())
            if (item->ShopItemBalanceData.gift && item->AvailableModel.exist.Value()) return item->id;
        return {};
    }
};

}  // namespace

TEST_F(ShopTest, TheGiftCanBeTakenAgainForAnAdAndOnTheNextDay) {
    ArriveAgain(0);
    Play("expect object ShopTab/Badge\ntap ShopTab\nwait 0.2");
    // Which gift is on offer changes with the day, so days pass until it is gift0, the one whose
    // amount is compared below.
    for (int day = 0; day < 6 && TodaysGift() != "gift0"; ++day) Play("away 24\nwait 0.5");
    int coins = Has().coins, gift = Shop().FindItem("gift0")->RewardModel.softAmount;

    // The second tap comes before the button offers the ad, and it must not grant the gift twice.
    Play("expect text gift0/Price Free\ntap gift0\ntap gift0\nwait 2.2\nexpect text gift0/Price Watch");
    EXPECT_EQ(Has().coins, coins + gift);
    EXPECT_EQ(Named("ShopTab").Find<TabButton>()->NotificationsCount(), 0);
    // The ad brings the same amount once more. The last tap hits a gift that is already collected
    // and must add nothing.
    Play("tap gift0\nwait 5.4\nexpect text gift0/Price Collected\ntap gift0\nwait 0.1");
    EXPECT_EQ(Has().coins, coins + 2 * gift);

    Play("away 24\nwait 0.5");
    EXPECT_EQ(Named("DailyDealsSection").FindChild("Content")->Children().size(), 1u);
    Play(fmt::format("expect object ShopTab/Badge\nexpect text {0}/Price Free\ntap {0}\nwait 0.1", TodaysGift()));
    EXPECT_EQ(Shop().FreeAvailableItemsCount.Value(), 0);
}

TEST_F(ShopTest, AChestsContentIsShownBeforeItIsBoughtAndOpened) {
    Arrive(0, 0, 100);
    Play("tap ShopTab\nwait 0.2\ntap chestSilver\nwait 0.5\nexpect text ChestDetails/Title \"Silver chest\"");
    Play("expect object CoinsHeld\nexpect text Confirm/Price 70");
    // Looking into the chest has cost nothing yet. The price of 70 is due only on Confirm.
    EXPECT_EQ(Has().gems, 100);

    Play("tap Confirm\nexpect scene ResourceReward within 1");
    EXPECT_FALSE(IsOpen("ChestDetails"));
    // The content is granted before the reveals begin. The player had no coins, so what he has now
    // is exactly the chest's amount, and one of the popup's texts must show that number. The gems
    // are only compared with 100, which leaves room for gems from the chest.
    int coins = Has().coins, gems = Has().gems;
    EXPECT_GT(coins, 0);
    EXPECT_LT(gems, 100);
    auto texts = The<ResourceRewardPopup>().Owner().FindAllInChildren<Text>(Object::Look::All);
    EXPECT_TRUE(std::ranges::any_of(texts, [&](auto* text) { return text->Value() == std::to_string(coins); }));
    TapThroughReveals();
    EXPECT_EQ(std::pair(Has().coins, Has().gems), std::pair(coins, gems)) << "showing it grants nothing";
    EXPECT_EQ(Runtime::EquipData().Gear().size(), 1u);
}

// One tap on Play leads through two shortages: energy costs gems, and the gems must be bought in
// the store. After the payment the energy is bought and the battle begins without another tap. The
// pack brings 80 gems and the energy costs 20, which leaves 60; of the 10 energy bought, the
// battle takes 5.
TEST_F(ShopTest, MissingGemsAndEnergyAreBoughtAndTheBattleStartsByItself) {
    Arrive(0, 0, 0);
    Runtime::ResourceSettings().energy->SetValue(0);
    Play("tap Play\nwait 0.5\nexpect text BuyItem/Title \"Out of energy\"\ntap BuyItem/energy1\nwait 0.6");
    Play("expect text InsufficentResource/Title \"Short of gems\"\nexpect object InsufficentResource/gems0");
    Play("tap InsufficentResource/Confirm\nwait 0.4\ntap TestStoreSheet/Buy\nexpect scene world_1 within 6");
    EXPECT_EQ(Has().gems, 80 - 20);
    EXPECT_EQ(Has().energy, 10 - 5);
}

/// This must be true even if the first tap has closed one popup, and the second tap hits the next one. The player may
/// also tap late, when no button sleeps any more.
TEST_F(ShopTest, ATapMeantForPlayBuysNothingInAPopupThatOpensByItself) {
    // Each string continues the one before it: first the idle earnings, then the saved battle,
    // then the offer.
    const std::string shows = "expect scene Idle within 4",
                      showsBattle = shows + "\ntap Earned/Close\nexpect scene ContinueGame within 2",
                      showsOffer = showsBattle + "\nwait 0.6\ntap Drop\nexpect scene SpecialOfferDetails within 8";
    for (auto& whatOpens : {shows, showsBattle, showsOffer, std::string("expect scene SpecialOfferDetails within 8"),
                            std::string("tap Play\nexpect scene BuyItem within 1")})
        for (auto* pace : {"wait 0.1", "wait 0.7"}) {
            SCOPED_TRACE(whatOpens + "\n" + pace);
            // The player's state is derived from the script's text. The first three scripts begin
            // with the idle popup and need an old claim stamp, 8 hours before the other one, and a
            // saved battle. The two that end in "within 8" wait for an offer and need a later
            // session. A changed script must keep to this pattern.
            bool hasIdle = whatOpens.starts_with(shows), hasOffer = whatOpens.ends_with("8");
            Open(fmt::format(
                R"("statisticData": {{"startCompanyCount": 9, "sessionId": {}}},
                   "resources": {{"coins": 9000, "gems": 900, "energy": 0}},
                   "stageRewardsData": {{"lastClaimedStage": {{"chapter": 4, "stage": 9}}}},
                   "miscData": {{"maxSection": 25, "idleRewardClaimStamp": {}}},
                   "gameData": {{"battleStateData": {{"hasSave": {}, "levelIndex": 1, "sectionIndex": 1, "hpCount": 300}}}})",
                hasOffer ? 9 : 1, hasIdle ? 1799971200000 : 1800000000000, hasIdle));
            Runtime::ResourceSettings().energy->SetValue(0);
            // The place is noted while the menu is still free. The taps then go to that same spot,
            // whatever popup covers it.
            auto tapPlay = TapPlaceOf("Play");
            Play(whatOpens);
            for (int taps = 0; taps < 12; ++taps) Play(tapPlay + "\n" + pace);
            EXPECT_EQ(std::pair(Has().coins, Has().gems), std::pair(9000, 900));
            Play("expect no object TestStoreSheet");
        }
}

// Dropping a saved battle takes two taps: after the first the save must still exist. After the
// hero's death, taps at three heights of the screen, as from a player still steering, must neither
// start an ad nor spend gems.
TEST_F(ShopTest, ATapMeantForPlayOrForSteeringCostsNothingAroundABattle) {
    Open(R"("resources": {"coins": 9000, "gems": 900, "energy": 20}, "character": "finn",
            "statisticData": {"startCompanyCount": 9, "sessionId": 9},
            "miscData": {"maxSection": 15, "firstReviveDone": true},
            "gameData": {"battleStateData": {"hasSave": true, "levelIndex": 1, "sectionIndex": 1, "hpCount": 300}})");
    auto& save = State().gameData.battleStateData;
    Play("expect scene ContinueGame within 4\ntap Drop\nwait 0.6");
    EXPECT_TRUE(save.hasSave);
    Play("tap Drop\nwait 0.6");
    EXPECT_FALSE(save.hasSave);

    Play("open TwoFights\nwait 1");
    const int gems = Has().gems;
    Runtime::OnBattle().LevelController->Player()->Die();
    Play("expect scene Revive within 6");
    for (int taps = 0; taps < 4; ++taps) Play("tap 0.5,0.2\nwait 0.3\ntap 0.5,0.32\nwait 0.3\ntap 0.5,0.45\nwait 0.5");
    Play("expect no object CloseAd");
    EXPECT_EQ(Has().gems, gems);
}

TEST_F(ShopTest, ADeclinedShortfallIsNotOfferedAgainAndAPaidOneBuysTheItem) {
    Arrive(0, 0, 0);
    // The player lacks the gems for the coins and closes the popup that offers them. It must not
    // come back by itself, and the purchase stays open below it.
    Play("tap Coins\nwait 0.8\ntap coins0\nwait 0.6\ntap Confirm\nwait 0.5\ntap BuyItem/Close\nwait 0.6");
    EXPECT_FALSE(IsOpen("BuyItem"));
    EXPECT_EQ(Has().coins, 0);
    // This time he pays. The 80 gems arrive, 60 of them buy the coins at once, and the purchase
    // closes without another Confirm.
    Play("tap Confirm\nwait 0.7\ntap BuyItem/Confirm\nwait 0.4\ntap TestStoreSheet/Buy\nwait 1.6");
    EXPECT_FALSE(IsOpen("ConfirmPurchase"));
    EXPECT_EQ(std::pair(Has().coins, Has().gems), std::pair(1000, 80 - 60));
}

// The lack of coins for a level-up marks the heroes screen as the origin. Closing the popup keeps
// that mark, and a tap on the shop's tab replaces it.
TEST_F(ShopTest, ItKnowsTheScreenThatOpenedItUntilItsTabIsTapped) {
    Arrive(0, 0, 0);
    Play("tap HeroesTab\nwait 0.5\ntap LevelUp\nwait 0.5\ntap BuyItem/Close\nwait 0.6");
    EXPECT_EQ(Shop().OpenShopOrigin, OpenShopOrigin::hero_upgrade);
    Play("tap ShopTab\nwait 0.1");
    EXPECT_EQ(Shop().OpenShopOrigin, OpenShopOrigin::main_menu);
}

TEST_F(ShopTest, AdViewsAreCollectedAcrossARestartAndClaimed) {
    constexpr auto toTheCinema = "tap Energy\nwait 0.8\ntap cinema1\nwait 0.5\n", watch = "tap Watch\nwait 3.7\n";
    ArriveAgain(0);
    // Claim is tapped at 0/3 and must do nothing. Two of the three views come before the kill,
    // which does not save, so each view must have been saved when it was counted.
    Play(std::string(toTheCinema) + "expect text Claim/Label \"Claim 0/3\"\ntap Claim\n" + watch + watch);
    KillAndReturn(0);
    Play(std::string(toTheCinema) + "expect text Claim/Label \"Claim 2/3\"\n" + watch +
         "expect text Claim/Label \"Claim 3/3\"");
    EXPECT_FALSE(Named("Watch").IsActive());
    // Collecting all views grants nothing by itself; the 15 gems come with the tap on Claim.
    EXPECT_EQ(Has().gems, 0);
    Play("tap Claim\nwait 0.4\nexpect text cinema1/Price Collected");
    EXPECT_FALSE(IsOpen("CinemaPopup"));
    EXPECT_EQ(Has().gems, 15);
}

TEST_F(ShopTest, AnOfferIsCancelledThenBoughtItsChestOpensAndAnotherRunsOut) {
    ArriveAgain(25);
    State().shopData->specialOffersLastShownTime = TimeUtils::Now();          // in seconds, so the clock was far ahead
    State().shopData->temporaryOffers["offerSmith"] = {TimeUtils::Now(), 0};  // has begun as well
    // Leaving the game saves the changes made above, which the kill would otherwise lose.
    Play("expect object offerStarterButton\nleave");
    KillAndReturn(2);
    // Counts how often the popup queue has run empty. It must stay 0 until the second offer is
    // closed too. The counter is declared before the subscription, so it outlives the callback
    // that refers to it.
    int ends = 0;
    Disposables listening;
    listening += PopupQueue::OnEnd.Subscribe([&] { ++ends; });
    Play("expect scene SpecialOfferDetails within 6\nwait 1.1\nexpect text Banner/Title \"Starter's bag\"");
    // Escape closes the store's sheet alone. The offer stays open, and nothing has been granted.
    Play("tap Deal/Buy\nwait 0.4\nhold Escape 0.1\nwait 0.6\nexpect no object TestStoreSheet\nexpect object Deal");
    EXPECT_EQ(Has().gems, 0);

    Play("tap Deal/Buy\nwait 0.4\ntap TestStoreSheet/Buy\nwait 0.5");
    // The chest's content is already included here, so the reveals that follow must not change
    // these numbers.
    auto bought = std::pair(Has().coins, Has().gems);
    EXPECT_GT(bought.first, 1000) << "the chest's coins too";
    TapThroughReveals();
    EXPECT_EQ(std::pair(Has().coins, Has().gems), bought);
    EXPECT_EQ(State().statisticData->anyChestOpenedCount, 1);
    EXPECT_FALSE(Named("Offers").FindChild("offerStarterButton"));

    Play("wait 0.5\nexpect text Banner/Title \"Smith's bundle\"");
    EXPECT_EQ(ends, 0);
    // The second offer is closed without buying and still stands in the shop. Once its time is
    // over, both its card and its button in the menu must be gone.
    Play(
        "tap SpecialOfferDetails/Close\nwait 0.1\ntap ShopTab\nwait "
        "0.1\nexpect object offerSmith\naway 48\nwait 1");
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(Shows("offerSmith"));
    EXPECT_FALSE(Named("Offers").FindChild("offerSmithButton"));
}

TEST_F(ShopTest, ASecondTapBuysNothingInAPopupThatTheFirstHasOpened) {
    struct {
        // The first script opens a popup, and the second text names its scene and the button that
        // would buy.
        std::string open, button;
    } table[]{
        {"tap ShopTab\nwait 0.3\ntap chestSilver", "ChestDetails/Confirm"},
        {"tap Coins\nwait 0.8\ntap coins0", "ConfirmPurchase/Confirm"},
        {"tap Play", "BuyItem/energy1"},
        {"tap HeroesTab\nwait 0.5\ntap LevelUp", "BuyItem/Confirm"},
        {"tap offerSmithButton\nwait 0.5", "Deal/Buy"},
    };
    for (auto& [open, button] : table) {
        SCOPED_TRACE(button);
        // With 900 gems the player could pay, so a tap that came through would show as a loss.
        Arrive(25, 0, 900);
        State().statisticData->sessionId = 4;
        for (auto* offer : {"offerStarter", "offerSmith"})
            State().shopData->temporaryOffers[offer] = {TimeUtils::Now(), 0};
        Play("leave\nreturn\nwait 0.1");
        Runtime::ResourceSettings().energy->SetValue(0);
        Play(open + "\nwait 0.1");
        // Only the part after the slash is looked up: "ChestDetails/Confirm" gives "Confirm". The
        // tap comes 0.1 seconds after the popup was called, right on the button, and must have no
        // effect.
        Play(TapPlaceOf(button.substr(button.find('/') + 1)) + "\nwait 0.6");
        EXPECT_EQ(Has().gems, 900);
    }
}

TEST_F(ShopTest, TheCardOfAnOfferCountsAllItsChests) {
    ArriveAgain(25);
    // With offerBruno as the only offer that has ended, offerChests is the next one.
    State().shopData->temporaryOffers = {{"offerBruno", {}}};
    Play("open Main\nwait 0.1\ntap ShopTab\nwait 0.1\nexpect text offerChests/Count x3");
}

TEST_F(ShopTest, AnOfferThatALostBattleBroughtStandsInTheMenuAtOnce) {
    ArriveAgain(0);
    EXPECT_FALSE(Named("Offers").FindChild("offerStarterButton"));
    // The battle is replaced by its result, a higher section. Opening the menu again must be
    // enough to bring the offer, without a new session.
    State().miscData.maxSection = 25;
    Play("open Main\nwait 0.1\nexpect object offerStarterButton");
}

TEST_F(ShopTest, APaymentBeforeAKillIsGrantedOnceAlsoAfterTheOfferHasEnded) {
    ArriveAgain(25);
    // There is no wait after the payment, so the kill comes before anything is granted, as the
    // next line makes sure.
    Play("tap offerStarterButton\nwait 1\ntap Deal/Buy\nwait 0.4\ntap TestStoreSheet/Buy");
    ASSERT_EQ(Has().gems, 0);
    KillAndReturn(72);
    EXPECT_FALSE(Shop().FindItem("offerStarter")->AvailableModel.exist.Value());
    auto granted = std::pair(Has().coins, Has().gems);
    // The offer grants 180 gems and its chest may add some, so the total is not exact. Less than
    // 360 proves that the payment was granted once, and another restart must not grant it again.
    EXPECT_GE(granted.second, 180);
    EXPECT_LT(granted.second, 2 * 180);
    KillAndReturn(0);
    EXPECT_EQ(std::pair(Has().coins, Has().gems), granted);
}

TEST_F(ShopTest, TheKeyChestCanBeLookedIntoWithoutKeys) {
    Open(R"("resources": {"keys": 0})");
    Play("wait 0.6\ntap KeyChest\nwait 0.5\nexpect text ChestDetails/Title \"Wooden chest\"");
    EXPECT_FALSE(Named("Confirm").IsActive());
}

TEST_F(ShopTest, TheMenuLeavesNoSubscriptionBehind) {
    ArriveAgain(25);
    auto& offer = *Shop().FindItem("offerStarter");
    auto listeners = [&] { return offer.RewardModel.OnChanged.Count(); };
    // The new menu's own listeners are the measure. Opening the shop and the offer adds some, and
    // after the menu is loaded anew the number must be the same as here, or the old one has left
    // some behind.
    auto inANewMenu = listeners();
    Play("tap ShopTab\nwait 0.1\ntap offerStarter\nwait 0.1");
    EXPECT_GT(listeners(), inANewMenu);
    Play("open Main\nwait 0.2");
    EXPECT_EQ(listeners(), inANewMenu);
    for (bool is : {false, true}) {  // if the old menu were still subscribed, it would be called here
        offer.AvailableModel.exist.SetValue(is);
        offer.AvailableModel.purchased.SetValue(is);
        offer.PriceModel.price.SetValue(is ? "1" : "2");
    }
    EXPECT_EQ(Named("Offers").Children().size(), 2u);
}
