/*
 * Checks the hero run event from the opening of its window to the claim of its rewards, mostly in
 * a running game. A test opens the game at a chosen time with a chosen save, acts through the
 * event's module, its hero slots and its reward track, and then reads the record, the saved file
 * or the screen. Opening comes first, because the other helpers reach into the running game.
 * Opening again without a save is a restart from what was last saved, so changes made by hand in
 * the record must be saved before it. Time passes only by moving the wall clock, which attempts,
 * revivals and windows all depend on.
 */
#include "battle/level/modes/LevelSettingsHeroRun.h"
#include "core/GameServices.h"
#include "meta/events/HeroRunBalanceCheck.h"
#include "meta/events/HeroRunGame.h"
#include "meta/events/KillInHeroRun.h"
#include "meta/shop/OpenShopOrigin.h"
#include "meta/shop/ShopModule.h"
#include "online/sync/PlayerStateProvider.h"
#include "state/heroes/PlayerSettings.h"

using namespace std::chrono_literals;
using testing::Contains, testing::ElementsAre, testing::HasSubstr;

namespace {

class HeroRunRules : public HeroRunGame {
protected:
    // Gives the settings in use and not a copy, so a test can change them under the running game.
    // What was built from them earlier has to be built again.
    static Settings& Balance() { return Runtime::GameSettings().data; }
    static std::vector<std::string> NamesOf(const LevelSettings& mode) {
        std::vector<std::string> names;
        for (auto& level : mode.Levels()) names.push_back(level.name);
        return names;
    }
};

}  // namespace

TEST(HeroRunWindow, ItOpensByThePlayersClockAndLastsAsLongWhenThatIsChanged) {
    using namespace std::chrono;
    TestEngine test;
    // The zone has to be one with daylight saving time, otherwise the shifts below would mean
    // nothing.
    Engine::Device().SetTimeZone("Europe/Berlin");
    CommonGameEventModel window{DayOfWeek::Saturday, 10, 48h};
    // Takes the time on the player's clock and sets the UTC time that belongs to it.
    auto at = [](DateTime local) {
        Engine::Time().SetWallClock(TimeUtils::LocalToUTC(local).time_since_epoch().count());
    };
    // A normal weekend, and those in which daylight saving time begins and ends: it always lasts 48 hours.
    for (auto [day, shift] : {std::pair<sys_days, hours>(2027y / January / 16, 0h),
                              {2027y / March / 27, 1h},
                              {2027y / October / 30, -1h}}) {
        at(day + 9h + 59min);
        EXPECT_FALSE(window.IsActive());
        // Before the opening only the first span is filled, and while the window is open only the
        // second.
        EXPECT_EQ(std::pair(window.TimeBeforeActive(), window.TimeBeforeEnd()),
                  std::pair(EventSpan(1min), EventSpan()));
        at(day + 10h);
        EXPECT_TRUE(window.IsActive());
        EXPECT_EQ(window.StartTime(), TimeUtils::NowDateTime());
        // In March the clock jumps forward on the Sunday, so 48 real hours after Saturday 10:00 it
        // shows Monday 11:00; in October it shows 09:00. The shift moves the end on the clock
        // accordingly.
        at(day + 48h + shift + 9h + 59min);
        EXPECT_EQ(std::pair(window.TimeBeforeActive(), window.TimeBeforeEnd()),
                  std::pair(EventSpan(), EventSpan(1min)));
        at(day + 48h + shift + 10h);
        EXPECT_FALSE(window.IsActive());
        // The next window again opens at 10:00 on the clock. From Monday 11:00 in March that is
        // 119 hours, from 09:00 in October 121.
        EXPECT_EQ(window.TimeBeforeActive(), 120h - shift);
    }
}

TEST_F(HeroRunRules, AWindowHasOneRecord) {
    // An hour late on purpose: the record must carry the start of the window and not the time of
    // the first visit. Its world comes from the player's last world.
    OpenAt(saturday + hour, R"("level": {"current": 2, "last": 2, "last_world": 2})");
    EXPECT_EQ(
        std::tuple(Record().currentEventStartStamp, Record().energyCount, Record().eventWorld, Record().canReRoll),
        std::tuple(saturday, 3, 2, true));
    // Each slot has its own fixed quality, and its first hero must be of that quality.
    for (std::size_t slot = 0; slot < 3; ++slot) {
        EXPECT_EQ(PlayerSettings::GetQuality(Slot(slot).HeroName.Value()), HeroRunModule::heroQualities[slot]);
        EXPECT_TRUE(Slot(slot).IsAlive.Value());
    }
    EXPECT_THROW(Run().SetSelectedHeroIndex(3), std::out_of_range);
    // A mark by which the record is recognised after the restarts. It also earns a reward that
    // stays unclaimed.
    Record().maxSection = 7;
    GameServices::SaveState();

    // The last hour of the 48, so the same record goes on.
    OpenAt(saturday + 47 * hour);
    EXPECT_EQ(Record().maxSection, 7);
    // The window has been closed for 52 hours. Rewards can still be claimed, but no battle can be
    // started.
    OpenAt(saturday + 100 * hour);
    EXPECT_TRUE(Run().HasUnclaimedReward());
    EXPECT_EQ(Run().CanGoBattle().Error, GoBattleError::EventNotActive);
}

TEST_F(HeroRunRules, ANewEventWaitsUntilTheLastOnesRewardsAreClaimed) {
    for (bool isRunning : {true, false}) {  // the event begins while the game runs, or before it starts
        OpenAt(saturday + 100 * hour, RunWith(R"("eventWorld": 1, "maxSection": 7, "claimedRewards": [1])"));
        // Both ways lead to the same moment, since 100 + 70 hours are a week and two hours.
        isRunning ? Pass(70) : OpenAt(saturday + week + 2 * hour);
        Play("tap HeroRun\nwait 0.4\nexpect object Collecting");
        // Another 20 hours in the new window must neither restore attempts nor touch the old
        // record while rewards are open.
        Pass(20);
        EXPECT_EQ(std::tuple(Record().maxSection, Record().energyCount, Record().currentEventStartStamp),
                  std::tuple(7, 0, saturday));
        EXPECT_EQ(Run().GoBattle().Error, GoBattleError::EventNotActive);
        while (Run().HasUnclaimedReward()) EXPECT_TRUE(Track().ClaimNextIntent().Success);
        // The last claim clears the way: the record starts anew with three attempts and the start
        // of the new window, without a restart.
        Play("expect object Running within 1.1");
        EXPECT_EQ(std::tuple(Record().maxSection, Record().energyCount, Record().currentEventStartStamp),
                  std::tuple(0, 3, saturday + week));
    }
}

TEST_F(HeroRunRules, ALevelWonBeforeAKillCountsForTheEventInWhichItWasPlayed) {
    // The save of a game that ended between a win in the old event and its payout. All the old
    // rewards are claimed, so the new event begins at this start and the win meets a fresh record.
    OpenAt(saturday + week, RunWith(R"("eventWorld": 1, "maxSection": 9, "claimedRewards": [0, 1, 2, 3])") +
                                R"(, "resources": {"energy": 30},
                "gameData": {"unclaimedReward": {"isWin": true, "isEvent": true, "coins": 5}})");
    EXPECT_EQ(Coins(), 5);
    // The coins are paid, but the win must not move the new event forward.
    EXPECT_EQ(std::tuple(Record().current, Record().maxSection, Record().currentEventStartStamp),
              std::tuple(0, 0, saturday + week));
}

TEST_F(HeroRunRules, AttemptsComeBackByWholePeriodsAndALongAbsenceOverfillsThem) {
    OpenAt(saturday + 11 * hour, RunWith(R"("eventWorld": 1, "energyCount": 0)"));
    // An attempt takes five hours. Eleven hours give two, and the time stamp moves by ten, so the
    // remaining hour counts towards the next.
    EXPECT_EQ(std::pair(Record().energyCount, Record().lastAddEnergyTime), std::pair(2, saturday + 10 * hour));
    Pass(14.1);
    // At 25.1 hours three more periods have ended since hour 10. The absence adds them all,
    // although the event starts with just three.
    EXPECT_EQ(Run().EnergyCount.Value(), 5);

    Pass(5);
    // The five hours before this added nothing, because the attempts were already full. Spending
    // three of five leaves two, and only now, at hour 30.1, does a period begin.
    for (int i = 0; i < 3; ++i) Run().SpentEnergy();
    Pass(1);
    // The player had already used some attempts, so the current restore period continues.
    Run().SpentEnergy();
    Pass(3.9);
    // It is hour 35.0 and the attempt is due at 35.1. Had the last spending at 31.1 begun a new
    // period, the next check at 35.2 would still find one.
    EXPECT_EQ(Run().EnergyCount.Value(), 1);
    Pass(0.2);
    EXPECT_EQ(Run().EnergyCount.Value(), 2);
}

TEST_F(HeroRunRules, AClockThatWasAheadDelaysNothing) {
    OpenAt(saturday + hour);
    Slot(2).SetDead();
    Record().energyCount = 0;
    // Both stamps lie 19 hours after the time at which the game is opened again, as if the clock
    // had been wrong before.
    Record().lastAddEnergyTime = Record().heroRunHeroDatas[2].dieTimeStamp = saturday + 20 * hour;
    GameServices::SaveState();
    OpenAt(saturday + hour);
    // Counted from the opening, an attempt needs five hours and a hero four, so both are due.
    // Counted from the stamps, they would come a day later.
    Pass(5.1);
    EXPECT_EQ(Run().EnergyCount.Value(), 1);
    EXPECT_TRUE(Slot(2).IsAlive.Value());
}

TEST_F(HeroRunRules, EachReRollCostsMoreAndGivesAnotherHeroWhereThereIsOne) {
    OpenAt(saturday);
    // Whether another hero can appear depends on the balance, so the expectation is taken from
    // there. With a single hero of this quality he stays, but the price is still paid.
    bool hasOthers = HeroRunBalanceCheck::HeroesOf(Runtime::GameSettings(), CharacterQuality::Great).size() > 1;
    // The price doubles from 5 up to 80 and then stays. The player gets exactly the price each
    // time, so an empty purse proves the amount.
    for (int price : {5, 10, 20, 40, 80, 80}) {
        SetGems(price);
        auto before = Slot(1).HeroName.Value();
        Slot(1).PurchaseReRollIntent();
        EXPECT_EQ(Gems(), 0) << price;
        EXPECT_EQ(Slot(1).HeroName.Value() != before, hasOthers);
    }
    // Nothing was saved by hand here: each purchase has to reach the file by itself.
    EXPECT_EQ(LoadPlayerState().heroRunData.heroRunHeroDatas[1].reRollCount, 6);
    // The count belongs to the slot, so the others still have the first price.
    EXPECT_EQ(Slot(0).RerollPrice(), 5);

    std::vector<bool> answers;
    auto note = [&](bool isDone) { answers.push_back(isDone); };
    // The player has too few gems, so the shop opens and the purchase waits for its closing. With
    // 79 gems it is given up, with 80 it goes through.
    for (int bought : {79, 80}) {
        Slot(1).PurchaseReRollIntent(note);
        EXPECT_EQ(GameServices::Shop().OpenShopOrigin, OpenShopOrigin::hero_run);
        SetGems(bought);
        Play("expect scene BuyItem\nwait 0.6\nhold Escape 0.1\nwait 0.8");
    }
    EXPECT_EQ(Gems(), 0);
    // Enough gems for anything, so what stops the next two requests is the flag alone.
    SetGems(500);
    Record().canReRoll = false;
    Slot(1).PurchaseReRollIntent(note);
    Run().ReRollAllIntent(note);
    // Every request is answered, also the refused ones: the shop left with 79, the one with 80,
    // then the single and the common re-roll.
    EXPECT_THAT(answers, ElementsAre(false, true, false, false));
}

TEST_F(HeroRunRules, AWornOutHeroGetsCheaperAndComesBackAlsoOverARestart) {
    OpenAt(saturday);
    Slot(2).SetDead();
    GameServices::SaveState();
    // A hero rests for four hours, so two and a half are left. The clock is taken from the saved
    // time of death.
    OpenAt(Record().heroRunHeroDatas[2].dieTimeStamp + hour * 3 / 2);
    Balance().heroRunSettings.HeroRunHeroReviveCoefficent = 1.5f;
    EXPECT_EQ(Slot(2).RevivePrice(), 57);
    Pass(2.4);
    // Six minutes are left. The price has fallen but doesn't reach zero while he is worn out.
    EXPECT_EQ(Slot(2).RevivePrice(), 1);
    // This goes just past the four hours.
    Pass(0.11);
    EXPECT_TRUE(Record().heroRunHeroDatas[2].isAlive);
    // He is alive again, so there is nothing to buy. The callback must still be told so.
    Slot(2).PurchaseReviveIntent([](bool isDone) { EXPECT_FALSE(isDone); });

    HoldPartsOfAll();
    // Having the parts isn't enough to rent him, and the refusal must leave no mark in the record.
    Slot(2).RentHeroIntent([](bool isDone) { EXPECT_FALSE(isDone); });
    EXPECT_FALSE(Record().heroRunHeroDatas[2].isRented);
}

TEST_F(HeroRunRules, ARewardIsPaidOnceWhenReachedAndWhollyOrNotAtAll) {
    using enum ClaimRewardFailReason;
    OpenAt(saturday, RunWith(R"("eventWorld": 2, "maxSection": 25)"));
    // Rows give a world, a section to reach and a prize. Three belong to world 2, and they test a
    // payable prize, one with an unknown gear and one that is a section too far.
    Balance().heroRunRewardsSettings.Rewards = {{1, 5, {.softCount = 1}},
                                                {2, 10, {.softCount = 50, .hardCount = 10}},
                                                {2, 25, {.softCount = 9, .gears = {{{"NoSuchRing"}}}}},
                                                {2, 26, {.energyCount = 5}}};
    // The track has already been made from the former settings, so it has to be made again.
    Track().CreateModels();
    auto& rewards = Track().Rewards();
    // The row of world 1 is left out, and an index for claiming counts within these three.
    ASSERT_EQ(rewards.size(), 3u);
    EXPECT_EQ(std::pair(rewards[0].World, rewards[1].World), std::pair(0, 2));
    EXPECT_EQ(rewards[0].GetIcon()->Name(), "coins");
    EXPECT_FALSE(rewards[2].GetIcon());

    int coins = Coins();
    EXPECT_TRUE(Track().ClaimNextIntent().Success);
    // The first is already paid. The second names a gear that doesn't exist, the third needs
    // section 26 of 25 reached, and there is no fourth.
    for (auto [index, reason] : {std::pair(0, alreadyClaimed), std::pair(1, unhandledException),
                                 std::pair(2, conditionNotSatisfied), std::pair(3, unhandledException)})
        EXPECT_EQ(Track().ClaimIntent(index).FailReason, reason) << index;
    EXPECT_THAT(test->TakeErrors(), ElementsAre(HasSubstr("NoSuchRing"), HasSubstr("no reward 3")));
    auto saved = LoadPlayerState();
    // The coins in the game and in the file agree. The 9 coins of the faulty prize are in neither,
    // although they were listed beside the gear that failed.
    EXPECT_EQ(std::pair(Coins(), saved.resources->coins), std::pair(coins + 50, coins + 50));
    EXPECT_THAT(saved.heroRunData.claimedRewards, ElementsAre(0));

    // No row is for this world, so the track is empty. Asking for the next reward then gives a
    // default one, and a claim is refused instead of failing.
    Record().eventWorld = 3;
    Track().CreateModels();
    EXPECT_TRUE(Track().NextReward().IsDefault());
    EXPECT_EQ(Track().ClaimNextIntent().FailReason, alreadyClaimed);
    Play("tap HeroRun\nwait 0.1\nexpect no object Track/Bar");
}

TEST_F(HeroRunRules, TheLevelsAreThoseOfTheEventWorldAndAWinReachesNothing) {
    OpenAt(saturday);
    Settings table;
    // Makes levels named 1 to 4 for the worlds 2, 1, 2 and 3. They are unsorted, so a choice by
    // position would show.
    for (int world : {2, 1, 2, 3}) {
        auto& level = table.levelsHeroRun.emplace_back(Balance().levelsHeroRun[0]);
        level.maxWorld = world;
        level.name = std::to_string(table.levelsHeroRun.size());
    }
    // The highest world in the table is 3, so a player beyond it gets the levels of that one.
    Record().eventWorld = 5;
    EXPECT_THAT(NamesOf(LevelSettingsHeroRun(table, {})), ElementsAre("4"));
    // The levels are chosen at construction, so a new object is made after the change.
    Record().eventWorld = 2;
    LevelSettingsHeroRun levels(table, {});
    EXPECT_THAT(NamesOf(levels), ElementsAre("1", "3"));
    levels.SaveMaxSection(9);
    for (int wins = 0; wins < 2; ++wins) levels.LevelComplete();
    // The first win leads from level 0 to 1. The second finds no further level and stays there.
    // The section reached is saved separately and isn't touched by wins.
    EXPECT_EQ(std::pair(Record().current, Record().maxSection), std::pair(1, 9));
    // The index is kept as given, without a check of its range.
    levels.SetLastViewedLevelIndex(-7);
    EXPECT_EQ(levels.LastViewedLevelIndex(), -7);
}

TEST_F(HeroRunRules, ANewerCopyIsFollowedAtOnceButNotInAnEventBattle) {
    OpenAt(saturday, RunWith(R"("eventWorld": 1, "energyCount": 3)"));
    HoldPartsOfAll();
    // Takes the current state as a base and replaces it by one with another world, other attempts
    // and a worn-out hero, as a newer copy would. The world also sets how long ago he fell, so the
    // copies can be told apart.
    auto takeOver = [](int world, int attempts) {
        PlayerState newer = State();
        newer.heroRunData.eventWorld = world;
        newer.heroRunData.energyCount = attempts;
        newer.heroRunData.heroRunHeroDatas[1] = {.heroName = "selma", .dieTimeStamp = saturday - world * hour};
        Runtime::PlayerStateProvider().Replace(newer);
    };
    takeOver(2, 1);
    EXPECT_EQ(std::tuple(Run().EnergyCount.Value(), Slot(1).HeroName.Value(), EventLevels().CurrentLevelName()),
              std::tuple(1, "selma", "herorun_2_1"));
    // He fell two hours before the opening and rests for four.
    EXPECT_NEAR(Slot(1).ReviveTimeLeft() / 1h, 2, 0.01);

    Run().GoBattle();
    Play("expect scene herorun_2_1 within 3\nwait 0.3");
    // Arrives during the battle, which was begun with the single attempt of the first copy.
    takeOver(3, 2);
    Pass(1.5);
    // The battle keeps its own attempts and level until it has ended, even though time passes.
    EXPECT_EQ(std::pair(Run().EnergyCount.Value(), EventLevels().CurrentLevelName()),
              std::pair(0, std::string("herorun_2_1")));
    Pass(168);
    EXPECT_EQ(Record().currentEventStartStamp, saturday) << "a new window waits as well";
    // Goes back into the first window, otherwise the return to the menu would meet the new event
    // and hide whether the copy was taken over.
    Engine::Time().SetWallClock(saturday + hour / 2);
    Engine::Scenes().LoadNow("Main");
    EXPECT_EQ(std::pair(Run().EnergyCount.Value(), EventLevels().CurrentLevelName()),
              std::pair(2, std::string("herorun_3_1")));
    // In this copy he fell three hours before the opening, so at half past ten he still has half
    // an hour to rest.
    EXPECT_FALSE(Slot(1).IsAlive.Value());
}

TEST_F(HeroRunRules, ABattleThatCannotOpenOrCannotBeSetUpCostsNothing) {
    OpenAt(saturday, RunWith(R"("eventWorld": 1, "energyCount": 3, "canReRoll": true)"));
    // A rented hero may fight although the player doesn't own him. The slot must work this out
    // again after a change made directly in the record.
    Record().heroRunHeroDatas[0].isRented = true;
    Slot(0).RecalculateHeroAllowed();
    for (auto* scene : {"nowhere", "BattleWithoutMap"}) {
        // One scene doesn't exist at all, the other opens but has no map, so the battle fails at
        // two different stages.
        const_cast<LevelInfo&>(EventLevels().Levels()[0]).name = scene;
        // Success only means that the start is under way; the failure shows later. Until then a
        // second request must be refused, or it would start the battle twice.
        EXPECT_TRUE(Run().GoBattle().IsSuccess);
        EXPECT_FALSE(Run().GoBattle().IsSuccess) << "a second tap";
        Play("wait 2.5\nexpect scene Main");
        EXPECT_THAT(test->TakeErrors(), testing::SizeIs(1));
        // After the return everything is as before the start, including the right to re-roll, and
        // the next attempt can begin.
        EXPECT_EQ(std::pair(Record().energyCount, Record().canReRoll), std::pair(3, true));
        EXPECT_TRUE(Run().CanGoBattle().IsSuccess) << scene;
        EXPECT_EQ(Runtime::LevelSettingsProvider().CurrentGameMode(), GameMode::Default);
    }
}

TEST_F(HeroRunRules, ADamagedRecordIsRepairedWhateverTheClockSays) {
    // Mixes indexes out of range, the largest numbers and a hero who doesn't exist, with one slot
    // instead of three. Sums and differences with such time stamps would overflow if they were
    // used as they are.
    OpenAt(saturday,
           fmt::format(R"("heroRunData": {{"currentEventStartStamp": {}, "heroSelectedIndex": 9, "current": -4,
        "eventWorld": 1, "maxSection": 2147483647, "lastAddEnergyTime": -9223372036854775807, "heroRunHeroDatas":
        [{{"heroName": "nobody", "dieTimeStamp": 9223372036854775807, "reRollCount": -3}}]}})",
                       saturday));
    for (auto* what : {"heroSelectedIndex", "current", "\"nobody\"", "slot 2"})
        EXPECT_THAT(warnings, Contains(HasSubstr(what)));
    // Index 9 becomes the last slot, the negative level the first, and the missing slots are
    // added.
    EXPECT_EQ(std::tuple(Record().heroSelectedIndex, Record().current, Record().heroRunHeroDatas.size()),
              std::tuple(2, 0, 3u));
    HoldPartsOfAll();
    Play("tap HeroRun\nwait 0.1");
    EXPECT_FALSE(Slot(0).CanPurchaseRevive());
    // Leaving and returning makes the game look at the clock again: a week early, just after and
    // long before 1970, and thousands of years ahead. The last one is the event's own time, at
    // which it must still be running.
    for (std::int64_t clock : {saturday - week, std::int64_t(1), -500 * week, saturday + 400'000 * week, saturday}) {
        Engine::Time().SetWallClock(clock);
        Play("leave\nreturn\nwait 0.1");
    }
    EXPECT_TRUE(Run().IsEventActive.Value());
}

TEST_F(HeroRunRules, WithoutSettingsOrLevelsItIsOffAndHasNoEntry) {
    OpenAt(saturday);
    auto& events = GameServices::Instance().gameEventsModule;
    // Kept as a copy, because each round spoils the settings in another way and starts from the
    // whole ones.
    auto whole = Balance();
    for (bool hasLevels : {true, false}) {
        // The menu is left before the module is replaced, so the next menu is built with the new
        // one.
        Engine::Scenes().LoadNow("Loading");
        Balance() = whole;
        hasLevels ? void(Balance().heroRunSettings = {}) : Balance().levelsHeroRun.clear();
        warnings.clear();
        // The warning comes while the module is constructed, so the list is cleared just before.
        events = std::make_shared<GameEventsModule>(Runtime::GameSettings());
        EXPECT_THAT(warnings, ElementsAre(HasSubstr(hasLevels ? "settings" : "levels")));
        Engine::Scenes().LoadNow("Main");
        Play("wait 0.1\nexpect no object HeroRun");
        // A request that doesn't come from the menu is refused as well and doesn't fail for want
        // of settings.
        EXPECT_EQ(Run().GoBattle().Error, GoBattleError::EventNotActive);
    }
}

TEST_F(HeroRunRules, ItsBalanceIsWholeAndTheCheckNamesWhatIsNot) {
    OpenAt(saturday);
    // The balance in use must have no faults, and each of its levels needs a scene with its name.
    EXPECT_THAT(HeroRunBalanceCheck::FaultsIn(Runtime::GameSettings()), testing::IsEmpty());
    for (auto& level : Balance().levelsHeroRun)
        EXPECT_TRUE(Engine::Assets().Find<SceneTemplate>(level.name)) << level.name;

    // Each change causes a fault of its own: world 3 loses its levels, a section gives a key, one
    // prize has no picture, one lies beyond the last section, world 2 has no rewards and one gear
    // is unknown.
    std::erase_if(Balance().levelsHeroRun, [](auto& level) { return level.maxWorld == 3; });
    Balance().levelsHeroRun[0].sections[4].sectionOneTimeKeysReward = 1;
    Balance().heroRunRewardsSettings.Rewards = {
        {1, 29, {.energyCount = 5}}, {1, 30, {.softCount = 1}}, {3, 1, {.gears = {{{"NoSuchRing"}}}}}};
    // The faults are expected in the order of the worlds, each beginning with its number.
    EXPECT_THAT(HeroRunBalanceCheck::FaultsIn(Runtime::GameSettings()),
                ElementsAre(HasSubstr("1: herorun_1_1 would use up"), HasSubstr("1: at 29, a prize without picture"),
                            HasSubstr("1: at 30, out of reach"), HasSubstr("2: no track"), HasSubstr("3: no levels"),
                            HasSubstr("3: at 1, unknown gear")));
}

// Doesn't use the fixture, so this test itself opens no game before the call.
TEST(HeroRunKilled, AClaimAReRollOrAReviveIsThereWhollyOrNotAtAll) {
    EXPECT_EQ(KillInHeroRun(3), "");
}
