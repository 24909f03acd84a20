/*
 * Checks the windows that end a battle: the result of a win or a loss, the offer to revive and the
 * request for a rating. Some tests hand made-up data to the result window through ShowResult and
 * read the player's answers from `choices`. Others play or cut short a real battle and then look
 * at coins, gems, saved state and reports. Tiles appear one after another and count up after an
 * ad, so the waits before a tap or a check are part of what is tested.
 */
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/result/ILevelCompleteView.h"
#include "battle/level/result/LevelCompleteData.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "engine/EngineLocal.h"
#include "game/HomeGame.h"
#include "meta/ads/AdvModule.h"
#include "meta/ads/TestAds.h"
#include "settings/balance/BalanceData.h"
#include "settings/catalogue/ExternalServices.h"
#include "settings/flags/ABProviderModule.h"
#include "state/gear/EquipGear.h"
#include "state/records/PlayerState.h"
#include "support/Reports.h"
#include "ui/screens/levelend/LevelEndPopup.h"
#include "ui/screens/levelend/PickedItems.h"
#include "ui/screens/levelend/RevivePopup.h"

using testing::ElementsAre;

namespace {

class ResultTest : public HomeGame {
protected:
    // Sets this ad to be offered in all tests of the fixture, since several of them look for the
    // Double button.
    ResultTest() { AlwaysOffer(AdvPlacement::incomeX2); }

    /// Shows the result of a battle in which the player has got coins, keys and some pieces of gear.
    void ShowResult(bool isWin, int pieces) {
        LevelCompleteData data{.isWin = isWin,
                               .coins = 640,
                               .energy = isWin ? 2 : 0,
                               .keys = 13,
                               .x2Allowed = true,
                               .currentChapter = 1,
                               .stageReached = 7,
                               .isNewBest = true};
        // The qualities go round in fours: twelve pieces give three of each quality, a single
        // piece has quality 0.
        for (int i = 0; i < pieces; ++i) data.pickedDrop.gear.push_back(Give("RubyRing", GearQuality(i % 4)));
        // Answers are appended, not overwritten, so a test can tell one answer from two.
        GameSceneManager::ShowLevelCompletePopup(data, [this](auto choice) { choices.push_back(choice); });
    }
    // A tile with opacity 0 exists already but hasn't appeared yet.
    static float Opacity(std::string_view tile) { return Named(tile).Find<FadeGroup>()->opacity; }
    static float LeftOf(std::string_view tile) { return Rectangle::On(Named(tile)).WorldCorners()[0].x; }

    std::vector<AfterLevelCompleteAction> choices;
};

}  // namespace

TEST(PickedItemsShape, OneRowUpToFiveThenTwo) {
    using Shape = PickedItems::Shape;
    // A shape is rows, then columns: five pieces still stand in one row of five, while six take
    // two rows of four columns.
    for (auto [count, shape] : {std::pair{4, Shape{1, 4}}, {5, {1, 5}}, {6, {2, 4}}, {7, {2, 5}}})
        EXPECT_EQ(PickedItems::CalculateColumnsCount(count), shape) << count;
    // Five units of energy share one tile, so they count as one drop and not as five.
    EXPECT_EQ(PickedItems::DropCount({.energy = 5}), 1);
}

TEST_F(ResultTest, EachPopupShowsASample) {
    // The scene is loaded on top of those already open, so the menu stays loaded underneath.
    auto open = [](const char* scene) {
        GameSceneManager::LoadScene(scene, LoadSceneMode::Additive);
        return Engine::Scenes().Find(scene)->Roots().front();
    };
    open("LevelSuccess")->Find<LevelSuccessPopup>()->ShowDebug();
    Play("expect text StageNumber \"Won!\" within 2\nwait 6\nexpect object Double");
    EXPECT_EQ(Named("Found").Children().size(), 2u + 10 + 5) << "coins, keys, gear, receipts";
    // Both result windows have a StageNumber, so the first must be gone before the next one is
    // looked at by name.
    GameSceneManager::ClosePopupByName("LevelSuccess");
    open("LevelFailed")->Find<LevelFailedPopup>()->ShowDebug();
    Play("expect text StageNumber 45 within 2\nexpect object NewBest within 2");
    GameSceneManager::ClosePopupByName("LevelFailed");
    open("Revive")->Find<RevivePopup>()->ShowDebug();
    Play("wait 0.1\nexpect object WatchAd\nexpect object Take");
}

TEST_F(ResultTest, TilesComeOneByOneAndScrollAndALossOffersNoAd) {
    ShowResult(false, 12);
    Play("expect object CoinsTile within 2");
    // Stops at the first frame in which the coins can be seen. The keys are checked at that very
    // moment, because after a fixed wait they might have appeared too.
    for (int i = 0; i < 60 && Opacity("CoinsTile") == 0; ++i) test->Frames();
    EXPECT_GT(Opacity("CoinsTile"), 0);
    EXPECT_EQ(Opacity("KeysTile"), 0);
    Play("wait 2\nexpect object NewBest");
    EXPECT_FALSE(Named("Double").IsActive());
    float before = LeftOf("CoinsTile");
    // Dragging from the second tile to the first pulls the row to the left, so the left edge of
    // the coins must get smaller.
    Play("drag KeysTile CoinsTile 0.2\nwait 0.1");
    EXPECT_LT(LeftOf("CoinsTile"), before - 20);
    EXPECT_TRUE(choices.empty());
    // The second tap comes while the window is already on its way out and must not lead to a
    // second answer.
    Play("tap Collect\ntap Collect");
    EXPECT_THAT(choices, ElementsAre(AfterLevelCompleteAction::collect));
}

TEST_F(ResultTest, AFewTilesStandInTheMiddleAndAnAdThatIsLoadedWhileTheyAppearCanBeWatched) {
    auto& canShowAd = GameServices::Ads().CanShow(NameOf(AdvPlacement::incomeX2));
    // The ad has to be missing when the window opens and turn up only after the first tile is
    // there, so that the button must follow the change.
    canShowAd.SetValue(false);
    ShowResult(true, 1);
    Play("expect object CoinsTile within 2");
    canShowAd.SetValue(true);
    Play("wait 3\nexpect object Double");
    EXPECT_TRUE(Named("Double").Find<Button>()->interactable);
    auto rightmost = Rectangle::On(*Named("CoinsTile").Parent()->Children().back()).WorldCorners()[2].x;
    // The space on the left must equal the space on the right. On a screen 1000 wide, a last tile
    // that ends at 700 leaves 300, so the coins must start at 300.
    EXPECT_NEAR(LeftOf("CoinsTile"), float(Engine::Screen().Size().x) - rightmost, 1);
}

TEST_F(ResultTest, OnlyWhoGetsFartherThanBeforeHasANewBest) {
    Runtime::PlayerState().miscData.firstReviveDone = true;
    for (int before : {-1, 3}) {
        // Set again in each round, since the battle of the first round may have raised it. With -1
        // any section is a new best; with 3 the hero dies before he gets that far.
        Runtime::PlayerState().miscData.maxSection = before;
        Play("tap Play\nexpect scene world_1 within 5\nwait 1");
        Runtime::OnBattle().LevelController->Player()->Die();
        Play("expect scene Revive within 6\nwait 1\ntap Anywhere\nexpect scene LevelFailed within 2\nwait 3");
        EXPECT_EQ(Named("NewBest").IsActive(), before < 0);
        Play("tap Collect\nexpect scene Main within 5\nwait 2");
    }
}

TEST_F(ResultTest, AnAdThatFailsChangesNothingAndMayBeTriedAgain) {
    ShowResult(true, 4);
    EngineLocal<TestAds::Faults>().show = true;
    Play("wait 3.5\ntap Double\nexpect text Sheet/Words \"Sorry, something went wrong\" within 1");
    EngineLocal<TestAds::Faults>().show = false;
    Play("tap Double\nwait 1");
    Named("Anywhere").Find<Button>()->Click();  // a key press could also reach the button that the ad covers
    // The ad is over, but the answer is held back until the tiles have counted up.
    EXPECT_TRUE(choices.empty());
    // The 640 coins and 13 keys from ShowResult, doubled.
    Play("expect text CoinsTile/Count 1280 within 4\nexpect text KeysTile/Count 26 within 1\nwait 0.1");
    EXPECT_THAT(choices, ElementsAre(AfterLevelCompleteAction::collectX2));
}

TEST_F(ResultTest, ADefeatedPlayerBuysGemsWinsDoublesTheLootAndIsAskedForARating) {
    ABProviderModule::ConfigOverride()[ABProviderModule::adX2key] = true;
    auto services = ExternalServices::Load(false);
    services->storePage = "https://store.example/arena";
    auto& state = Runtime::PlayerState();
    state.miscData.firstReviveDone = true;
    state.miscData.maxSection = 10;
    // Starts at 1 so that the single win of this test is enough to bring up the rating window.
    state.rateUsData.successRowCounter = 1;
    Runtime::ResourceSettings().gems->SetValue(0);
    Play("open TwoFights\nwait 1");
    Runtime::OnBattle().LevelController->Player()->Die();
    // Leaving the game for longer than the offer lasts must not use up the time to decide, so the
    // Revive window is still there after the return.
    Play("expect scene Revive within 6\nwait 1.5\nleave\nwait 6\nreturn\nexpect text OwnGems/Value 0");
    // Meanwhile, the time to revive the hero doesn't run out.
    Play("tap Take\nwait 6\ntap BuyItem/Confirm\nwait 0.5\ntap TestStoreSheet/Buy");
    Play("wait 3\nfight 60\nexpect scene LevelSuccess within 6\nwait 3.5");
    // The loot depends on the fight, so it is read from the tile before it is doubled. If the tile
    // says 50, the player must end up with 100 coins.
    int shown = std::stoi(Named("CoinsTile").FindInChildren<Text>()->Value());
    Play("tap Double\nexpect scene Main within 7\nexpect object Onward within 8\nwait 1");
    EXPECT_FALSE(IsOpen("RateUS")) << "not over the loot and the new world";
    EXPECT_EQ(Coins().Value(), 2 * shown);
    // He began with 0 gems and bought 80, and the revival took its price. At a price of 30, 50
    // would be left.
    EXPECT_EQ(Runtime::ResourceSettings().gems->Value(), 80 - Runtime::GameSettings().data.revivePrice);
    Play("tap Onward\nexpect scene RateUS within 1\nwait 1.2");

    // The second tap checks that an impatient player sends only one report, which is counted
    // below.
    Play("tap Rate\ntap Rate\nwait 0.5");
    EXPECT_FALSE(IsOpen("RateUS"));
    EXPECT_TRUE(state.rateUsData.rateDone);
    EXPECT_EQ(std::ranges::count_if(Reports(), [](auto& report) { return report["event"] == "rate_us"; }), 1);
}

TEST_F(ResultTest, ClosingTheWindowAfterTheAdKeepsTheDoubleLoot) {
    ABProviderModule::ConfigOverride()[ABProviderModule::adX2key] = true;
    Play("open TwoFights\nwait 0.6");
    // Completes the level directly, because this test is about what follows the battle and not
    // about the fight.
    Runtime::OnBattle().LevelCompleteView->DoCompleteLevel(false, false);
    Play("expect scene LevelSuccess within 6\nwait 3.5");
    int shown = std::stoi(Named("CoinsTile").FindInChildren<Text>()->Value());
    Play("tap Double");
    // The button stops being interactable once the ad has paid off. The loop ends on that frame,
    // before the tiles have finished counting.
    for (int i = 0; i < 400 && Named("Double").Find<Button>()->interactable; ++i) test->Frames();
    // If the coins were already there, closing the game now would prove nothing about the save, so
    // the test stops here.
    ASSERT_EQ(Coins().Value(), 0) << "the tiles are still counting";
    Game::Close(test->engine);
    // Read from the save and not from memory: the doubled loot must have been kept although the
    // window never got to its end.
    EXPECT_EQ(Runtime::LoadPlayerData()->resources->coins, 2 * shown);
}
