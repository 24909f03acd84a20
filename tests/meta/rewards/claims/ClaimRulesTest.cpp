/*
 * Tests the rules for claiming idle, daily, achievement and stage rewards in a running game: when
 * a claim is due, that it is paid once, and what an unusual save or balance leads to. The fixture
 * opens the game and then copies its balance, so that OwnDaily, OwnFeats and OwnStages can build
 * further modules from a changed copy. Away and Play move the time on, and the tests then read the
 * modules, the player's currencies and the saved state.
 */
#include "engine/system/Device.h"
#include "meta/rewards/claims/ClaimingGame.h"
#include "meta/rewards/goals/RewardBalanceCheck.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/balance/BalanceData.h"
#include "settings/catalogue/ResourcesProvider.h"
#include "settings/schema/GameSettings.h"

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class ClaimRules : public ClaimingGame {
protected:
    ClaimRules() {
        // The balance can be copied only after Open, because the services belong to the opened
        // game. `economy` refers into the member, so it shows the copied values too.
        Open();
        balance = *Services().balanceData;
    }

    // These functions create modules that use the test's own copy of the balance.
    DailyRewardsModule OwnDaily() {
        auto& all = Services();
        // Returned as a braced list, the module is built directly in the caller's object, so it
        // needs no copy or move. It works on the same player state as the game's own module.
        return {State(),
                balance,
                *all.conditionChecker,
                *all.triggersModule,
                *all.applicationLifecycle,
                *all.trustedTimeService,
                *all.statModule,
                *all.giveRewardHelper};
    }
    AchievementsModule OwnFeats() {
        auto& all = Services();
        return {balance,
                {State(), *all.conditionChecker, *all.giveRewardHelper, pictures, *all.statModule},
                *all.userBusyDecider,
                *all.triggersModule};
    }
    StageRewardsModule OwnStages() {
        auto& all = Services();
        return {balance,
                {State(), *all.conditionChecker, *all.giveRewardHelper, *all.statModule},
                *all.userBusyDecider,
                *all.triggersModule,
                nullptr};
    }

    /// Claims the daily reward and returns the result, or nothing if the callback wasn't called.
    static std::optional<CollectRewardFailReason> Collect(DailyRewardsModule& daily) {
        std::optional<CollectRewardFailReason> answer;
        // The callback writes to a local variable, so it must be called before CollectRewardIntent
        // returns.
        daily.CollectRewardIntent([&](auto result) { answer = result.FailReason; });
        return answer;
    }

    BalanceData balance;
    EconomyBalanceData& economy = balance.economyBalanceData;
    ResourcesProvider pictures;
};

}  // namespace

TEST_F(ClaimRules, EachFullHourAwayReducesTheWholeIdleReward) {
    // The amount is rate * hours * 0.9 to the power of the full hours, rounded up. 0.99 hours give
    // 99, but 1 hour gives 100 * 0.9 = 90, and 2.5 hours give 250 * 0.81 = 202.5, so 203. After 8
    // hours there is more than after 12.
    for (auto [hours, amount] : {std::pair(0.5, 50), {0.99, 99}, {1., 90}, {2.5, 203}, {8., 345}, {12., 339}})
        EXPECT_EQ(IdleEarnings::CalculateRewardElement(100, 0.9f, hours), amount) << hours;
}

TEST_F(ClaimRules, AnIdleRollGrowsWithTimeButKeepsItsRandomChoices) {
    auto& data = Runtime::GameSettings().data;
    data.idleDownCoefficient = 1;
    data.idleRewards.IdleRewardRanges = {{9, 500, 0, 0, 0}, {1, 10, 0.1f, 2, 0.5f}};
    auto sums = [](const IdleEarnings::Roll& roll) {
        CommonRewardModel bundle(roll);
        return std::vector{bundle.SoftAmount, bundle.KeysAmount, bundle.receiptsAmount, bundle.piecesAmount};
    };
    // The second roll gets the first one and brings it to 8 hours: 8 * 10 = 80 coins, 8 * 0.1 =
    // 0.8 keys rounded up to 1, 8 * 2 = 16 receipts and 8 * 0.5 = 4 parts.
    auto roll = IdleEarnings::GenerateReward(8h, IdleEarnings::GenerateReward(3h, {}));
    EXPECT_THAT(sums(roll), ElementsAre(80, 1, 16, 4));
    EXPECT_LE(roll.size(), 7u) << "one line for each kind";
    // A shorter time lowers the coins to 1 and the keys to 0, but keeps the receipts and parts
    // that were rolled before.
    EXPECT_THAT(sums(IdleEarnings::GenerateReward(0h, roll)), ElementsAre(1, 0, 16, 4));
    EXPECT_EQ(Idle().ScrollsRatePerHour().text, "2");
    EXPECT_EQ(Idle().TokensRatePerHour().text, "0.5");
    // World 4 has no row. The 500 comes from world 9, which is first in the list, so being at the
    // end of the list isn't what counts.
    State().level->last_world = 4;
    EXPECT_EQ(Idle().SoftRatePerHour().text, "500") << "a world without a row has the last";
    EXPECT_FALSE(Idle().KeysRatePerHour().visible);
}

TEST_F(ClaimRules, TheIdleRewardNeedsAnHourAndStopsGrowing) {
    EXPECT_EQ(Idle().ClaimIntent().FailReason, CollectRewardFailReason::noTime);
    State().miscData.idleRewardClaimStamp = TimeUtils::Now();
    // Stops 0.36 seconds short of the hour, so that the running timer and not the jump makes the
    // reward claimable.
    Away(0.9999);
    EXPECT_FALSE(Idle().CanClaim.Value());
    Play("wait 0.3");
    EXPECT_TRUE(Idle().CanClaim.Value()) << "by its timer";
    Away(100);
    EXPECT_EQ(Idle().MistleTime(), 10h);
    EXPECT_EQ(Idle().GetIdleProgress(), 1);
    // Puts parts for an unknown hero into the roll. The claim still succeeds and pays the coins.
    auto& gone = State().idleRewardsData->RolledReward.emplace().emplace_back();
    gone.piecesTarget = "nobody";
    gone.piecesCount = 2;
    int coins = Coins() + Idle().CurrentIdleReward().SoftAmount;
    EXPECT_TRUE(Idle().ClaimIntent().Success);
    EXPECT_EQ(Coins(), coins);
    EXPECT_EQ(LoadPlayerState().miscData.idleRewardClaimStamp, TimeUtils::Now());
    EXPECT_FALSE(Idle().CanClaim.Value());

    Runtime::ResourceSettings().gems->SetValue(33);
    std::optional<bool> bought;
    EXPECT_EQ(Idle().GetGemsDelta(), -7);
    Idle().PurchaseIdlePremiumIntent([&](bool success) { bought = success; });
    EXPECT_NE(bought, true);
    EXPECT_EQ(Coins(), coins);
    EXPECT_EQ(Gems(), 33);
}

TEST_F(ClaimRules, ADayIsPaidOnceAndTheNextComesAtMidnight) {
    EXPECT_EQ(Collect(Daily()), CollectRewardFailReason::noReason);
    EXPECT_EQ(Collect(Daily()), std::nullopt) << "in the same frame";
    Play("wait 0.1");
    EXPECT_EQ(Collect(Daily()), CollectRewardFailReason::noTime);
    EXPECT_THAT(test->TakeErrors(), ElementsAre("No time"));
    // Goes to half a second before midnight. The difference is in milliseconds, and an hour has
    // 3,600,000 of them.
    Away(double(Daily().NextDailyRewardAvailableTime() - TimeUtils::Now() - 500) / 3'600'000);
    EXPECT_FALSE(Daily().RewardAvailableRightNow.Value());
    Play("wait 0.6");
    EXPECT_TRUE(Daily().RewardAvailableRightNow.Value());
}

TEST_F(ClaimRules, NoChangeOfTheTimeZoneBringsTheNextDayNearer) {
    int paid = 0;
    for (int hour = 8; hour < 32; ++hour, Away(1)) {
        int west = hour % 24 <= 12 ? hour % 24 : hour % 24 - 24;
        // In the third of these time zones, a new day has just begun.
        for (int zone : {12, 0, std::max(west, -14), -14}) {
            // The sign in these names is reversed: Etc/GMT+12 is 12 hours behind UTC, and
            // Etc/GMT-14 is 14 hours ahead.
            Engine::Device().SetTimeZone(fmt::format("Etc/GMT{:+}", zone));
            Daily().Dispose();
            paid += Collect(Daily()) == CollectRewardFailReason::noReason;
            Play("wait 0.1");
        }
    }
    test->TakeErrors();
    // At 08:00 UTC, when the loop begins, zone 12 still has yesterday's date, and from 10:00 UTC
    // on, zone -14 has tomorrow's. So 24 * 4 = 96 attempts meet only three dates.
    EXPECT_EQ(paid, 3) << "yesterday's, today's and tomorrow's, as far as dates reach";
}

TEST_F(ClaimRules, AClockThatWasAYearAheadDelaysNoReward) {
    auto ahead = TimeUtils::Now() + 365 * 24 * 3'600'000ll;
    Open(fmt::format(R"("resources": {{"energy": 0}},
                        "miscData": {{"lastAddEnergyStamp": {0}, "idleRewardClaimStamp": {0}}},
                        "economyData": {{"dailyRewardData": {{"lastGetRewardTimeStamp": {0}}}}})",
                     ahead));
    // The countdown starts again at five minutes instead of waiting for a stamp that is a year
    // away.
    EXPECT_EQ(Says("Countdown"), "05:00");
    Away(25);
    Play("wait 1");
    EXPECT_GT(Runtime::ResourceSettings().energy->Value(), 0);
    EXPECT_TRUE(Idle().CanClaim.Value());
    EXPECT_TRUE(Daily().RewardAvailableRightNow.Value());
}

TEST_F(ClaimRules, WhatAnotherDeviceHasClaimedIsNotPaidAgain) {
    State().statisticData->killedMonstersCount = 300;
    State().miscData.maxSection = 3;
    Stages().RecalculateIntent();
    ASSERT_TRUE(Stages().HasReward.Value());
    auto newer = State();
    newer.economyData->dailyRewardData = {TimeUtils::Now(), 1, 3};
    newer.achievementsData->achievementsData["monsters"].currentStage = 1;
    newer.stageRewardsData->lastClaimedStage = {1, 3};
    Runtime::PlayerStateProvider().Replace(newer);
    EXPECT_FALSE(Daily().RewardAvailableRightNow.Value());
    EXPECT_EQ(Daily().Model->CurrentRewardModel->LootboxModel.name, "SilverGift");
    EXPECT_EQ(Chain("monsters").TargetProgress.Value(), 1500);
    EXPECT_EQ(Chain("monsters").RewardModel->HardAmount, 10);
    EXPECT_FALSE(Stages().HasReward.Value());
}

TEST_F(ClaimRules, AClaimByAnOlderVersionCountsOnAllDevices) {
    EXPECT_EQ(Collect(Daily()), CollectRewardFailReason::noReason);
    Away(25);
    EXPECT_TRUE(Daily().RewardAvailableRightNow.Value());
    auto newer = State();
    newer.economyData->dailyRewardData.lastGetRewardTimeStamp =
        TimeUtils::Now();  // older versions of the game save only this time stamp
    Runtime::PlayerStateProvider().Replace(newer);
    EXPECT_FALSE(Daily().RewardAvailableRightNow.Value());
}

TEST_F(ClaimRules, ASaveWithMoreStagesThanTheBalanceIsPlayable) {
    State().economyData->dailyRewardData = {0, 0, 99};
    State().achievementsData->achievementsData["monsters"].currentStage = 99;
    EXPECT_EQ(OwnDaily().Model->CurrentProgression, &economy.dailyReward.progressions[1]);
    // A chain far beyond its last stage counts as finished, which leaves 7 of 8. Without the
    // record, all 8 are open.
    EXPECT_EQ(OwnFeats().GetUnfinishedAchievementsSequenceModels().size(), 7u);
    State().achievementsData.reset();
    EXPECT_EQ(OwnFeats().GetUnfinishedAchievementsSequenceModels().size(), 8u);
}

TEST_F(ClaimRules, AChainIsClaimedStageByStageAndNeverAgain) {
    State().statisticData->gearFuseCount = 20;
    State().statisticData->killedMonstersCount = 299;
    auto list = Feats().GetUnfinishedAchievementsSequenceModels();
    // The chain that can be claimed comes before the one that lacks a kill, although fuse stands
    // behind monsters in the balance.
    EXPECT_THAT((std::vector{list[0]->id, list[1]->id, list[2]->id}), ElementsAre("heroes", "fuse", "monsters"));
    EXPECT_EQ(Chain("monsters").Claim().FailReason, ClaimRewardFailReason::conditionNotSatisfied);
    int gems = Gems();
    for (int stage = 0; stage < 4; ++stage) EXPECT_TRUE(Chain("fuse").Claim().Success);
    EXPECT_EQ(Chain("fuse").Claim().FailReason, ClaimRewardFailReason::alreadyClaimed);
    EXPECT_EQ(Gems(), gems + 5 + 10 + 10 + 15);
    EXPECT_TRUE(LoadPlayerState().achievementsData->achievementsData["fuse"].isFinished);
}

TEST_F(ClaimRules, ClaimsAreNotUpdatedDuringABattle) {
    Play("open TwoSections\nwait 0.2");
    ASSERT_TRUE(Runtime::InBattleNow());
    State().statisticData->killedMonstersCount = 300;
    State().miscData.maxSection = 3;
    Feats().RecalculateIntent();
    Stages().RecalculateIntent();
    EXPECT_FALSE(Chain("monsters").CanClaim.Value() || Stages().HasReward.Value());
    // Nothing is recalculated by hand after this: the return to the main scene must bring both
    // modules up to date.
    Play("open Main\nwait 0.2");
    EXPECT_TRUE(Chain("monsters").CanClaim.Value() && Stages().HasReward.Value());
}

TEST_F(ClaimRules, AStageRewardThatFailsCanBeClaimedAgain) {
    auto& second = *Stages().GetStageRewardModels()[4];  // for chapter 2, stage 6; contains a ring
    // Chapter 2, stage 6 is section 10 + 6 = 16, so 15 is one too few. Likewise, chapter 3, stage
    // 6 is section 26.
    State().miscData.maxSection = 15;
    EXPECT_EQ(second.ClaimIntent().FailReason, ClaimRewardFailReason::conditionNotSatisfied);
    State().miscData.maxSection = 16;

    auto& third = *Stages().GetStageRewardModels()[7];  // for chapter 3, stage 6; contains parts of the hero bruno
    State().miscData.maxSection = 26;
    auto& hero = Runtime::GameSettings().data.characters[2];
    // Under another name the hero can't be found, so the grant fails. No coins may be paid then,
    // and the stage must stay open for the second try.
    auto name = std::exchange(hero.name, "gone");
    int coins = Coins();
    EXPECT_EQ(third.ClaimIntent().FailReason, ClaimRewardFailReason::unhandledException);
    EXPECT_EQ(test->TakeErrors().size(), 1u);
    EXPECT_EQ(Coins(), coins);
    hero.name = name;
    EXPECT_TRUE(third.ClaimIntent().Success);
    // Only the last claimed stage is saved, so the claim for chapter 3 closes the earlier ones as
    // well, here one that wasn't claimed itself.
    EXPECT_EQ(second.ClaimIntent().FailReason, ClaimRewardFailReason::alreadyClaimed);
    EXPECT_EQ(LoadPlayerState().stageRewardsData->lastClaimedStage.chapter, 3);
}

TEST_F(ClaimRules, WhatIsWrongInTheBalanceIsNamedAndOnlyThatIsOff) {
    EXPECT_THAT(RewardBalanceCheck::FaultsIn(economy), IsEmpty());
    auto& chains = economy.achievementsBalanceData.achievementsSequences;
    auto& stages = economy.stageRewardsBalanceData;
    economy.dailyReward.conditions = economy.achievementsBalanceData.conditions = {"rain"};
    chains[0].achievements[1].reward.gears = {{{"Cape"}}};
    chains[1].achievements[0].iconId = "Moon";
    chains[7].achievements.push_back(chains[7].achievements[0]);
    stages.triggers = {"dawn"};
    stages.rewardsSequence[0].rewards[0].lootbox = {"paper"};
    stages.rewardsSequence[2].rewards.push_back(stages.rewardsSequence[2].rewards[0]);
    stages.hardModeRewardsSequence.back().targetStage = 10;
    EXPECT_THAT(RewardBalanceCheck::FaultsIn(economy),
                ElementsAre("BalanceData.json, dailyReward: unknown condition rain",
                            "BalanceData.json, achievementsBalanceData: unknown condition rain",
                            "BalanceData.json, achievement battles[1]: unknown gear Cape",
                            "BalanceData.json, achievement monsters[0]: unknown icon Moon",
                            "BalanceData.json, achievement fuse[4]: unknown term achievement.fuse4.title",
                            "BalanceData.json, achievement fuse[4]: unknown term achievement.fuse4.description",
                            "BalanceData.json, stageRewardsBalanceData: unknown trigger dawn",
                            "BalanceData.json, rewardsSequence 1-3: unknown box paper",
                            "BalanceData.json, rewardsSequence 1-10: more than one box",
                            "BalanceData.json, hardModeRewardsSequence 4-10: out of reach"));
    // The faults differ in their reach: the daily module is off, but the achievements stay on and
    // lose one chain of 8.
    EXPECT_FALSE(OwnDaily().IsModuleTurnedOn());
    EXPECT_TRUE(OwnFeats().IsModuleTurnedOn());
    EXPECT_EQ(OwnFeats().AchievementsSequenceModels.size(), 7u);
    EXPECT_EQ(OwnStages().GetStageRewardModels().size(), 10u);

    // Without hard mode stages the whole module is off: there is no reward in spite of 30
    // sections, and asking for one fails.
    stages.hardModeRewardsSequence.clear();
    State().miscData.maxSection = 30;
    EXPECT_FALSE(OwnStages().HasReward.Value());
    EXPECT_EQ(FailureOf([&] { OwnStages().CurrentFocusedStageReward(); }), "Stage Rewards Module Disabled");
    test->TakeErrors();
}
