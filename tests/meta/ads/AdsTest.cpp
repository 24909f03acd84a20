/*
 * Plays rewarded ads through the service and the module against a kit whose signals the tests
 * raise by hand. A request goes from the module through the service to the kit, and the kit's
 * signals come back the same way until a callback adds the answer to a shared list. What limits
 * the views lies in the balance, the saved state and the wall clock, so a test prepares these
 * before it builds the module. The last test needs none of this and checks the dummy service
 * alone.
 */
#include "core/device/ApplicationLifecycle.h"
#include "core/time/TimeUtils.h"
#include "engine/base/Time.h"
#include "engine/services/Services.h"
#include "engine/system/Device.h"
#include "meta/ads/AdvModule.h"
#include "meta/ads/ApplovinAdService.h"
#include "meta/conditions/ConditionChecker.h"
#include "online/analytics/StatModule.h"
#include "state/StateGame.h"
#include "support/HeardStats.h"

using testing::ElementsAre;

namespace {

/// An ad service without ads. The test raises its signals.
struct AdsByHand : IAds {
    // Raises the signal inside the call, so no test has to wait for the start.
    void Initialize(const std::string&) override { initialized.Raise(); }
    void Load(const std::string&) override { ++loads; }
    bool IsReady(const std::string&) const override { return ready; }
    // Uses up the ad but raises nothing: whether it is rewarded, closed or fails is for the test
    // to say.
    void Show(const std::string&) override { ready = false; }
    // Sets `ready` before it raises the signal, so a listener that asks at once already finds the
    // ad.
    void Fill() {
        ready = true;
        loaded.Raise();
    }
    bool ready = false;
    int loads = 0;
};

class AdsTest : public StateGame {
protected:
    // Eight in the morning leaves 16 hours until midnight, on which the expected waiting times are
    // based. The first ad is there before any module is built.
    AdsTest() {
        Engine::Device().SetTimeZone("UTC");
        Engine::Time().SetWallClock(1'800'000'000'000);  // eight o'clock in the morning
        // The two numbers give two views a day. The first is the wait in seconds after the first
        // view.
        place.settings = {{0, {}}, {1, {60, 30}}};
        service.Init(kit, "", "");
        kit->Fill();
    }
    // Kept out of the constructor so that a test can change balance and state first, or build a
    // second module on the same state as after a restart.
    void Build() { ads.emplace(*state->economyData, economy, stats, checker, service, lifecycle); }
    // Moves the clock first and then runs frames, in which the running game can notice the new
    // time.
    void Pass(double seconds) {
        Engine::Time().SetWallClock(TimeUtils::Now() + std::int64_t(seconds * 1000));
        engine.Frames();
    }
    void Show() {
        ads->Show("revive", [this](bool earned) { answers.push_back(earned); });
    }
    // The reward has to come before the closing, otherwise the answer is false. The new ad at the
    // end is needed because showing used up the last one.
    void Watch() {
        Show();
        kit->rewarded.Raise();
        kit->hidden.Raise();
        kit->Fill();
    }
    // Asks without a new draw of the chance; passing true as the second argument draws again.
    bool Flag() { return ads->CanShow("revive").Value(); }

    EconomyBalanceData& economy = balance.data.economyBalanceData;
    AdPlaceBalanceData& place = economy.adPlaces[AdvPlacement::revive];
    HeardStats heard;
    StatModule stats{heard, economy};
    ConditionChecker checker{economy, {}};
    std::shared_ptr<AdsByHand> kit = std::make_shared<AdsByHand>();
    ApplovinAdService& service = Object::Make("Ads").Add<ApplovinAdService>();
    ApplicationLifecycle& lifecycle = Object::Make("Lifecycle").Add<ApplicationLifecycle>();
    // Declared after `stats` and `checker`, which it uses, so it is destroyed before them. It is
    // optional so that a test can end it early.
    std::optional<AdvModule> ads;
    std::vector<bool> answers;
};

}  // namespace

TEST_F(AdsTest, EachDayAllowsAFewViewsWithCooldowns) {
    Build();
    EXPECT_EQ(ads->CanShowCountIgnoreAdAvailable("revive"), 2);
    Watch();
    Pass(59);
    EXPECT_FALSE(Flag());
    // One second too early: this is answered with false at once and leaves no line in the
    // statistics.
    Show();
    Pass(1);
    Watch();
    EXPECT_THAT(answers, ElementsAre(true, false, true));
    EXPECT_THAT(heard.Take(), ElementsAre("ad_view status=1 trigger=revive", "ad_view status=1 trigger=revive"));
    // Both views are used up, so the wait lasts until midnight: 16 hours from eight o'clock, less
    // the minute that has passed.
    EXPECT_NEAR(ads->MillisecondsToCooldown("revive"), 16 * 3'600'000 - 60'000, 100);
}

TEST_F(AdsTest, ANewDayHasNewViewsHoweverItBegins) {
    // Two rounds of a minute have led to 08:02, so 16 hours more end at 00:02 while the module is
    // running.
    auto atMidnight = [&] { Pass(16 * 3600); };
    auto whileAway = [&] {
        // The clock jumps between pause and return without a frame in between.
        lifecycle.OnPause(true);
        Engine::Time().SetWallClock(TimeUtils::Now() + 24 * 3'600'000);
        lifecycle.OnPause(false);
    };
    // No module exists while the day changes, so the new one has to find it out from the saved
    // state.
    auto atTheNextStart = [&] {
        ads.reset();
        Pass(24 * 3600);
        Build();
    };
    economy.adPlaces[AdvPlacement(98)] = place;  // named by a newer balance
    Build();
    for (auto& begin : std::vector<std::function<void()>>{atMidnight, whileAway, atTheNextStart}) {
        Watch();
        Pass(60);
        Watch();
        Pass(60);
        // Without this, views left over from the old day could pass for those of the new one.
        ASSERT_FALSE(Flag());
        begin();
        EXPECT_TRUE(Flag());
        EXPECT_EQ(ads->MillisecondsToCooldown("revive"), 0);
    }
}

TEST_F(AdsTest, AStateThatAnotherDeviceSavedYesterdayHasTodaysViews) {
    Build();
    Watch();
    Pass(60);
    Watch();
    auto yesterday = *state->economyData;
    Pass(24 * 3600);
    *state->economyData = yesterday;
    // The module has already gone over to the new day, but the record put back still holds two
    // views of yesterday. The day has to be judged again from the record.
    ads->Reload();
    EXPECT_EQ(ads->CanShowCountIgnoreAdAvailable("revive"), 2);
}

TEST_F(AdsTest, AChangeOfTheTimeZoneIsNoNewDay) {
    Build();
    Watch();
    Pass(3600);
    Watch();
    // The signs of these zones are reversed: GMT+9 is nine hours behind UTC, so 09:00 UTC is
    // midnight there.
    Engine::Device().SetTimeZone("Etc/GMT+9");  // here, a new day has just begun
    lifecycle.OnPause(false);
    EXPECT_FALSE(Flag());
    EXPECT_EQ(state->economyData->adPlacesData.At(AdvPlacement::revive).showCounter, 2);
    Engine::Device().SetTimeZone("Etc/GMT+10");  // here, the day before ends in an hour
    // The views belong to the 15th, but here it is 23:00 on the 14th. One hour and the whole 15th
    // make 25 hours.
    EXPECT_NEAR(ads->MillisecondsToCooldown("revive"), 25 * 3'600'000, 1000);
}

TEST_F(AdsTest, AClockSetBackDoesNotLengthenACooldown) {
    Build();
    Pass(5 * 3600);
    Watch();
    // The view now lies five hours in the future. Counted from its time, the wait would be five
    // hours and a minute; it must be no more than the full minute.
    Engine::Time().SetWallClock(TimeUtils::Now() - 5 * 3'600'000);
    lifecycle.OnPause(false);
    EXPECT_EQ(ads->MillisecondsToCooldown("revive"), 60'000);
    Pass(60);
    EXPECT_TRUE(Flag());
}

TEST_F(AdsTest, PayersConditionsAndChanceDecideToo) {
    place.payingAlwaysNoCooldown = state->economyData->isPayingUser = true;
    Build();
    // Three views in a row are more than the two a day, and none of them may be counted.
    for (int i = 0; i < 3; ++i) Watch();
    EXPECT_THAT(answers, ElementsAre(true, true, true));
    EXPECT_EQ(state->economyData->adPlacesData.At(AdvPlacement::revive).showCounter, 0);

    place.canShowChance = 0.5;
    int offers = 0;
    for (int i = 0; i < 400; ++i) {
        offers += ads->CanShow("revive", true).Value();
        ASSERT_EQ(ads->CanShowIgnoreAdAvailable("revive"), Flag()) << "the last draw stands";
    }
    // With 400 draws at one half the standard deviation is 10, so the tolerance is seven times
    // that and chance hardly ever breaks the test.
    EXPECT_NEAR(offers, 200, 70);

    place.canShowChance = 0;
    economy.conditions["regular"].isPayingUser = false;
    place.conditions = {"regular"};
    EXPECT_FALSE(ads->CanShow("revive", true).Value());
    // A saved record alone must not make a place showable, whether its number has a name or not.
    for (auto saved : {AdvPlacement::gift0, AdvPlacement(99)}) state->economyData->adPlacesData[saved];
    for (auto* unknown : {"gift0", "nowhere", "99"}) EXPECT_FALSE(ads->CanShow(unknown, true).Value());
}

TEST_F(AdsTest, EveryShowIsAnsweredOnce) {
    Build();
    Show();
    kit->hidden.Raise();
    kit->rewarded.Raise();  // the ad was closed before, so there is no reward
    // No ad is loaded, so the place is closed; the view without a reward hasn't used up the day's
    // views, so the second question still says yes.
    EXPECT_FALSE(Flag());
    EXPECT_TRUE(ads->CanShowIgnoreAdAvailable("revive"));
    kit->Fill();
    Show();
    kit->displayFailed.Raise();
    kit->Fill();
    Show();
    kit->Fill();
    Show();  // replaces the last request, which hasn't been answered yet
    // One for the ad closed early, one for the failed display and one for the replaced request.
    // The fourth request is still open here.
    EXPECT_THAT(answers, ElementsAre(false, false, false));
    ads.reset();
    kit->rewarded.Raise();
    kit->Fill();
    EXPECT_EQ(answers.size(), 3) << "its module has ended";
}

TEST_F(AdsTest, FailedLoadsAreRetriedAfterGrowingDelays) {
    // The delay doubles from 2 to 8 seconds, and a successful load brings it back to 2.
    for (auto [afterASuccess, wait] : {std::pair(false, 2), {false, 4}, {false, 8}, {true, 2}}) {
        if (afterASuccess) kit->Fill();
        kit->loads = 0;
        kit->loadFailed.Raise();
        // Stops a tenth of a second before the retry is due; the next step ends a tenth after it.
        engine.Seconds(wait - 0.1);
        EXPECT_EQ(kit->loads, 0);
        engine.Seconds(0.2);
        EXPECT_EQ(kit->loads, 1);
    }
}

TEST(DummyAds, AreAlwaysThereAndEndAtOnce) {
    DummyAdService ads;
    std::vector<bool> heard;
    auto hear = [&](bool is) { heard.push_back(is); };
    ads.OnAdvAvailableChanged(AdType::Rewarded, hear);
    ads.Show(AdType::Rewarded, hear);
    // The first is the availability, told at once on subscribing, and the second is the reward.
    EXPECT_THAT(heard, ElementsAre(true, true));
}
