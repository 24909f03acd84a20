/*
 * Plays the whole game against its surroundings: a server, ads, reports, notifications, and the
 * device's clock and files. Each test begins in the main scene, and StartLater closes the engine
 * and builds another on the same device, so what a test finds afterwards came from the save, the
 * server or the options of the new start. Battles are driven by scripts and by calls on the hero,
 * and the results are read from the running game, from the reports or from the device's folder.
 * References into an engine don't outlive a StartLater, so values needed after it are copied
 * before.
 */
#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "engine/EngineLocal.h"
#include "engine/base/Time.h"
#include "engine/sound/Sounds.h"
#include "engine/system/Device.h"
#include "engine/system/Http.h"
#include "engine/ui/controls/InputField.h"
#include "game/PlayedGame.h"
#include "meta/ads/TestAds.h"
#include "meta/notifications/NotificationService.h"
#include "online/SignInAt.h"
#include "online/kits/AdsStats.h"
#include "online/kits/IAdService.h"
#include "online/profile/ProfileData.h"
#include "online/profile/PublicNameController.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"
#include "support/DevelopmentServer.h"
#include "support/Reports.h"
#include "ui/screens/popups/Popup.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

class OutsideTest : public PlayedGame {
protected:
    OutsideTest() { Play("expect scene Main within 5"); }
    /// Closes the game, and starts it again `hours` later.
    void StartLater(int hours, const std::string& server = "", const std::string& notification = "") {
        // The old engine has to go first: assigning the new one directly would build it while the
        // old one still lives.
        test.reset();
        // The clock counts in milliseconds, so 24 hours add 86,400,000. The factor is 64 bits wide
        // because an int would overflow after 596 hours.
        auto options = device->Options();
        *options.engine.wallClock += hours * 3'600'000ll;
        options.server = server;
        options.notification = notification;
        StartOptions::SetCurrent(options);
        test = std::make_unique<TestEngine>(options.engine);
        // Set after the engine exists and before the first scene loads, so that requests made
        // during the start already obey the limit.
        Engine::Http().silenceLimit = silenceLimit;
        RegisterGame(Engine::Types());
        Engine::Scenes().LoadNow(firstScene);
        Play("expect scene Main within 5");
        if (!server.empty()) test->TakeErrors();  // the server has no settings to download, which is logged
    }
    static Player& Hero() { return *Runtime::OnBattle().LevelController->Player(); }
    void Fall() {
        // The half second after the popup matters to the callers, which tap a button next: a tap
        // that comes too early may be ignored.
        Hero().Die();
        Play("expect scene Revive within 6\nwait 0.5");
    }
    /// Lets the hero die in a battle, after the player has used his free revive.
    void FallInABattle() {
        Runtime::PlayerState().miscData.firstReviveDone = true;
        Play("open TwoFights\nwait 1");
        Fall();
    }
    // Needs an open Revive scene, as Fall leaves it, because Find gives null for a scene that
    // isn't there.
    static bool IsAdOffered() { return Engine::Scenes().Find("Revive")->Roots()[0]->FindDeep("WatchAd")->IsActive(); }
    static float Volume() { return Engine::Sounds().Parameter("music_volume"); }

    // StartLater hands this to the engine, so a change works from the next StartLater on. The
    // first start, made by the base class, runs without it.
    double silenceLimit = 60;
};

}  // namespace

TEST_F(OutsideTest, AWinIsFoundAgainWithNothingButTheDevicesIdAndNoFileHoldsAToken) {
    Folder served;
    DevelopmentServer development(served.path);
    StartLater(1, development.server.Address());
    // Both are copies, since the engine and the device they come from are replaced further down.
    std::string token = Finish(FirebaseAccount::GetAPIToken(), *test), id = Engine::Device().Id();
    Play("open TwoFights\nwait 1\nfight 60\nexpect scene LevelSuccess within 6\nwait 4");
    development.clock = 1'900'000'000'000;  // long after the token has expired
    Play("tap Anywhere\nexpect scene Main within 3\nwait 2");
    // The clock passed the token's end before the return to the main scene, yet the last report
    // must still carry the same user.
    EXPECT_EQ(Reports().back()["user"].AsText(), FirebaseAccount::userId);
    for (auto& file : std::filesystem::recursive_directory_iterator(device->path))
        if (file.is_regular_file()) EXPECT_THAT(ReadTextFile(file.path()), Not(HasSubstr(token))) << file.path();
    // The folder was searched for the token; the file of reports must not hold the device's id
    // either.
    EXPECT_THAT(Engine::Files().Read(AnalyticsFile::fileName), Not(HasSubstr(id)));

    // The engine runs on the files of the device, so it is closed before emplace destroys that
    // device and makes another.
    test.reset();
    device.emplace();
    // With no saved PlayerState here, the level expected below has to come from the server, which
    // can know the player by the id alone.
    std::filesystem::remove(device->path / "preferences/PlayerState");
    device->Write("preferences/device.id", id);
    StartLater(2, development.server.Address());
    EXPECT_EQ(Runtime::PlayerState().level->current, 1);

    Play("open TestAdsStats\nwait 0.5");
    auto& name = *Engine::Scenes().FindFirst<InputField>();
    EXPECT_THAT(name.Value(), testing::StartsWith("Player "));
    // The message must show the tag as it was typed.
    name.SetValue(" <b>Ann ");
    Engine::Scenes().FindFirst<PublicNameController>()->OnChange();
    Play("wait 0.2\nexpect text Written <b>Ann");

    // No frame passes between the two changes. The later name has to win, both in the message and
    // in the profile.
    for (auto* next : {"Cid", "Dan"}) {
        name.SetValue(next);
        Engine::Scenes().FindFirst<PublicNameController>()->OnChange();
    }
    Play("wait 0.4\nexpect text Written Dan");
    EXPECT_EQ(Runtime::ProfileData().Profile.Value().publicName, "Dan");

    PointerEvent tap;
    name.OnPointerClick(tap);
    name.SetValue("Be");
    Runtime::ProfileData().Profile.SetValue({.publicName = "Ann"});
    EXPECT_EQ(name.Value(), "Be") << "a late answer doesn't replace what the player is writing";
}

TEST_F(OutsideTest, WhateverTheServersFaultTheGameStartsWithTheSavedState) {
    using Fault = DevelopmentServer::Fault;
    Folder served;
    DevelopmentServer development(served.path);
    // Set once, before the loop: each round has to read back what was saved when the round before
    // was left.
    Runtime::ResourceSettings().coins->SetValue(120);
    for (auto fault : {Fault::HangsUp, Fault::FallsSilent, Fault::Fails, Fault::AnswersGarbage}) {
        Play("leave");
        development.fault = fault;
        // A silent server neither answers nor hangs up, so the limit is what ends the wait. It is
        // cut to 0.05 because StartLater expects the main scene within 5, which a limit of 60
        // could miss.
        silenceLimit = fault == Fault::FallsSilent ? 0.05 : 60;
        StartLater(0, development.server.Address());
        EXPECT_EQ(Runtime::ResourceSettings().coins->Value(), 120) << int(fault);
        EXPECT_EQ(FirebaseAccount::userId, "") << int(fault);
    }
}

TEST_F(OutsideTest, NoKeyReachesWhatLiesBelowAnAd) {
    Play("open TwoFights\nwait 1");
    // Escape is pressed while the ad covers the game, and the ad is closed only half a second
    // later, so a popup opened or closed by that key would have had time to show.
    auto pressEscapeBelowAnAd = [&] {
        AdsStats::Ad().Show(AdType::Rewarded, {});
        Play("wait 0.1\nhold Escape 0.1\nwait 0.5\ntap CloseAd\nwait 0.1");
    };
    pressEscapeBelowAnAd();
    EXPECT_FALSE(Popup::Top());
    // The counter-check: with no ad in the way, the same key does open a popup.
    Play("hold Escape 0.1\nwait 0.5");
    ASSERT_TRUE(Popup::Top());
    // Now a popup lies below the ad. The key must not close it, and closing the ad must not set
    // the paused time running again.
    pressEscapeBelowAnAd();
    EXPECT_TRUE(Popup::Top());
    EXPECT_EQ(Engine::Time().scale, 0);
}

TEST_F(OutsideTest, TheSecondReviveCostsAnAdAndTheBattleIsReported) {
    Play("open TwoFights\nwait 1");
    Fall();
    EXPECT_FALSE(IsAdOffered()) << "the first one is free";
    Play("tap Take\nwait 1.5");
    Fall();
    float volume = Volume();
    // The ad still runs 2.8 seconds after the tap, with the popup open and the music silent. After
    // 4.3 seconds it is over, and the hero, the volume and the speed of time must be back.
    Play("wait 2.5\ntap WatchAd\nwait 2.8\nexpect scene Revive");
    EXPECT_EQ(Volume(), 0);
    Play("wait 1.5");
    EXPECT_FALSE(Hero().isDie);
    EXPECT_EQ(Volume(), volume);
    EXPECT_EQ(Engine::Time().scale, 1);
    // Both revives are used up, so this death leads to LevelFailed without another offer.
    Hero().Die();
    Play("expect scene LevelFailed within 6\nwait 4\ntap Anywhere\nexpect scene Main within 3");

    std::vector<std::string> events;
    Value end;
    for (auto& report : Reports()) {
        // Equal events in a row are kept as one entry, so the list shows the order of events and
        // not their number. Either way the last entry names the current report, which the next
        // line relies on.
        if (events.empty() || events.back() != report["event"].AsText()) events.push_back(report["event"].AsText());
        if (events.back() == "level_end") end = report["parameters"];
    }
    EXPECT_THAT(events, ElementsAre("loading_time", "level_start", "section_start", "hero_die", "ad_view", "hero_die",
                                    "currency_earned", "section_end", "level_end", "material_earned"));
    EXPECT_THAT(
        WriteJson(end),
        HasSubstr(R"("attempt_number":1,"sections_count":2,"section_reached":1,"revive_gem":"1","revive_ad":"1")"));
}

TEST_F(OutsideTest, AResumedBattleIsNoNewAttempt) {
    // A save made by hand for level 1, which the next battle takes up instead of beginning anew.
    Runtime::PlayerState().gameData.battleStateData = {
        .levelIndex = 1, .sectionIndex = 0, .hpCount = 50, .hasSave = true};
    Play("open TwoFights\nwait 1.5");
    // Five units below the floor counts as stuck, which gives one report to find. A level_start
    // beside it would mean that the battle was counted as new.
    Hero().Owner().SetPosition({0, -5, 0});
    Play("wait 0.1");
    std::vector<std::string> events;
    for (auto& report : Reports())
        if (report["event"] != "loading_time") events.push_back(report["event"].AsText());
    EXPECT_THAT(events, ElementsAre("hero_stuck"));
    EXPECT_EQ(Runtime::PlayerState().statisticData->levelStatDatas[1].attemptCount, 0);
}

TEST_F(OutsideTest, AnAdThatIsClosedEarlyOrNeverShownEndsTheLevel) {
    float volume = Volume();
    for (bool fails : {false, true}) {
        // The first round shows the ad and closes it after a second; the second round has an ad
        // that fails to show. Both must end the level and leave the music as loud as before.
        EngineLocal<TestAds::Faults>().show = fails;
        FallInABattle();
        Play(fails ? "tap WatchAd" : "tap WatchAd\nwait 1\ntap CloseAd");
        Play("expect scene Main within 3\nwait 0.5");
        EXPECT_EQ(Volume(), volume);
    }
}

TEST_F(OutsideTest, WithTheDaysViewsUsedUpThereIsNoAdUntilTheNextDaysStart) {
    // Two views use up the day. The later start adds 24 hours, which pass the beginning of a new
    // day at whatever hour the clock stood.
    Runtime::PlayerState().economyData->adPlacesData.At(AdvPlacement::revive).showCounter = 2;
    FallInABattle();
    EXPECT_FALSE(IsAdOffered());
    Play("leave");
    StartLater(24);
    FallInABattle();
    EXPECT_TRUE(IsAdOffered());
}

TEST_F(OutsideTest, APlayerWithLittleEnergyIsRemindedWhileHeIsAway) {
    Runtime::ResourceSettings().energy->SetValue(3);
    Play("leave");
    // A reference to the live list, so that the check after the return sees it emptied.
    auto& scheduled = AdsStats::NotificationService().Scheduled();
    EXPECT_THAT(scheduled, testing::Contains(testing::Field(&NotificationData::Title, "Ready for a fight?")));
    EXPECT_THAT(scheduled, testing::Each(testing::Field(&NotificationData::Description, Not(HasSubstr("push.")))));
    Play("return");
    EXPECT_TRUE(scheduled.empty());

    // The answer must not outlast an absence: after the first one isTimeTrusted holds, and after
    // an equally long one with the time server off it doesn't.
    Play("away 5");
    EXPECT_TRUE(TimeUtils::isTimeTrusted());
    Play("timeserver off\naway 5");
    EXPECT_FALSE(TimeUtils::isTimeTrusted());
}

TEST_F(OutsideTest, TheReminderOfAGiftOpensTheShop) {
    Runtime::PlayerState().statisticData->startCompanyCount = 2;  // after this number of battles, the shop is open
    Play("leave");
    StartLater(0);
    Play("wait 0.5\nleave");
    auto& scheduled = AdsStats::NotificationService().Scheduled();
    // The gift's reminder is recognised by having a payload, which the next start receives as the
    // notification that was tapped.
    auto gift = std::ranges::find_if(scheduled, [](auto& one) { return !one.Payload.empty(); });
    ASSERT_NE(gift, scheduled.end());
    // The payload is copied into a string before the call, because StartLater destroys the engine
    // whose list it came from.
    StartLater(0, "", std::string(gift->Payload));
    Play("expect object ShopPage within 1");
}

TEST_F(OutsideTest, TheTestScreenShowsItsRewardAfterAnAd) {
    // The wait of 3.2 seconds lets the rewarded ad run to its end, since the reward appears after
    // that.
    Play(
        "open TestAdsStats\nwait 0.1\nexpect object InterstitialAway\ntap Rewarded\nwait 3.2\nexpect object "
        "Reward\ntap Send");
    EXPECT_EQ(Reports().back()["parameters"]["testKey"].AsText(), "testValue");
}
