/*
 * Checks that what is queued for the menu comes one at a time, only while the menu is free, and
 * isn't lost when the player leaves. Tasks go into the one shared PopupQueue; notes and confirmed
 * popups add a word to a string, whose order is then the order of events. The waits are set around
 * the pause the queue makes after the menu opens.
 */
#include "ui/screens/menu/PopupQueue.h"

#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "meta/shop/ShopModule.h"
#include "ui/screens/menu/PlayedMenu.h"

namespace {

class PopupQueueTest : public PlayedMenu {
protected:
    static PopupQueue& Queue() { return PopupQueue::Instance(); }
    // Its word is added when the player confirms the popup, not when it opens.
    void AddInfo() {
        Queue().Add("MigrateConfig",
                    [this] { GameSceneManager::OpenMigrateConfigPopup([this] { happened += "read "; }); });
    }
    void AddNote(const std::string& note, float delay) {
        // Copies the note, since the task runs long after the caller's string may be gone.
        Queue().AddTask(PopupQueue::Action([this, note] { happened += note + " "; }), delay);
    }
    std::string happened;
};

}  // namespace

TEST_F(PopupQueueTest, EachWaitsForTheOneBeforeAndAllForThePause) {
    Open();
    PopupQueue::Action complete;
    AddInfo();
    AddInfo();
    // This task ends only when its callback is called. Keeping the callback in `complete` lets the
    // test hold up the queue for as long as it likes.
    Queue().AddTask(PopupQueue::AwaitAction([&](auto done) { complete = done; }), 100);
    AddNote("last", 0);
    // Nothing may open for 2.5 seconds, yet the first popup has to come within the next half
    // second.
    Play("wait 2.5");
    EXPECT_FALSE(IsOpen("MigrateConfig"));
    // The second tap on Fine hits a popup that is already closing. It must not count, or a third
    // "read" would appear.
    Play("expect scene MigrateConfig within 0.5\nwait 0.4\ntap Fine\ntap Fine\nwait 0.7\ntap Fine\nwait 0.6");
    EXPECT_EQ(happened, "read read ");
    ASSERT_TRUE(complete);
    complete();
    // Finishing the same task twice must not run "last" twice.
    complete();
    Play("wait 0.1");
    EXPECT_EQ(happened, "read read last ");
    EXPECT_TRUE(Queue().IsEmpty());
}

TEST_F(PopupQueueTest, ItRestsOutsideTheMenuAndRunsNothingTwice) {
    Open();
    int ends = 0;
    Disposables listening;
    // Declared after `ends`, so it is destroyed before the counter its handler refers to.
    listening += PopupQueue::OnEnd.Subscribe([&] { ++ends; });
    AddNote("once", 1000);
    AddInfo();
    Play("open TwoSections\nwait 0.1");
    Play("away 1\nwait 0.2");
    EXPECT_EQ(happened, "");
    EXPECT_FALSE(IsOpen("MigrateConfig"));

    // The first stay is long enough for the note. Opening Main again must not repeat it, and the
    // popup behind it still gets its turn.
    Play("open Main\nwait 3.5\nopen Main\nwait 0.2\nopen Main\nexpect scene MigrateConfig within 2");
    EXPECT_EQ(happened, "once ");
    EXPECT_EQ(ends, 3);
}

TEST_F(PopupQueueTest, APopupWaitsUntilThePlayerHasClosedHis) {
    Open();
    Play("wait 2.5\ntap SettingsButton\nwait 0.5");
    AddInfo();
    Play("wait 2");
    EXPECT_FALSE(IsOpen("MigrateConfig"));
    // The pause is long over, so the popup follows soon after the settings close.
    Play("tap Settings/Close\nexpect scene MigrateConfig within 0.5");
}

TEST_F(PopupQueueTest, NothingOpensOnceTheBattleIsPaidFor) {
    Open();
    AddInfo();
    // Play is tapped just before the popup is due. Once the battle is paid for, it has to wait for
    // the return to the menu.
    Play("wait 2.5\ntap Play\nwait 0.4");
    EXPECT_FALSE(IsOpen("MigrateConfig"));
    Play("expect scene world_1 within 2\nopen Main\nexpect scene MigrateConfig within 4");
}

TEST_F(PopupQueueTest, AnOfferThatHasEndedDoesntHoldUpTheNext) {
    Open(R"("statisticData": {"startCompanyCount": 9, "sessionId": 9}, "miscData": {"maxSection": 20},
            "shopData": {"temporaryOffers": {"offerBruno": {"coolDownStartTime": 1800000000000},
                                              "offerChests": {"coolDownStartTime": 1800000000000}}})");
    // Withdraws the offer before its turn. The queue has to pass over it, so the first popup seen
    // is the other offer.
    for (auto& item : GameServices::Shop().GetShopItems())
        if (item->id == "offerBruno") item->AvailableModel.exist.SetValue(false);
    Play("expect scene SpecialOfferDetails within 4\nwait 1\nexpect text Banner/Title \"Winter finds\"");
    Play("tap SpecialOfferDetails/Close\nwait 0.7");
    EXPECT_FALSE(IsOpen("SpecialOfferDetails"));
    EXPECT_TRUE(Queue().IsEmpty());
}

TEST_F(PopupQueueTest, ALaterStartBringsIdleRewardSavedBattleAndOffersInTurnAndNoneOverABattle) {
    // The claim stamp lies 28,800,000 milliseconds, or 8 hours, before the stamps of the offers,
    // so there is an idle reward to show.
    Open(R"("statisticData": {"startCompanyCount": 2, "sessionId": 4},
            "stageRewardsData": {"lastClaimedStage": {"chapter": 4, "stage": 9}},
            "shopData": {"temporaryOffers": {"offerBruno": {"coolDownStartTime": 1800000000000},
                                              "offerChests": {"coolDownStartTime": 1800000000000}}},
            "miscData": {"maxSection": 20, "idleRewardClaimStamp": 1799971200000},
            "gameData": {"battleStateData": {"hasSave": true, "levelIndex": 1, "sectionIndex": 1, "hpCount": 300}})");
    // Joins the names of the open popups, so two at once would give a longer string and fail the
    // comparison.
    auto open = [] {
        std::string names;
        for (auto* scene : {"Idle", "ContinueGame", "SpecialOfferDetails"})
            if (IsOpen(scene)) names += scene;
        return names;
    };
    Play("wait 3.5");
    EXPECT_EQ(open(), "Idle");
    Play("tap Earned/Close\nwait 0.7");
    EXPECT_EQ(open(), "ContinueGame");
    Play("tap Continue\nexpect scene world_1 within 2\nwait 3.5");
    EXPECT_EQ(open(), "");
    Play("open Main\nexpect scene SpecialOfferDetails within 6\nwait 1\nexpect text Banner/Title \"Bruno the smith\"");
    // The second offer comes within a second of closing the first; the long pause isn't repeated
    // between them.
    Play("tap SpecialOfferDetails/Close\nexpect text Banner/Title \"Winter finds\" within 1\nwait 1");
    Play("tap SpecialOfferDetails/Close\nwait 0.7");
    EXPECT_EQ(open(), "");
    EXPECT_TRUE(Queue().IsEmpty());
}
