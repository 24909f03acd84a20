/*
 * Saves a battle in BattleStateModel and checks when that save is offered, refused or dropped. The
 * fixture makes saving possible before each test by passing the onboarding and switching the flag
 * on. The tests then change the level, the mode, the flag or the saved figures and ask the same
 * model again.
 */
#include "settings/flags/ABProviderModule.h"
#include "state/StateGame.h"
#include "state/saving/BattleStateModel.h"

class BattleState : public StateGame {
protected:
    BattleState() {
        state->onboardingData.isOnboardingPassed = true;
        Allow(true);
    }
    // The override is reached through static calls, so the constructor sets it for each test,
    // whatever the test before it left there.
    static void Allow(bool allowed) {
        ABProviderModule::ConfigOverride()[ABProviderModule::battleStateSaveEnabled] = allowed;
    }
    BattleStateModel battle;
};

TEST_F(BattleState, IsSavedFromSectionToSectionAndNeverBack) {
    EXPECT_FALSE(battle.CanSaveAtTheSection(0)) << "he has cleared none";
    EXPECT_TRUE(battle.CanSaveAtTheSection(1));
    // Once section 3 is saved, 3 is refused while 4 and 5 are accepted: a save may skip sections
    // but not repeat one.
    battle.Save({.levelIndex = 2, .sectionIndex = 3, .hpCount = 50});
    EXPECT_TRUE(battle.CanLoadSave());
    EXPECT_FALSE(battle.CanSaveAtTheSection(3));
    EXPECT_TRUE(battle.CanSaveAtTheSection(4));
    EXPECT_TRUE(battle.CanSaveAtTheSection(5));
    battle.ResetSave();
    EXPECT_TRUE(battle.CanSaveAtTheSection(1));

    state->onboardingData.isOnboardingPassed = false;
    EXPECT_FALSE(battle.CanSaveAtTheSection(1));
}

TEST_F(BattleState, IsForItsOwnLevelAndModeOnly) {
    battle.Save({.levelIndex = 2, .sectionIndex = 3, .hpCount = 50, .hardMode = true});
    battle.BeginLevel(2, false);
    EXPECT_FALSE(battle.HasSave());
    battle.Save({.levelIndex = 2, .sectionIndex = 3, .hpCount = 50});
    battle.BeginLevel(2, true);
    EXPECT_TRUE(battle.HasSave()) << "an older save doesn't tell its mode";
    // The flag decides only whether the save may be loaded. The save itself stays until a level
    // with another index begins.
    Allow(false);
    EXPECT_TRUE(battle.HasSave());
    EXPECT_FALSE(battle.CanLoadSave());
    battle.BeginLevel(3, true);
    EXPECT_FALSE(battle.HasSave());
}

TEST_F(BattleState, AnImpossibleOneIsNotLoaded) {
    // The first pair has a bad section with good health, the others a good section with no health
    // left. Such a save doesn't block section 1 either.
    for (auto [section, health] : {std::pair(-1, 50), {3, 0}, {3, -7}}) {
        battle.Save({.levelIndex = 2, .sectionIndex = section, .hpCount = health});
        EXPECT_FALSE(battle.HasSave() || battle.CanLoadSave()) << section << " " << health;
        EXPECT_TRUE(battle.CanSaveAtTheSection(1));
    }
}

TEST_F(BattleState, KnowsWhatASectionHasPaidBeforeItsFirstSave) {
    PaidDropData first{0, LevelSectionDropType::Gear, "RareRing"}, second{1, LevelSectionDropType::Gear, "RareRing"};
    battle.BeginLevel(2, false);
    battle.NotePaid(first);
    battle.NotePaid(second);
    // Both payments were noted while there was no save. Saving at section 0 drops the note of 0
    // and keeps that of 1.
    battle.Save({.levelIndex = 2, .sectionIndex = 0, .hpCount = 50});
    EXPECT_THAT(battle.PaidDrops(), testing::ElementsAre(second)) << "the first section is clean";
    battle.ResetSave();
    battle.BeginLevel(2, false);
    EXPECT_THAT(battle.PaidDrops(), testing::IsEmpty());
}
