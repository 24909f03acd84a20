/*
 * Ends the game at awkward moments or replaces the player's state under it, and checks that
 * nothing he has earned is lost or paid twice. The helpers prepare a save, start the game from it,
 * and bring a battle to the wanted point. SavedAtClosing stands for a player who closes the
 * window, while a Start without it stands for a game that is killed. What counts is mostly the
 * state read back from the device, since that is what the next start finds.
 */
#include <fmt/format.h>
#include <ranges>

#include "abilities/AbilityContextController.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/drops/DropController.h"
#include "battle/actors/drops/GearDrop.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/modes/BattleStateSaveModule.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/ILevelCompleteView.h"
#include "battle/level/waves/LevelCompleteController.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "engine/system/Files.h"
#include "engine/ui/graphics/Text.h"
#include "game/PlayedGame.h"
#include "game/battle/KillInBattle.h"
#include "meta/ads/AdvModule.h"
#include "meta/conditions/ConditionChecker.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "settings/catalogue/WorldFormatter.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/records/PlayerState.h"
#include "state/saving/BattleStateModel.h"
#include "ui/hud/abilities/ActiveAbilityExecutor.h"

namespace {

class NothingLostTest : public PlayedGame {
protected:
    void Battle() { Play("expect scene Main within 5\nopen TwoFights\nwait 0.6"); }
    // `records` are further members of the saved object, without the braces around them. They
    // follow a comma, so they can't be empty. The old game ends before the file is written, so
    // that it can't save over it.
    void StartFrom(const std::string& records) {
        test.reset();
        device->Write("preferences/PlayerState",
                      R"({"onboardingData": {"isOnboardingPassed": true}, )" + records + "}");
        Start();
    }
    /// Resumes the saved battle or, if there is none, starts one. It has two sections, for which `drops` defines the
    /// drops. The enemies in the first section die at once, and it pays three keys.
    void ContinueWith(std::map<std::size_t, std::vector<LevelSectionDrop>> drops, std::string_view script,
                      std::uint64_t seed = 1) {
        Start();
        Play("expect scene Main within 5\nwait 0.1");
        // Seeded after the menu has loaded, so that what happened until then doesn't shift the
        // random numbers of the battle. The default of 1 leaves the generator as it is.
        if (seed != 1) Engine::Random().Seed(seed);
        auto& balance = Runtime::GameSettings().data;
        // A copy, so the drops and keys set here don't change the balance. A section without an
        // entry in `drops` gets an empty list, because the map creates one on access.
        Level level = balance.levels.at(0);
        for (std::size_t i = 0; i < level.sections.size(); ++i) level.sections[i].drops = drops[i];
        level.sections[0].sectionOneTimeKeysReward = 3;
        // Has to be set before the scene opens, since the battle is built from it.
        Runtime::SetBattleMapInput(
            LevelSettings::BattleInput(LevelSettings::GetLevelInfoFromRawSettings(balance, level)));
        Play("open TwoFights\nwait 1");
        for (auto* enemy : Map().GetAllEnemies()) enemy->Die();
        Play(script);
    }
    // Fights in steps of half a second and stops after 20 of them, that is ten seconds. It doesn't
    // fail if the hero is still in the first section then.
    void EnterNextSection() {
        for (int i = 0; i < 20 && Map().CurrentSectionIndex() == 0; ++i) Play("fight 0.5");
    }
    static LevelController& Map() { return *Runtime::OnBattle().LevelController; }
    // The view asks whether the battle is lost, hence the negation.
    static void End(bool isWon) { Runtime::OnBattle().LevelCompleteView->DoCompleteLevel(!isWon, false); }
    // Closes the game but keeps its engine and scenes, so a test can go on and close it a second
    // time. The result is read from the device and not from the running game.
    PlayerState SavedAtClosing() {
        Game::Close(test->engine);
        return *Runtime::LoadPlayerData();
    }
};

}  // namespace

TEST_F(NothingLostTest, ClosingTheWindowCollectsAWinOnce) {
    Battle();
    End(true);
    // The game is paused already, so the state must be saved when it closes.
    Play("expect scene LevelSuccess within 6\nleave");
    auto saved = SavedAtClosing();
    EXPECT_EQ(saved.level->current, 1);
    EXPECT_GT(saved.resources->coins, 0);
    // The second closing finds the same open result and must not pay it again.
    EXPECT_EQ(SavedAtClosing().resources->coins, saved.resources->coins);
}

TEST_F(NothingLostTest, ClosingCollectsALossButNotOneThatWasTakenBack) {
    Battle();
    Map().Player()->Die();
    // The revive takes the loss back, so closing now pays no coins. The battle goes on after that
    // closing and is lost for good below.
    Play("expect scene Revive within 6\nwait 0.5\ntap Take\nwait 0.5");
    EXPECT_EQ(SavedAtClosing().resources->coins, 0);
    End(false);
    auto saved = SavedAtClosing();
    EXPECT_GT(saved.resources->coins, 0);
    // A loss brings coins but no progress.
    EXPECT_EQ(saved.level->current, 0);
}

TEST_F(NothingLostTest, AGameThatIsKilledAtTheResultGrantsItAtItsNextStart) {
    struct Case {
        bool isWon;
        const char* popup;
        int level;
    };
    // A win moves the player to level 1, a loss leaves him at 0. Both have to pay coins.
    for (auto& [isWon, popup, level] : {Case{true, "LevelSuccess", 1}, Case{false, "Revive", 0}}) {
        SCOPED_TRACE(popup);
        // The save also contains a resumable battle in its second section. Once there is a result,
        // that battle must not be offered again.
        StartFrom(R"("gameData": {"battleStateData": {"hasSave": true, "sectionIndex": 1, "hpCount": 77}})");
        Battle();
        End(isWon);
        Play(fmt::format("expect scene {} within 6\nwait 3", popup));
        int coins = 0;
        // The first start grants the result that was left open. The second one shows that it has
        // been crossed off: the coins stay as they were.
        for (int start = 0; start < 2; ++start) {
            Start();
            Play("expect scene Main within 5\nwait 1");
            auto saved = Runtime::LoadPlayerData();
            EXPECT_FALSE(Engine::Scenes().Find("ContinueGame"));
            EXPECT_EQ(saved->level->current, level);
            EXPECT_GT(saved->resources->coins, 0);
            if (start > 0) EXPECT_EQ(saved->resources->coins, coins);
            coins = saved->resources->coins;
        }
    }
}

TEST(KilledTest, ABattlePaysOnceAndWholeWheneverTheGameEnds) {
    EXPECT_EQ(KillInBattle(5), "");
}

TEST_F(NothingLostTest, ASectionPaysItsKeysOnce) {
    std::vector<float> paid;
    for (int attempt = 0; attempt < 2; ++attempt) {
        Battle();
        float before = Runtime::ResourceSettings().keys->Value();
        // A reference, so the three keys are set in the running battle itself and not in a copy.
        auto& section = Map().GetAllSectionData()[0];
        section.meta.sectionOneTimeKeysReward = 3;
        // Announces the cleared section directly, which spares the fight.
        Runtime::EventService().Battle.SectionClean.Publish(section);
        End(false);
        Runtime::OnBattle().LevelCompleteView->CollectOpenResult();
        paid.push_back(Runtime::ResourceSettings().keys->Value() - before);
    }
    // The first attempt pays at least the three keys of the section. The second attempt at the
    // same battle pays none.
    EXPECT_THAT(paid, testing::ElementsAre(testing::Ge(3), 0));
}

TEST_F(NothingLostTest, AResumedBattlePaysTheKeysOfTheSectionsBefore) {
    StartFrom(
        R"("gameData": {"battleStateData": {"hasSave": true, "levelIndex": 1, "sectionIndex": 1, "hpCount": 77}})");
    // The battle resumes in the second and last section, so the death of its enemies wins it at
    // once. The three keys belong to the first section, which isn't played in this run.
    ContinueWith({}, "expect scene LevelSuccess within 6");
    float before = Runtime::ResourceSettings().keys->Value();
    Runtime::OnBattle().LevelCompleteView->CollectOpenResult();
    EXPECT_GE(Runtime::ResourceSettings().keys->Value(), before + 3);
}

TEST_F(NothingLostTest, AChangeOfGearIsSavedAtOnce) {
    Play("expect scene Main within 5\nwait 0.1");
    auto gear =
        Runtime::GameSettings().InstantiateGear(Runtime::ConstantGameSettings().gameObjects->prefGear[0]->Name());
    Runtime::EquipData().SetGear({std::make_shared<EquipGear>(gear, GearQuality::Rare, 1)});
    // Read right after the change, without a wait or a closing that could have saved it.
    EXPECT_EQ(Runtime::LoadPlayerData()->equipmentData->list.size(), 1u);
}

TEST_F(NothingLostTest, AFolderBelongsToOneRun) {
    // The running game holds the claim, so a second one on the same path is refused. It ends with
    // the game, and then the folder can be claimed again.
    Engine::Files().Claim();
    EXPECT_THAT(FailureOf([&] { Files(device->path).Claim(); }), testing::HasSubstr("already running"));
    test.reset();
    Files(device->path).Claim();
}

TEST_F(NothingLostTest, ASaveThatFailsIsToldOnceAndThePlayerGoesOn) {
    // A folder with this name blocks the saving of the state, and each attempt fails until it is
    // removed below.
    std::filesystem::create_directories(device->path / "preferences/PlayerState~");
    // Leaving and returning is another occasion to save. It fails as well, but the message must
    // not come back.
    Play("expect scene GlobalMessage within 5\nwait 6.5\nleave\nreturn");
    EXPECT_FALSE(Engine::Scenes().Find("GlobalMessage"));
    Play("tap Play\nexpect scene world_1 within 3");
    // Exactly one error, however many attempts have failed by now.
    EXPECT_THAT(test->TakeErrors(), testing::ElementsAre(testing::HasSubstr("isn't saved")));
    // Changed while saving still fails. After the folder is gone nothing else changes, so the 77
    // coins reach the device only if the game tries again by itself.
    Runtime::ResourceSettings().coins->SetValue(77);
    Play("wait 6");
    std::filesystem::remove(device->path / "preferences/PlayerState~");
    Play("wait 6");
    EXPECT_EQ(Runtime::LoadPlayerData()->resources->coins, 77) << "saved by itself once the disk has room";
}

TEST_F(NothingLostTest, AWinIsSavedWhenItIsTaken) {
    Battle();
    End(true);
    Runtime::OnBattle().LevelCompleteView->CollectOpenResult();
    // Read directly after the result is taken. The game hasn't been closed, so the win must have
    // been saved by the collecting itself.
    auto saved = Runtime::LoadPlayerData();
    EXPECT_EQ(saved->level->current, 1);
    EXPECT_GT(saved->resources->coins, 0);
}

TEST_F(NothingLostTest, TheMenuFollowsAnotherStateAtOnce) {
    Play("expect scene Main within 5\nwait 0.1");
    auto texts = [] {
        std::vector<std::string> all;
        for (auto* root : Engine::Scenes().Find("Main")->Roots())
            for (auto* text : root->FindAllInChildren<Text>()) all.push_back(text->Plain());
        return all;
    };
    auto other = std::make_shared<PlayerState>(Runtime::PlayerState());
    other->level->current = other->level->last = other->level->last_world = 1;
    // Titles count worlds from 1 and the list counts from 0, so the world at index 1 is shown with
    // "2. ".
    auto secondWorld = testing::Contains(
        "2. " + WorldFormatter::GetName(Runtime::LevelSettingsProvider().Current().Levels()[1].world));
    // Checked first, because a menu that shows the second world anyway would make the check after
    // the change worthless.
    EXPECT_THAT(texts(), testing::Not(secondWorld));
    Runtime::SetPlayerState(other);
    Play("wait 0.1");
    EXPECT_THAT(texts(), secondWorld);
}

TEST_F(NothingLostTest, ABattleKeepsItsLevelWhenAnotherDevicesStateComes) {
    struct Case {
        const char* there;
        // The level of this battle, and the current level in the state of the other device.
        int begun, reached;
        int current, lastWorld;  // both as saved after the player has won
    };
    // A win moves the player on only if the state that came in stands at the level of this battle.
    // Begun at 1 with the state at 1, it leads to 2. Begun at 0 with the state at 3, it stays 3,
    // and begun at 2 with the state at 0, it stays 0: a battle neither takes progress back nor
    // skips levels.
    for (auto& [there, begun, reached, current, lastWorld] :
         {Case{"has won it too", 0, 1, 1, 1}, Case{"is far ahead", 0, 3, 3, 3}, Case{"is as far", 1, 1, 2, 2},
          Case{"hasn't come so far", 2, 0, 0, 0}}) {
        SCOPED_TRACE(there);
        StartFrom(fmt::format(R"("level": {{"current": {0}, "last": {0}, "last_world": {0}}})", begun));
        Play("expect scene Main within 5\nwait 0.1");
        // The level is fixed here, from the state the player has now. The state that replaces it
        // before the battle has loaded must not change it.
        Runtime::LevelSettingsProvider().Current().PlayWorld();
        auto other = std::make_shared<PlayerState>(Runtime::PlayerState());
        other->level->current = other->level->last = other->level->last_world = reached;
        // Another device's state replaces the player's while the battle is being loaded.
        Runtime::SetPlayerState(other);
        Play("wait 1.5");
        End(true);
        Runtime::OnBattle().LevelCompleteView->CollectOpenResult();
        EXPECT_EQ(Runtime::PlayerState().level->current, current);
        EXPECT_EQ(Runtime::PlayerState().level->last_world, lastWorld);
    }
}

TEST_F(NothingLostTest, ABattleKeepsItsModeWhenAnotherDevicesStateComesAndTheMenuFollowsThat) {
    Play("expect scene Main within 5\nwait 0.1");
    auto& modes = Runtime::LevelSettingsProvider();
    modes.Current().PlayWorld();
    auto other = std::make_shared<PlayerState>(Runtime::PlayerState());
    // The other device has switched to hard mode. The normal battle that is already loading keeps
    // its mode, and its win counts for the normal worlds, so last_world becomes 1 and the hard
    // maxWorld stays 0. The switch shows once the menu is back.
    other->hardMode.active = true;
    Runtime::SetPlayerState(other);
    Play("wait 1.5");
    EXPECT_FALSE(modes.IsHard());
    End(true);
    Runtime::OnBattle().LevelCompleteView->CollectOpenResult();
    EXPECT_EQ(Runtime::PlayerState().level->last_world, 1);
    EXPECT_EQ(Runtime::PlayerState().hardMode.maxWorld, 0);
    Play("expect scene Main within 5");
    EXPECT_EQ(modes.CurrentGameMode(), GameMode::Hard);
}

TEST_F(NothingLostTest, AdOffersFollowAnotherState) {
    Play("expect scene Main within 5\nwait 0.1");
    // The reference is kept over the change of the state. The value behind it has to turn by
    // itself, without asking for the offer again.
    auto& offer = GameServices::Ads().CanShow(NameOf(AdvPlacement::revive), true);
    EXPECT_TRUE(offer.Value());
    auto other = std::make_shared<PlayerState>(Runtime::PlayerState());
    // So many shows use up the offer in the new state.
    other->economyData->adPlacesData.At(AdvPlacement::revive).showCounter = 99;
    Runtime::SetPlayerState(other);
    EXPECT_FALSE(offer.Value());
}

TEST_F(NothingLostTest, AResumedHeroDropsIntoTheSavedSection) {
    StartFrom(
        R"("gameData": {"battleStateData": {"hasSave": true, "levelIndex": 1, "sectionIndex": 1, "hpCount": 77}})");
    Play("expect scene ContinueGame within 5\nopen TwoSections");
    // Stays at -1 if the event never comes, which fails the comparison with 2 below.
    float height = -1;
    Runtime::EventService().Battle.SectionChanged.Subscribe(
        [&](auto&) { height = Map().Player()->Owner().Position().y; });
    Play("wait 1");
    // At the moment the section changes he is still about 2 above the ground. A second later he
    // has landed at 0, at the end position of the section at index 1, which was saved.
    EXPECT_NEAR(height, 2, 0.2);
    auto place = Map().Player()->Owner().Position();
    EXPECT_NEAR(place.y, 0, 0.2);
    EXPECT_NEAR(place.z, Map().GetAllSectionData()[1].EndPosition().z, 0.1);
    EXPECT_EQ(Map().Player()->hp.Value(), 77);
    // A resumed battle must not offer the drops of its sections a second time.
    for (auto& section : Map().GetAllSectionData()) EXPECT_TRUE(section.drop.empty());

    ConditionBalanceData first, second;
    first.currentSectionNum = 0;
    second.currentSectionNum = 1;
    auto& checker = *GameServices::Instance().conditionChecker;
    // The condition counts sections from 0, so number 1 is the section he has resumed in. A list
    // holds only if all its conditions hold, and the one for section 0 doesn't.
    EXPECT_TRUE(checker.CheckCommon(second).IsSatisfied);
    EXPECT_FALSE(checker.CheckCommon(std::vector<const ConditionBalanceData*>{&second, &first}).IsSatisfied);
}

TEST_F(NothingLostTest, AResumedBattleLeavesOutOnlyWhatTheGameNoLongerHas) {
    // Holds an ability that the game doesn't know and far more health than the hero can have. The
    // unknown name is dropped while Might stays, and the health is cut down to its initial value.
    StartFrom(R"("gameData": {"battleStateData": {"hasSave": true, "levelIndex": 1, "hpCount": 1000000,
        "abilities": ["Removed", "Might"]}})");
    Play("expect scene ContinueGame within 5\nopen TwoSections\nwait 3");
    EXPECT_TRUE(Map().Player()->Owner().Find<IAbilityEnemy>()->Holds("Might"));
    EXPECT_EQ(Map().Player()->hp.Value(), Map().Player()->hp.InitialValue);
}

TEST_F(NothingLostTest, WhatComesOnceABattleIsNotOfferedAgainWhenThatIsResumed) {
    LevelSectionDrop wind{1, LevelSectionDropType::Ability, LevelSectionDropTime::OnLastEnemy, "", "SecondWind", {}};
    StartFrom(R"("level": {"current": 0})");
    // The ability drops with the last enemy of the first section, and the wait gives the hero time
    // to get it. Entering the next section creates the save from which the battle is resumed.
    ContinueWith({{0, {wind}}}, "wait 2");
    EnterNextSection();
    SavedAtClosing();
    // No drops are set this time, so SecondWind can come only from the save.
    ContinueWith({}, "wait 1");
    EXPECT_TRUE(Map().Player()->Owner().Find<IAbilityEnemy>()->Holds("SecondWind"));
    auto ability = DropController::GetAbility("SecondWind");
    // The drop rules must know that he has had it, even though it was taken before the restart.
    EXPECT_FALSE(ability->dropRules.IsAllowDrop(*ability, Map(), *Map().Player()));
}

TEST_F(NothingLostTest, ExtremeNumbersInASaveArePlayedThrough) {
    for (bool isHighest : {true, false}) {
        int number = isHighest ? INT32_MAX : INT32_MIN;
        // Gives each of these fields the highest or the lowest value of its type, so the start,
        // the menu and the battle all have to calculate with them.
        StartFrom(
            fmt::format(R"("miscData": {{"maxSection": {0}, "lastAddEnergyStamp": {1}}}, "resources": {{"energy": {0}}},
            "statisticData": {{"sessionId": {0}, "killedMonstersCount": {0},
                               "levelStatDatas": [{{"Key": 1, "Value": {{"attemptCount": {0}}}}}]}})",
                        number, isHighest ? INT64_MAX : INT64_MIN));
        Play("expect scene Main within 5\nwait 0.1");
        Battle();
        Map().GetAllEnemies().at(0)->Die();
        Play("wait 0.1");
        // One enemy has died, so the count goes up by one. It wraps around at the top: the highest
        // int becomes the lowest one, and the lowest becomes the lowest plus 1.
        EXPECT_EQ(SavedAtClosing().statisticData->killedMonstersCount, isHighest ? INT32_MIN : INT32_MIN + 1);
    }
}

TEST_F(NothingLostTest, ABattleThatIsOverInACleanSectionIsNotOfferedAgain) {
    StartFrom(R"("level": {"current": 0})");
    for (bool isGivenUp : {true, false}) {
        ContinueWith({}, "wait 1");
        EnterNextSection();
        auto& battle = Runtime::OnBattle();
        battle.ActiveAbilityExecutor->Pickup(battle.GameObjectsFactory->AbilityInstantiate("Might"));
        Play("wait 0.2");
        auto& saved = *GameServices::Instance().battleStateSaveModule;
        // Makes sure that there is a save which the end of the battle has to remove. Otherwise the
        // last check would prove nothing.
        EXPECT_TRUE(saved.HasSave());
        if (isGivenUp)
            battle.LevelCompleteController->DoQuitLevel();
        else
            Map().Player()->Die();
        // The end of an ability can be what a save is waiting for. After the battle is over, it
        // must not bring the save back.
        battle.AbilityContextController->EndAllAbilitiesNow();  // some end after his death
        Play(isGivenUp ? "expect scene Main within 5" : "expect scene Revive within 6");
        SavedAtClosing();
        Start();
        Play("expect scene Main within 5\nwait 1");
        EXPECT_FALSE(Engine::Scenes().Find("ContinueGame")) << (isGivenUp ? "given up" : "dead");
    }
}

TEST_F(NothingLostTest, ABattleThatIsClosedInItsFirstSectionIsNotOfferedAgain) {
    StartFrom(R"("miscData": {"maxSection": 4})");
    Play("expect scene Main within 5\nwait 0.1\ntap Play\nexpect scene world_1 within 3\nwait 1");
    SavedAtClosing();
    Start();
    // He hasn't got beyond the first section, so there is no progress to resume.
    Play("expect scene Main within 5\nwait 1\nexpect no scene ContinueGame");
}

TEST_F(NothingLostTest, ABattleThatIsClosedRightAfterADeathOrAReviveGoesOn) {
    for (bool isRevived : {false, true}) {
        SCOPED_TRACE(isRevived ? "after the revive" : "after the death");
        StartFrom(R"("level": {"current": 0})");
        ContinueWith({}, "wait 1");
        EnterNextSection();
        // Without the revive, the game closes right after the death and before the Revive screen
        // appears. Such a battle is still offered at the next start, while one that is closed with
        // that screen open counts as over.
        Map().Player()->Die();
        if (isRevived) Play("expect scene Revive within 6\nwait 0.6\ntap Take\nwait 0.5");
        SavedAtClosing();
        Start();
        Play("expect scene ContinueGame within 5");
    }
}

TEST_F(NothingLostTest, ARevivedHeroGoesOnEvenIfTheGameIsKilled) {
    // The first revive is marked as used, so this one has to be paid with gems.
    StartFrom(R"("miscData": {"firstReviveDone": true}, "resources": {"gems": 1000})");
    Battle();
    Map().Player()->Die();
    Play("expect scene Revive within 6\nwait 1.2");
    // While the Revive screen is open, the loss is already noted on the device, in case the game
    // is killed there. Taking the revive has to remove that note and save the price in gems at
    // once.
    EXPECT_TRUE(Runtime::LoadPlayerData()->gameData.unclaimedReward);
    Play("tap Take\nwait 0.5");
    auto saved = Runtime::LoadPlayerData();
    EXPECT_FALSE(saved->gameData.unclaimedReward) << "the next start would end the battle";
    EXPECT_EQ(saved->resources->gems, 1000 - Runtime::GameSettings().data.revivePrice);
}

TEST_F(NothingLostTest, ASaveThatWaitsForAnAbilityComesAfterAReviveButNotAfterTheBattle) {
    for (bool isGivenUp : {true, false}) {
        SCOPED_TRACE(isGivenUp ? "given up" : "revived");
        StartFrom(R"("level": {"current": 0})");
        ContinueWith({}, "wait 1");
        for (int i = 0; i < 20 && Map().CurrentSectionIndex() == 0; ++i) {
            // Chooses an ability again before each step, so that one is still pending when he
            // enters the next section. The save for that section has to wait, which is why HasSave
            // is false below.
            Runtime::EventService().Battle.ChoiceAbilitySelected.Publish({{}, DropController::GetAbility("Might")});
            Play("fight 0.5");
        }
        auto& saved = *GameServices::Instance().battleStateSaveModule;
        EXPECT_FALSE(saved.HasSave());
        if (isGivenUp)
            Runtime::OnBattle().LevelCompleteController->DoQuitLevel();
        else
            Map().Player()->Die();
        // Both scripts leave time for the waiting save. It has to come after a revive, but must be
        // given up together with the battle.
        Play(isGivenUp ? "expect scene Main within 5\nwait 1"
                       : "expect scene Revive within 6\nwait 0.6\ntap Take\nwait 2.5");
        EXPECT_EQ(saved.HasSave(), !isGivenUp);
    }
}

TEST_F(NothingLostTest, WhoDiesOrGivesUpInACleanSectionGetsWhatFliesToHimOnce) {
    using enum LevelSectionDropType;
    using enum LevelSectionDropTime;
    for (std::string_view end : {"the game is killed", "the result is taken", "given up"}) {
        SCOPED_TRACE(end);
        StartFrom(R"("level": {"current": 0})");
        // Both drops come with the last enemy and fly to the hero by themselves. The range from 2
        // to 2 makes the number of receipts certain, so the checks at the end would notice a
        // second payment.
        ContinueWith({{0, {{1, Gear, OnLastEnemy, "", "RareRing", {}}, {1, Receipt, OnLastEnemy, "", "Hat", {2, 2}}}}},
                     "wait 0.9");
        // The ring must still be on its way here. If he already had it, the three ends would test
        // nothing.
        ASSERT_TRUE(Engine::Scenes().FindFirst<GearDrop>());
        if (end == "given up") {
            Play("wait 1.2");  // the drops reach him while the scene closes
            Runtime::OnBattle().LevelCompleteController->DoQuitLevel();
            Play("expect scene Main within 5");
        } else {
            // He dies while the drops are in the air. The note of the open result has to cover
            // them, because a killed game can't let them arrive.
            Map().Player()->Die();
            Play("wait 0.4");
            EXPECT_TRUE(Runtime::LoadPlayerData()->gameData.unclaimedReward);
        }
        if (end == "the game is killed") {
            EXPECT_TRUE(Runtime::LoadPlayerData()->equipmentData->list.empty()) << "the ring still flies";
            // Started without closing, so what he gets now comes from the note alone.
            Start();
            Play("expect scene Main within 5\nwait 0.5");
        } else if (end == "the result is taken") {
            Play("expect scene Revive within 6");
            Runtime::OnBattle().LevelCompleteView->CollectOpenResult();
        }
        auto saved = Runtime::LoadPlayerData();
        // One ring and two receipts after each of the three ends, neither missing nor doubled.
        EXPECT_EQ(saved->equipmentData->list.size(), 1u);
        EXPECT_EQ(saved->resources->receipts[GearType::Hat], 2);
    }
}

TEST_F(NothingLostTest, WhoGivesUpKeepsWhatHeHasJustTouched) {
    StartFrom(R"("level": {"current": 0})");
    // These receipts drop when an enemy dies in a fight and, in this test, wait for his touch.
    ContinueWith({{0, {{1, LevelSectionDropType::Receipt, LevelSectionDropTime::OnEnemyDie, "", "Hat", {2, 2}}}}},
                 "wait 0.1");
    auto* recipes = Engine::Scenes().FindFirst<GearReceiptDrop>();
    ASSERT_TRUE(recipes);
    // Reports the touch directly, so that the hero doesn't have to walk there. He then leaves
    // through the pause menu before anything else is done with the drop.
    recipes->OnTriggerEnter(Map().Player()->Owner());
    Play("tap Pause\nwait 0.5\ntap Home\nwait 0.4\ntap Leave\nexpect scene Main within 5");
    EXPECT_EQ(Runtime::LoadPlayerData()->resources->receipts[GearType::Hat], 2);
}

TEST_F(NothingLostTest, AHeroWhoDiesInACleanSectionChoosesHisAbilityAfterTheRevive) {
    LevelSectionDrop wheel{1, LevelSectionDropType::Ability, LevelSectionDropTime::OnLastEnemy, "", "Wheel", {}};
    for (bool isTaken : {false, true}) {
        SCOPED_TRACE(isTaken ? "the drop flies to him" : "the drop lies there");
        StartFrom(R"("level": {"current": 0})");
        ContinueWith({{0, {wheel}}}, "wait 0.9");
        // The collider is switched off once the drop is on its way to him. The second case waits
        // for that moment, the first lets him die while the drop still lies there.
        auto& drop = Engine::Scenes().FindFirst<AbilityDrop>()->Owner();
        while (isTaken && drop.Find<Collider>()->IsEnabled()) Play("wait 0.05");
        Map().Player()->Die();
        // The choice must not open while he is dead. It is put off and not lost, so it has to
        // appear after the revive.
        Play("expect scene Revive within 6\nexpect no scene ChooseAbility\nwait 0.6\ntap Take");
        Play("expect scene ChooseAbility within 5");
    }
}
