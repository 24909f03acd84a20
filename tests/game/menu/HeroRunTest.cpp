/*
 * Plays the weekend hero run event from its announcement to its renewal: picking, renting and
 * reviving heroes, fighting its levels and claiming its rewards. Each test opens the game at a
 * moment counted from a Saturday, often with a prepared event record, and moves the clock on with
 * Pass or "away". The results are read from the page's texts, the wallet, the event's record and
 * the saved state. Several tests also check that the campaign and its saved battle stay untouched
 * by the event.
 */
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/LevelController.h"
#include "meta/events/HeroRunGame.h"
#include "support/Reports.h"
#include "ui/screens/herorun/track/ProgressReward.h"

namespace {

// The helpers follow a fixed path: OpenPage, StartRun, FightInto, GiveUp. GiveUp ends in Main, so
// the event's page has to be opened again before the next run.
class HeroRunPlayed : public HeroRunGame {
protected:
    /// A hero who beats all enemies in the first world of the event.
    static constexpr const char* champion =
        R"("heroes": {"finn": {"name": "finn", "level": 30, "rating": 7, "parts": 1}})";

    void OpenPage() { Play("tap HeroRun\nwait 0.4"); }
    // The level's name is also the name of its scene. A hero who can run must be picked before
    // this, since the Run button is missing otherwise.
    void StartRun(const std::string& level) {
        Play("wait 0.6\ntap HeroRunEvent/Run\nexpect scene " + level + " within 3\nwait 1.2");
    }
    void GiveUp() { Play("tap Pause\nwait 0.5\ntap Home\nwait 0.4\ntap Leave\nexpect scene Main within 3\nwait 0.5"); }
    void FightInto(int section) {
        // The limit of 60 fights keeps a stuck battle from looping forever. The assertion then
        // leaves only this helper, not the test that called it, and it also fails if the battle
        // went past the wanted section.
        for (int i = 0; i < 60 && CurrentMap().CurrentSectionIndex() < section; ++i) Play("fight 1");
        ASSERT_EQ(CurrentMap().CurrentSectionIndex(), section);
    }
    /// The rewards in the event's list or, if the collect screen is open, the rewards there.
    static std::vector<ProgressRewardItem*> Items() {
        return Named("HeroRunEvent").FindAllInChildren<ProgressRewardItem>();
    }
    // The sign is looked up without a check, so it must be the name of an object that the item
    // has.
    static bool Shows(ProgressRewardItem* item, const char* sign) { return item->Owner().FindDeep(sign)->IsActive(); }
    /// Looks at all that the claimed chests held.
    void TapThroughChests() {
        Play("expect scene ResourceReward within 1");
        // A drag that starts and ends in the middle of the screen works as a tap there. The loop
        // stops when the screen closes or after 90 taps, and the check below tells the two apart.
        for (int taps = 0; taps < 90 && IsOpen("ResourceReward"); ++taps) Play("drag 0.5,0.5 0.5,0.5 0.02\nwait 0.5");
        EXPECT_FALSE(IsOpen("ResourceReward"));
    }
    // The script finds objects by name, and the items of the track share one. The item is renamed
    // for the tap and gets the common name back, so that later lookups are not disturbed.
    void Tap(ProgressRewardItem* item) {
        item->Owner().name = "Tapped";
        Play("tap Tapped");
        item->Owner().name = "TrackReward";
    }
};

}  // namespace

TEST_F(HeroRunPlayed, OnSaturdayMorningItOpensHeReRollsFightsAndClaims) {
    // The time is in milliseconds: 62 seconds before the start, shown as one minute. Pass counts
    // hours, so 1 / 60 is one minute, and the last two seconds run out within the three that the
    // script allows.
    OpenAt(saturday - 62'000, champion);
    HoldPartsOfAll();
    SetGems(20);
    EXPECT_EQ(Says("Soon"), "Event start in\n00h 01m");
    OpenPage();
    Play("expect object About\nexpect no object Running");
    Pass(1 / 60.0);
    Play("expect object Running within 3\nwait 1.1\nexpect text TimeLeft \"Ends in 2d 13h 59m\"");

    Play("tap Hero2/Reroll\nwait 0.4\ntap RerollConfirm/Close\nwait 0.3");
    // The first Reroll above was closed and cost nothing. Here Pay is tapped twice but may charge
    // only once: 20 - 5 = 15 gems.
    Play("tap Hero2/Reroll\nwait 0.4\nexpect text RerollPrice 5\ntap Pay\ntap Pay\nwait 0.3");
    EXPECT_EQ(Gems(), 15);
    Play("expect no scene RerollConfirm\ntap RerollAll\nwait 4.2");
    // A slot's price doubles with each re-roll, from 5 to 10 to 20. Slot 0 was re-rolled once,
    // with all the others, and slot 1 also once alone. The gems stay at 15, since RerollAll is
    // paid with an ad.
    EXPECT_EQ(std::tuple(Gems(), Slot(0).RerollPrice(), Slot(1).RerollPrice()), std::tuple(15, 10, 20));

    // Kept to show after the run that the event does not use the energy of the campaign.
    int energy = int(Runtime::ResourceSettings().energy->Value());
    Play("tap Hero3/Pick");
    StartRun("herorun_1_1");
    EXPECT_THAT(CurrentMap().Player()->Owner().name, testing::HasSubstr("finn")) << "his own hero fights";
    FightInto(2);
    GiveUp();
    EXPECT_EQ(Runtime::ResourceSettings().energy->Value(), energy);

    OpenPage();
    Play("expect no object RerollAll\nexpect object Hero3/Revive\nexpect text Why \"Select active hero to start\"");
    Play("expect text AttemptsLeft \"Attempt x 2\"");
    int coins = Coins();
    // The second reward is still locked and must give nothing; the first is tapped twice but must
    // pay once. So the coins grow by a single SoftAmount and only index 0 is recorded as claimed.
    Tap(Items()[1]);
    Tap(Items()[0]);
    Tap(Items()[0]);
    EXPECT_EQ(Coins(), coins + Track().Rewards()[0].CommonRewardModel.SoftAmount);
    EXPECT_TRUE(Shows(Items()[0], "Taken") && Shows(Items()[1], "Lock"));
    EXPECT_THAT(LoadPlayerState().heroRunData.claimedRewards, testing::ElementsAre(0));

    EXPECT_THAT(Reported("user_touch", "action"), testing::Each("event_icon"));
    EXPECT_THAT(Reported("ad_view", "trigger"), testing::ElementsAre("heroRunReRoll"));
    EXPECT_THAT(Reported("level_end", "result"), testing::ElementsAre("quit"));
    EXPECT_THAT(Reported("currency_earned", "source"), testing::Contains("hero_run"));
}

TEST_F(HeroRunPlayed, WithoutTokensThePlayerRentsBeforeTheFirstRun) {
    OpenAt(saturday, RunWith(R"("eventWorld": 1, "energyCount": 3, "canReRoll": true)") +
                         R"(, "miscData": {"maxSection": 3}, )" + champion);
    OpenPage();
    // Picking a hero whom the player doesn't hold only shows the hint. The run becomes possible
    // once that hero is rented, and the rent does not extend to Hero2.
    Play("tap Hero3/Pick\nexpect text Why \"Select active hero to start\"\nexpect object RerollAll\ntap Hero3/Rent");
    Play("wait 4.2\nexpect object Hero2/Rent\nexpect no object Hero3/Rent");
    StartRun("herorun_1_1");
}

TEST_F(HeroRunPlayed, ThePlayerRentsRevivesUsesUpTheAttemptsAndWaitsForOne) {
    OpenAt(saturday,
           RunWith(R"("eventWorld": 1, "energyCount": 3)") + R"(, "miscData": {"maxSection": 3}, )" + champion);
    SetGems(200);
    // Each call uses up one of the three attempts and ends with the page open, ready for the next
    // taps.
    auto runOnce = [&] {
        StartRun("herorun_1_1");
        GiveUp();
        OpenPage();
    };
    OpenPage();
    // Hero2 in the page is slot 1 here. Renting a dead hero must also bring him back to life,
    // which the saved record shows below.
    Slot(1).SetDead();
    Play("tap Hero2/Pick\nexpect no object HeroRunEvent/Run\ntap Hero2/Rent\nwait 4.2");
    EXPECT_TRUE(LoadPlayerState().heroRunData.heroRunHeroDatas[1].isAlive);
    runOnce();
    Play("expect object Hero2/Rent\ntap Hero1/Pick");  // the rent of the hero has ended with the battle
    runOnce();
    // A hero rests for four hours after a run. Reviving him at once costs 70 gems, which leaves
    // 200 - 70 = 130.
    Play("expect text Hero1/RestLeft \"3h 59m\"\nexpect text Hero1/RevivePrice 70\nwait 0.2\ntap Hero1/Revive");
    EXPECT_EQ(Gems(), 130);
    runOnce();
    Play("expect text Why \"No energy\"\nexpect text AttemptsLeft \"Available in 4h 59m\"");
    // An attempt comes back after five hours. The rest of four hours is over by then too, so Hero1
    // needs no revival.
    Pass(5);
    Play("expect text AttemptsLeft \"Attempt x 1\"\nexpect object HeroRunEvent/Run\nexpect no object Hero1/Revive");
}

TEST_F(HeroRunPlayed, ThePlayerWinsTheLastLevelCollectsOnTuesdayAndFindsANewEventOnSaturday) {
    // The levels count from 0, so a current level of 2 starts herorun_1_3, the last one of the
    // world.
    OpenAt(saturday, RunWith(R"("eventWorld": 1, "energyCount": 1, "current": 2, "maxSection": 20)") + ", " + champion);
    // A copy of the campaign's progress, written out as values, so that it can be compared after
    // the event's battle has been won.
    auto campaign = [] {
        return std::tuple(Write(State().level), Write(State().gameData), Write(State().hardMode),
                          Write(State().statisticData->levelStatDatas), State().miscData.maxSection);
    };
    auto before = campaign();
    int coins = Coins();
    OpenPage();
    StartRun("herorun_1_3");
    // The large amount of health keeps the hero alive until the level is won, however the fights
    // go.
    CurrentMap().Player()->hp.SyncValue(1e5f);
    for (int i = 0; i < 30 && !IsOpen("LevelSuccess"); ++i) Play("fight 20\nwait 0.5");
    Play("expect scene LevelSuccess within 6\nwait 4\ntap Anywhere\nexpect scene Main within 4\nwait 4");
    EXPECT_GE(Coins(), coins + EventLevels().Levels()[2].coins);
    // The win raises the best section from 20 to 29, but the current level stays at 2, as no level
    // follows it.
    EXPECT_EQ(std::pair(Record().current, Record().maxSection), std::pair(2, 29));
    EXPECT_TRUE(campaign() == before);
    Play("expect text WorldName \"1. Forest\"");

    // From Saturday, 72 hours lead to Tuesday, when the event is over. Of the week's 168 hours 96
    // are left, four days less the time already played, hence "3d 23h".
    Play("away 72\nwait 1.1");
    DismissPopups();
    EXPECT_THAT(Says("Over"), testing::StartsWith("New event in\n3d 23h"));
    OpenPage();
    // Rewards can still be collected after the event's end. Claiming this one alone must leave the
    // next one ready.
    Tap(Items()[4]);
    EXPECT_EQ(Runtime::ResourceSettings().MagicParts("selma").Value(), 30);
    TapThroughChests();
    EXPECT_TRUE(Shows(Items()[4], "Taken") && !Shows(Items()[4], "Ready") && Shows(Items()[5], "Ready"));
    Play("tap ClaimAll\nwait 0.1");
    for (auto* item : Items()) EXPECT_TRUE(Shows(item, "Taken"));
    EXPECT_EQ(Record().claimedRewards.size(), Track().Rewards().size());

    // The campaign's world is changed before the next event begins, since that event takes its
    // world from it: the first level is then herorun_2_1.
    State().level->current = State().level->last_world = 2;
    Pass(96);
    Play("expect text AttemptsLeft \"Attempt x 3\" within 1\nexpect object RerollAll");
    EXPECT_EQ(std::tuple(Record().maxSection, Record().energyCount, EventLevels().CurrentLevelName()),
              std::tuple(0, 3, "herorun_2_1"));
    EXPECT_EQ(Slot(0).HeroName.Value(), Record().heroRunHeroDatas[0].heroName);
    EXPECT_TRUE(Slot(0).IsAlive.Value() && Shows(Items()[0], "Lock"));
}

TEST_F(HeroRunPlayed, AnEventBattleIsNeverSavedAndLeavesASavedOneAlone) {
    OpenAt(saturday, RunWith(R"("eventWorld": 1, "energyCount": 3)") + ", " + champion);
    OpenPage();
    StartRun("herorun_1_1");
    FightInto(1);
    Play("leave");
    // Opened without records, the game goes on from what it saved: the section reached still
    // counts, but the battle itself can't be continued.
    OpenAt(saturday + 5 * hour);
    Play("wait 0.5\nexpect no scene ContinueGame");
    EXPECT_EQ(Record().maxSection, 1);

    for (int level : {1, 2}) {  // the saved battle has the same level number as the event's battle, or another one
        auto& saved = State().gameData.battleStateData;
        saved.hasSave = true, saved.levelIndex = level, saved.sectionIndex = 4, saved.hpCount = 50;
        // The saved battle is written out as text, so the comparison after the run covers the
        // whole of it. The event's battle must also start in section 0, not in section 4.
        auto before = Write(saved);
        OpenPage();
        StartRun("herorun_1_1");
        EXPECT_EQ(CurrentMap().CurrentSectionIndex(), 0);
        GiveUp();
        EXPECT_EQ(Write(saved), before);
        // Four hours are the rest a hero needs, so he can run again on the next pass.
        Pass(4);
    }

    OpenPage();
    StartRun("herorun_1_1");
    CurrentMap().Player()->Die();
    Play("wait 0.5\nkill");  // the next start grants the result
    // The clock stood at 5 hours and moved on by 4 twice, which makes 13, so 15 still lies ahead
    // of it.
    OpenAt(saturday + 15 * hour);
    Play("expect scene ContinueGame within 5");
}

TEST_F(HeroRunPlayed, TheBarFillsStretchByStretchAndAStretchWithoutRewardsHasNone) {
    OpenAt(saturday, RunWith(R"("eventWorld": 1, "maxSection": 12)"));
    auto& rows = Runtime::GameSettings().data.heroRunRewardsSettings.Rewards;
    // The rewards are replaced in the live settings, and CreateModels must run before the page
    // opens so that the track is built from the new rows.
    rows.clear();
    for (int threshold : {5, 10, 15, 35}) rows.push_back({1, threshold, {.softCount = 1}});
    Track().CreateModels();
    OpenPage();
    std::vector<std::pair<float, float>> fills;
    for (auto* fill : Named("Fills").Children())
        fills.emplace_back(Rectangle::On(*fill).Position().x, std::round(Rectangle::On(*fill).Size().x));
    // Section 12 lies two fifths of the way from 10 to 15. The second stretch runs from 294 to
    // 478, so it is 184 wide, and 0.4 * 184 = 73.6 is rounded to 74. The first is full and the
    // third, from 478 on, is empty.
    EXPECT_THAT(fills, testing::ElementsAre(std::pair(3, 291), std::pair(294, 74), std::pair(478, 0)));
    // Section 99 is past the last threshold of 35, so the offset stops at the bar's end: 478 + 184
    // = 662.
    EXPECT_EQ(The<ProgressReward>().GetOffsetDistance(99), 662);
}

TEST_F(HeroRunPlayed, AllClaimedChestsOpenOneAfterAnother) {
    OpenAt(saturday + 72 * hour, RunWith(R"("eventWorld": 3, "maxSection": 29)"));
    OpenPage();
    Play("tap ClaimAll");
    TapThroughChests();
    // One tap on ClaimAll brings two chests, and both must have been opened by the time the reward
    // screen closes.
    EXPECT_EQ(State().statisticData->anyChestOpenedCount, 2);
}
