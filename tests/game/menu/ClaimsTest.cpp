/*
 * Plays the menu's claims through tap scripts: idle earnings, daily rewards, achievements, stage
 * rewards and the badge that counts a stage result. A test opens the game on chosen saved values,
 * lets time pass with Away or a script line, taps, and compares coins, gems and texts with what
 * they were before. Several tests then read the saved state itself or restart after a kill,
 * because a reward has to be booked at the claim and not when its cards are shown. SeeAll
 * therefore stands between a claim and the next step wherever the reward cards would be in the
 * way.
 */
#include "core/GameSceneManager.h"
#include "engine/world/Template.h"
#include "meta/events/HeroRunModule.h"
#include "meta/rewards/claims/ClaimingGame.h"
#include "state/heroes/CharacterProgression.h"
#include "support/Reports.h"
#include "ui/screens/levelend/StageHexa.h"

namespace {

// Adds two counters to the fixture: the events reported under a name, and the times the idle
// premium was taken, which is read from the player's state and not from the screen.
class Claims : public ClaimingGame {
protected:
    // Goes through the collected reports and compares their "event" field, so a claim reported
    // twice shows up as a count that is one too high.
    static int Reported(const char* name) {
        return int(std::ranges::count_if(Reports(), [&](const Value& event) { return event["event"] == name; }));
    }
    static int PremiumViews() { return State().economyData->adPlacesData[AdvPlacement::idleReward].showCounter; }
};

}  // namespace

// Compares the reward at each full hour from 1 to 10 with the reward one second earlier, for
// example 3600 against 3599 seconds. A rounding step at the hour would show as a drop.
TEST_F(Claims, IncomeDoesntFallWhileThePlayerLooksAtIt) {
    using namespace std::chrono_literals;
    Open();
    // The parameter is auto because full hours and hours less a second are different chrono types.
    auto coinsAfter = [](auto time) { return CommonRewardModel(IdleEarnings::GenerateReward(time, {})).SoftAmount; };
    for (auto hours = 1h; hours <= 10h; ++hours) EXPECT_GE(coinsAfter(hours), coinsAfter(hours - 1s)) << hours.count();
}

TEST_F(Claims, ANightAwayIsPaidAndThePremiumByAdAndLaterByGems) {
    // The stamp is in milliseconds. Eight hours are 28,800,000 of them, so the test's clock begins
    // at 1,800,000,000,000.
    Open(R"("miscData": {"idleRewardClaimStamp": 1799971200000})");  // the last claim was eight hours ago
    int coins = Coins();
    Play("expect scene Idle within 1\nwait 0.5");
    // The last digit is left open, since up to nine seconds may pass before the text is read.
    EXPECT_THAT(Says("Time"), testing::StartsWith("Earning for 8:00:0"));
    // The second tap comes before the next claim is ready and must pay nothing: the two taps
    // together bring 121 coins.
    Play("tap Earned/Claim\nwait 1.5\ntap Earned/Claim");
    // The expected value is raised inside the check, so that each later amount is counted from the
    // one before.
    EXPECT_EQ(Coins(), coins += 121);
    EXPECT_THAT(Named("Claim").FindDeep("Label")->Find<Text>()->Plain(), testing::HasSubstr("Ready in 00:59:5"));

    Play("tap Earned/Close\nwait 0.3");
    ASSERT_FALSE(IsOpen("Idle")) << "the cards that have shrunk away take no taps";
    Play("tap Earnings\nwait 0.5\ntap More\nwait 0.5\ntap Back\nwait 0.5\ntap More\nwait 0.5\ntap ForAd\nwait 4.2");
    // The premium pays 75 on top, although the ordinary claim is still waiting for its hour.
    EXPECT_EQ(Coins(), coins += 75);
    EXPECT_EQ(PremiumViews(), 1);
    Play("tap More\nwait 0.5\nexpect object Stub\ntap Back\nwait 0.5\ntap Earned/Close\nwait 0.3");

    Runtime::ResourceSettings().gems->SetValue(45);
    // Half an hour away is enough for the premium to be offered again, now for gems.
    Away(0.5);
    Play("tap Earnings\nwait 0.5\ntap More\nwait 0.5\ntap ForGems\nwait 0.1");
    // Here coins isn't raised, as nothing after this compares with it.
    EXPECT_EQ(Coins(), coins + 75);
    // Of the 45 gems 40 are spent, which leaves 5.
    EXPECT_EQ(Gems(), 5);
    // The counter rises for the gems as well, from 1 to 2, and not just for a watched ad.
    EXPECT_EQ(PremiumViews(), 2);

    Play("timeserver off\naway 1\nwait 0.3");
    EXPECT_FALSE(IsOpen("Idle")) << "the clock can't be believed";
}

TEST_F(Claims, FifteenDaysWithGapsAndAKillAfterTheLast) {
    Open();
    // Covers two full weeks and the first day of a third. Days 3, 7 and 11 come after 72 hours
    // instead of 24, and the label still goes on by one: a missed day doesn't send the player back
    // to Day 1.
    for (int day = 0; day < 15; ++day) {
        SCOPED_TRACE(day);
        Away(day % 4 == 3 ? 72 : 24);
        EXPECT_EQ(Says("DailyDay"), fmt::format("Day {}", day % 7 + 1));
        Play("expect object DailyNews");
        Play(day == 0 ? "tap Daily\nwait 0.4" : "wait 1");  // the popup stays open after the first day
        // Even days claim with the Return key and odd days with a tap, so both ways are used
        // through the weeks.
        Play(day % 2 ? "tap Days/Claim" : "hold Return 0.1\nwait 0.05");
        // After the last claim the cards are left unseen, so that the kill below strikes while
        // they are still on show.
        if (day < 14) SeeAll();
    }
    // Read after the claim and before the restart: a reward that was lost, or paid again at the
    // next start, would change these numbers.
    int coins = Coins(), gems = Gems();
    EXPECT_EQ(LoadPlayerState().economyData->dailyRewardData.currentProgressionStep, 1) << "saved before it is shown";
    Play("kill");
    Start();
    Open();
    EXPECT_EQ(std::pair(Coins(), Gems()), std::pair(coins, gems));
    // Fifteen claims are 2 * 7 + 1: two rounds are complete, and one step of the third is taken.
    EXPECT_EQ(State().economyData->dailyRewardData.currentProgressionKey, 2);
    EXPECT_EQ(Daily().Model->CurrentProgression,
              &Services().balanceData->economyBalanceData.dailyReward.progressions[0]);
    EXPECT_EQ(Says("DailyDay"), "Day 2");
    EXPECT_EQ(State().statisticData->anyChestOpenedCount, 3);
    // One report for each claim; the restart must not send the last one again.
    EXPECT_EQ(Reported("daily_claimed"), 15);
}

TEST_F(Claims, TwoStagesInARowFinishAChain) {
    // With 20 fuses done and the chain at stage 2, the third stage can be claimed at once, and
    // after the change below so can the one that follows it.
    Open(R"("statisticData": {"gearFuseCount": 20},
            "achievementsData": {"achievementsData": {"fuse": {"currentStage": 2}, "heroes": {"currentStage": 1}}})");
    auto& chain = Services().balanceData->economyBalanceData.achievementsBalanceData.achievementsSequences.back();
    // Now two successive stages have the same target.
    chain.achievements[2].achievementSuccessCondition.fuseGearCount = 20;
    int gems = Gems();
    Play("expect object FeatsNews\ntap Feats\nwait 0.8");
    // A Ref turns empty when its object is destroyed, which is how the end of the test sees that
    // the finished chain took its row with it.
    Ref<Object> row = Named("Rows").Children().front();
    Play("expect text Achievements/Name Smith\ntap Achievements/Claim");
    SeeAll();
    Play("expect text Achievements/Name \"Master smith\"");
    EXPECT_THAT(Says("Reward"), testing::EndsWith("15"));
    Play("tap Achievements/Claim");
    SeeAll();
    Play("wait 0.5");
    // The two stages pay 10 and 15 gems, each of them once.
    EXPECT_EQ(Gems(), gems + 10 + 15);
    EXPECT_FALSE(row);
    EXPECT_EQ(Named("Rows").Children().size(), 7u);
    EXPECT_FALSE(Named("FeatsNews").IsActive());
}

TEST_F(Claims, StageRewardsOfTwoWorldsAndOfTheHardMode) {
    // Both modes begin with a reward already waiting: the next one after 1-6 is at 1-10, and in
    // the hard mode the next after 1-2 is at 1-4.
    Open(R"("miscData": {"maxSection": 39}, "hardMode": {"maxSection": 5, "popupShown": true},
            "stageRewardsData": {"lastClaimedStage": {"chapter": 1, "stage": 6},
                                 "lastClaimedStageHardMode": {"chapter": 1, "stage": 2}})");
    Play("expect text NextStage 1-10\nexpect object StageNews\ntap StageReward\nwait 0.5\ntap StageRewards/Claim");
    // Taken after the claim, so it already holds the chest's coins.
    int coins = Coins();
    SeeAll();
    EXPECT_EQ(Coins(), coins) << "the chest only shows what was his already";
    Play("wait 0.7\nexpect text StageRewards/Goal \"Clear 2-3\"\ntap StageRewards/Claim\nwait 1.7");
    EXPECT_EQ(Coins(), coins + 150);
    EXPECT_EQ(Says("Elem# 1"), "6");
    Play("tap StageRewards/Close\nwait 0.3\nexpect text NextStage 2-6");

    Play(
        "tap HardMode\nwait 2\nexpect text NextStage 1-4\ntap StageReward\nwait 0.5\ntap "
        "StageRewards/Claim\nwait 1.7");
    EXPECT_EQ(Coins(), coins + 150 + 250);
    EXPECT_EQ(Says("Goal"), "Clear 1-6");
    // Still the 3 of stage 2-3, claimed in the normal mode: the hard mode keeps its own record and
    // must not write over this one.
    EXPECT_EQ(State().stageRewardsData->lastClaimedStage.stage, 3);
}

TEST_F(Claims, AfterTheLastStageRewardMoreIsComing) {
    // With 4-9 claimed no goal is left to name, and the popup still has to open.
    Open(R"("miscData": {"maxSection": 39}, "stageRewardsData": {"lastClaimedStage": {"chapter": 4, "stage": 9}})");
    GameSceneManager::OpenStageRewardsPopup();
    Play("wait 0.5\nexpect text Condition \"Coming soon\"");
}

TEST_F(Claims, LeavingDuringAStageClaimStillOpensItsChestOnce) {
    // Each pass opens the game on fresh data, which is why the chest count is 1 after both.
    for (auto* seconds : {"0.1", "0.75"}) {  // after 0.75 seconds, the popup is being closed
        Open(R"("miscData": {"maxSection": 10}, "stageRewardsData": {"lastClaimedStage": {"chapter": 1, "stage": 6}})");
        Play(
            fmt::format("tap StageReward\nwait 0.5\ntap StageRewards/Claim\nwait {}\ntap StageRewards/Close", seconds));
        int coins = Coins();
        SeeAll();
        EXPECT_FALSE(IsOpen("StageRewards"));
        EXPECT_EQ(Coins(), coins);
        // Read from what was saved, so a chest that was opened only on the screen would not count.
        EXPECT_EQ(LoadPlayerState().statisticData->anyChestOpenedCount, 1);
    }
}

TEST_F(Claims, TheBadgesAppearOnceTheNetworkTimeIsKnown) {
    // The running game has to end before the file is written, so that the next start reads exactly
    // this state.
    test.reset();
    device->Write("preferences/PlayerState", R"({"onboardingData": {"isOnboardingPassed": true},
                                                 "miscData": {"idleRewardClaimStamp": 1799971200000}})");
    Start();
    // The time server must be off before the menu opens, otherwise the time would be known at
    // once.
    Play("timeserver off");
    Open();
    EXPECT_FALSE(Named("Daily").IsActive() || Named("Earnings").IsActive() || IsOpen("Idle"));
    EXPECT_EQ(Idle().ClaimIntent().FailReason, CollectRewardFailReason::noInternetOrInconsistentTime);
    Play("timeserver on\naway 0.2\nwait 0.1\nexpect object DailyNews\nexpect object EarningsNews");
}

TEST_F(Claims, TheHexagonCountsAndSaysMaxAfterItsCallerWentOn) {
    Open();
    auto& badge = LoadAsset<Template>("StageHexa")->Copy(&Named("Safe"));
    auto& hexa = *badge.Find<StageHexa>();
    auto& wings = *badge.FindDeep("Wings");
    std::string atCallback;
    // The callback notes the text at the moment the caller may go on. It holds a reference to
    // atCallback, which lives until the end of the test.
    hexa.Show(10, 2, true, [&] { atCallback = Says("StageNumber"); });
    test->Frames(15);
    EXPECT_NEAR(wings.Local().scale.x, 0.5, 0.05);
    while (atCallback.empty()) test->Frames();
    // For four more frames the number stays, so the joined texts are "10" and "10". The word
    // replaces it one frame later.
    test->Frames(4);
    EXPECT_EQ(atCallback + Says("StageNumber"), "1010");
    test->Frames(1);
    EXPECT_EQ(Says("StageNumber"), "Won!");

    // The same badge is used again without wings and without a callback. It has to start from 0
    // and end on the number itself.
    hexa.Show(7, 2, false, {});
    EXPECT_EQ(Says("StageNumber"), "0");
    test->Seconds(1);
    EXPECT_EQ(Says("StageNumber"), "7");
    EXPECT_FALSE(wings.IsActive());
}
