/*
 * Plays battles in which a lucky spin drops and checks the way from there to the prize: the clover
 * falls, the wheel opens and stops the clock, a free spin comes first and one for an ad may
 * follow. The fixture starts each test in a battle whose first enemies hardly die, so that the
 * test itself decides when the section is cleared. Tests change the shared balance in place before
 * the spin, for instance to make the winner certain. The later ones check the balance itself and
 * what a kill leaves in the save.
 */
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettings.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/DebugSettings.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Time.h"
#include "game/HomeGame.h"
#include "game/battle/KillInLuckySpin.h"
#include "meta/ads/AdvModule.h"
#include "meta/luckyspin/LuckySpinModule.h"
#include "meta/luckyspin/LuckySpinWorldModel.h"
#include "support/Reports.h"
#include "ui/screens/luckyspin/LuckySpinPopup.h"
#include "ui/screens/luckyspin/LuckySpinPrize.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class LuckySpinTest : public HomeGame {
protected:
    LuckySpinTest() {
        AlwaysOffer(AdvPlacement::luckySpin);
        auto& balance = Runtime::GameSettings().data;
        Runtime::SetBattleMapInput(
            LevelSettings::BattleInput(LevelSettings::GetLevelInfoFromRawSettings(balance, balance.levels.at(0))));
        Play("open SixFights\nwait 0.5");
        // With a million health they outlast the hero's attacks. `ClearSection` gets rid of them
        // all the same, because it calls `Die` directly.
        for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) enemy->hp.SyncValue(1e6f);
        Play("wait 0.5");
    }

    static LuckySpinModule& Module() { return GameServices::LuckySpin(); }
    static LuckySpinBalanceData& Balance() {
        return GameServices::Instance().balanceData->economyBalanceData.luckySpinBalanceData;
    }
    // The scenes are searched anew in each call, so a test notices when the clover or the wheel is
    // gone.
    static LuckySpinWorldModel* Clover() { return Engine::Scenes().FindFirst<LuckySpinWorldModel>(); }
    static LuckySpinPopup* Wheel() { return Engine::Scenes().FindFirst<LuckySpinPopup>(); }

    /// Changes the first world's wheel, so that it always stops at position `winner`, which has this prize.
    static void Rig(bool forAdv, std::size_t winner, RewardElementBalanceData prize) {
        auto& sequence = Balance().luckySpinSequences.at(0);
        auto& wheel = forAdv ? sequence.advElements : sequence.elements;
        // With a single weight above 0, the draw has only one possible result. `at` throws if
        // `winner` is beyond the wheel.
        for (auto& position : wheel) position.weight = 0;
        wheel.at(winner) = {{prize}, 1};
    }
    static void ClearSection() {
        for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) enemy->Die();
    }
    /// Clears the section, so that the clover, which starts the lucky spin, drops between the hero and the exit.
    void DropClover() {
        // This has to come first: while enemies are alive, the wheel opens at once and no clover
        // falls.
        ClearSection();
        Play("give LuckySpin\nwait 0.6\nexpect sound RouletteComes");
        ASSERT_TRUE(Clover());
        EXPECT_EQ(Clover()->Owner().Position().y, 0);
        EXPECT_FALSE(Wheel());
    }
    /// The index of the position at the top of the wheel, where the pointer is.
    static int UnderThePointer() {
        // The pictures turn with the wheel, so the highest one belongs to the winner. The wheel
        // must be open and have elements, as `max` needs at least one.
        auto height = [](WheelElement* it) { return it->Owner().FindChild("Picture")->Position().y; };
        return std::ranges::max(Wheel()->Owner().FindAllInChildren<WheelElement>(), {}, height)->index;
    }
};

}  // namespace

TEST_F(LuckySpinTest, TouchingTheCloverOpensBothWheelsAndThePrizesCountInTheBattle) {
    Rig(false, 3, {.softCount = 77});
    Rig(true, 6, {.ability = "GreatLuckyMight"});
    float coins = Coins().Value(), power = CurrentMap().Player()->Attack()->attackPower.Value();
    DropClover();
    Play("fight 5 until spin\nwait 0.5");
    ASSERT_TRUE(Wheel());
    EXPECT_EQ(CurrentMap().CurrentSectionIndex(), 0);

    Play("tap Spin\nwait 0.5\nexpect sound RouletteSpin");
    EXPECT_EQ(Coins().Value(), coins + 77) << "before the wheel stands";
    EXPECT_TRUE(Wheel()->Owner().FindInChildren<PointerHelper>()->IsDrilling());
    Play("wait 2.6\nexpect sound PrizeCoins\nexpect text LuckySpinPopup/Caption \"Coins: 77\"");
    EXPECT_EQ(UnderThePointer(), 3);

    // The first ad is closed after a second, so the wheel doesn't turn and the golden spin is
    // still to be had. The second ad is left to run to its end.
    Play("wait 3\nexpect text AdsLeft \"Left today: 5\"\ntap Spin\nwait 1\ntap CloseAd\nwait 0.2");
    EXPECT_EQ(Wheel()->GetSpeed(), 0) << "an ad that is broken off buys nothing";
    Play("wait 1\ntap Spin\nwait 6.2");
    ASSERT_TRUE(Wheel());
    EXPECT_EQ(UnderThePointer(), 6);
    Play("wait 1.6");
    EXPECT_FALSE(Wheel() || Clover());

    Play("fight 3");
    EXPECT_GT(CurrentMap().CurrentSectionIndex(), 0);
    // The ability raises the attack by a quarter: 100 would become 125, and 124 to 126 would pass.
    EXPECT_NEAR(CurrentMap().Player()->Attack()->attackPower.Value(), power * 1.25f, 1);
    std::string told;
    // Only reports that name the ability are gathered. Without one, `told` stays empty and the
    // check below fails.
    for (auto& event : Reports())
        if (auto line = WriteJson(event); line.find("\"GreatLuckyMight\"") != line.npos) told += line;
    EXPECT_THAT(told, HasSubstr("for_ad"));
}

TEST_F(LuckySpinTest, WalkingPastTheCloverStillGivesTheSpinAndTheAdCanBeDeclined) {
    Rig(false, 0, {.softCount = 77});
    float coins = Coins().Value();
    DropClover();
    Play("wait 1\nhold Right 0.4\nhold Up 2.5");
    ASSERT_TRUE(Wheel());
    // The hero has gone through the exit, so the wheel has opened in the second section.
    EXPECT_EQ(CurrentMap().CurrentSectionIndex(), 1);
    Play("tap Spin\nwait 5.8\ntap LuckySpinPopup/Close\nwait 1");
    EXPECT_FALSE(Wheel() || Clover());
    EXPECT_EQ(Engine::Time().scale, 1);
    EXPECT_EQ(Coins().Value(), coins + 77);
    EXPECT_EQ(GameServices::Ads().CanShowCountIgnoreAdAvailable("luckySpin"), 5);
}

TEST_F(LuckySpinTest, ThePlainPlayerMeetsTheFirstWorldsSpinAndGetsThroughIt) {
    std::vector<std::pair<int, bool>> spins;
    BattleEvents().LuckySpin.Subscribe(
        [&](auto&, bool isAd) { spins.emplace_back(CurrentMap().CurrentSectionIndex(), isAd); });
    // The fixture's tough enemies would hold up the hero for too long, so the first section is
    // cleared for him.
    ClearSection();
    Play("give Blades\ngive Flames\ngive Snowballs\nfight 60\nexpect scene LevelSuccess within 5");
    ASSERT_EQ(spins.size(), 1u);
    EXPECT_GE(spins[0].first, 3);
    EXPECT_FALSE(spins[0].second);
}

TEST_F(LuckySpinTest, APrizeIsOnTheDiskBeforeTheWheelTurns) {
    Rig(false, 1, {.softCount = 77});
    float coins = Coins().Value();
    Play("give LuckySpin");
    ASSERT_TRUE(Wheel()) << "with enemies alive, nothing falls first";
    Play("wait 0.4\ntap Spin");
    // The script doesn't wait after the tap, so the coins can only come from a save made when the
    // spin began.
    Start();
    Play("expect scene Main within 5");
    EXPECT_EQ(Coins().Value(), coins + 77);
}

TEST_F(LuckySpinTest, NeitherAMessageNorTheCloverStartsTheClockUnderAPopup) {
    Play("give LuckySpin\nwait 0.4\ntap Spin\nwait 6.5");
    // Without an ad to show, the tap on the golden wheel brings up a message instead, which goes
    // away by itself.
    GameServices::Ads().CanShow("luckySpin").SetValue(false);
    double stopped = Engine::Time().Game();
    Play("tap Spin\nexpect scene GlobalMessage\nwait 2.5");
    EXPECT_FALSE(IsOpen("GlobalMessage"));
    EXPECT_EQ(Engine::Time().Game(), stopped);

    // The message is opened once more before the wheel is closed, so that it ends while the pause
    // is open. That must not set the clock going.
    Play("tap Spin\ntap LuckySpinPopup/Close\nwait 0.4\ntap Pause");
    stopped = Engine::Time().Game();
    Play("wait 2.5\nexpect scene Pause");
    EXPECT_EQ(Engine::Time().Game(), stopped);
}

TEST_F(LuckySpinTest, TheClockCanBeStoppedAlsoWithoutAWheel) {
    // Stops aren't counted: after two of them a single `false` starts the clock again, so the
    // scale goes 0, 0, 1.
    for (bool stop : {true, true, false}) {
        Module().SetTimeStop(stop);
        EXPECT_EQ(Engine::Time().scale, stop ? 0 : 1);
    }
}

TEST_F(LuckySpinTest, WithoutAWheelTheFightGoesOn) {
    DebugSettings::Current().skipGameplayStoppers = true;
    Play("give LuckySpin");
    EXPECT_FALSE(Wheel() || Clover());
    DebugSettings::Current().skipGameplayStoppers = false;

    Balance().luckySpinSequences.at(0).advElements.clear();
    Play("give LuckySpin\nwait 0.4\ntap Spin\nwait 6");
    EXPECT_FALSE(Wheel()) << "there is no golden one to follow";

    // With no sequence at all, the drop is reported as an error and the clock runs on. The wait
    // below shows that no clover comes later either.
    Balance().luckySpinSequences.clear();
    Play("give LuckySpin");
    EXPECT_THAT(test->TakeErrors(), ElementsAre(HasSubstr("no complete wheel")));
    EXPECT_EQ(Engine::Time().scale, 1);
    Play("wait 0.6");
    EXPECT_FALSE(Wheel() || Clover());
}

TEST_F(LuckySpinTest, ASecondDropLeavesTheOpenWheelAlone) {
    Play("give LuckySpin\nwait 0.4\ngive LuckySpin\nwait 0.6");
    EXPECT_THAT(test->TakeErrors(), ElementsAre(HasSubstr("open already")));
    EXPECT_EQ(Engine::Time().scale, 0);
    Play("fight 0.1");
    EXPECT_EQ(Engine::Time().scale, 1);
}

TEST_F(LuckySpinTest, TheSequenceIsTheLowestThatReachesBeyondTheSection) {
    auto chosenOf = [](std::vector<LuckySpinSequenceBalanceData> sequences) {
        Balance().luckySpinSequences = std::move(sequences);
        return Module().CurrentSequence()->maxLevel;
    };
    // The section index is 0 here. So 1 is chosen before 30, a limit of 0 is passed over for 30,
    // and if none reaches far enough, -1 is taken rather than -5.
    EXPECT_EQ(chosenOf({{.maxLevel = 30}, {.maxLevel = 1}}), 1);
    EXPECT_EQ(chosenOf({{.maxLevel = 30}, {.maxLevel = 0}}), 30);
    EXPECT_EQ(chosenOf({{.maxLevel = -1}, {.maxLevel = -5}}), -1);
    Runtime::LevelSettingsProvider().SetGameMode(GameMode::Hard);
    EXPECT_EQ(Module().CurrentSequence(), &Balance().hardModeLuckySpinSequences.at(0));
}

TEST_F(LuckySpinTest, TheBalanceHasWholeWheelsAndNoSpinThatWouldBeLost) {
    EXPECT_THAT(LuckySpinPrize::FaultsIn(Balance()), ElementsAre());
    auto broken = Balance();
    broken.luckySpinSequences.at(1).elements.pop_back();
    // This position has two faults at once, a weight of 0 and a prize without a picture, hence
    // three messages for two changes.
    broken.hardModeLuckySpinSequences.at(0).advElements.at(2) = {{{.energyCount = 5}}, 0};
    EXPECT_THAT(LuckySpinPrize::FaultsIn(broken),
                ElementsAre(HasSubstr("luckySpinSequences[1].elements: 7 positions"),
                            HasSubstr("advElements[2]: it can't be won: its rewards or its weight are missing"),
                            HasSubstr("without a picture")));

    auto& data = Runtime::GameSettings().data;
    for (auto* levels : {&data.levels, &data.hardLevels, &data.levelsHeroRun})
        for (auto& level : *levels) {
            float spins = 0;
            for (auto& section : level.sections) {
                auto isSpin = [](auto& drop) { return drop.name == "LuckySpin"; };
                // The comparison on the right counts as 1, but as 0 for the last section, after
                // which there is none left for the spin.
                EXPECT_LE(std::ranges::count_if(section.drops, isSpin), &section != &level.sections.back())
                    << level.name;
                for (auto& drop : section.drops) spins += isSpin(drop) ? drop.chance : 0;
            }
            // The chances add up to the expected number of spins: 0.5 + 0.25 + 0.25 gives 1. Sums
            // from 0.75 to 1.25 pass.
            EXPECT_NEAR(spins, 1, 0.25) << level.name;
        }
}

TEST_F(LuckySpinTest, AFreeSpinPaysFewCoinsBesideItsLevel) {
    auto& data = Runtime::GameSettings().data;
    for (auto [levels, sequences] : {std::pair(&data.levels, &Balance().luckySpinSequences),
                                     std::pair(&data.hardLevels, &Balance().hardModeLuckySpinSequences)})
        for (std::size_t world = 0; auto& level : *levels) {
            float coins = 0, weights = 0;
            // This yields the average prize: 100 coins at weight 1 and 20 at weight 3 make 160 / 4
            // = 40. A level with 400 coins allows that, as 40 < 50. `at` demands a sequence for
            // each level, in the same order.
            for (auto& [pool, weight] : sequences->at(world++).elements) {
                coins += weight * float(pool.at(0).softCount);
                weights += weight;
            }
            EXPECT_LT(coins / weights, level.coins / 8) << level.name;
        }
}

// No fixture is needed, since `KillInLuckySpin` sets up a device and a game of its own for each
// kill.
TEST(LuckySpinKilled, APrizeIsThereWhollyOrNotAtAll) {
    EXPECT_EQ(KillInLuckySpin(2), "");
}
