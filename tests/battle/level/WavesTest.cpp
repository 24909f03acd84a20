/*
 * Plays a small two-section map in the battle engine and checks waves, revives, saved progress,
 * rewards and translucent scenery. Constructing the fixture already loads the map, so every test
 * begins in a running battle, with the level kept in a reference that has to be fetched again
 * after another load. Tests move the battle on by killing the enabled enemies, letting time pass
 * and walking the hero through the exit, then look at which enemies fight. Enemies are told apart
 * only by their place in the level's list, so the order in the map text matters.
 */
#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/LevelGame.h"
#include "battle/level/look/TranslucentBeforeHero.h"
#include "battle/level/map/BattleFastRender.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/WorldStyle.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/EmptyLevelCompleteView.h"
#include "battle/level/result/LevelLifecycle.h"
#include "battle/level/waves/LevelCompleteController.h"
#include "core/events/BattleEvents.h"
#include "engine/draw/arena/IconView.h"
#include "engine/input/Input.h"
#include "meta/rewards/DefaultLevelCompleteView.h"

using testing::ElementsAre;

namespace {

/// Two sections with enemies behind a wall. Nobody is damaged unless a test does it.
class WavesTest : public LevelGame {
protected:
    // The crate is as wide as the section, so it shuts the hero off from the enemies. Only the
    // middle enemy has no wave number and fights from the start; the two with wave 3 wait, though
    // no wave 1 or 2 exists. The second section lies at z 16, the length of the first, so the
    // floors meet.
    WavesTest()
        : LevelGame(R"(
- {template: Battle}
- name: "[Root]"
  MapInfo: {worldObjects: Forest}
  children:
    - name: "[Section 0] - start"
      template: Section
      SectionTemplate: {size: [10, 16], topWidth: 10}
      children:
        - {template: Crate, at: [0, 0, 2], MapItemBox: {size: [10, 1, 1]}}
        - {at: [0, 0, 5], MapItemEnemy: {data: Biter, wave: 3}}
        - {at: [2, 0, 5], MapItemEnemy: {data: Biter, level: 1}}
        - {at: [-2, 0, 5], MapItemEnemy: {data: Biter, wave: 3}}
    - name: "[Section 1] - end"
      template: Section
      at: [0, 0, 16]
      SectionTemplate: {size: [10, 16], bottomWidth: 10}
      children: [{at: [0, 0, 5], MapItemEnemy: {data: Biter}}]
)") {
        Open();
    }
    void Open() {
        Engine::Scenes().LoadNow("Map");
        test.Seconds(0.2);
        level = Engine::Scenes().FindFirst<BattleFastRender>();
        // Plenty of health, so that stray hits do not end a test that lets the battle run for
        // seconds.
        Hero().hp.SyncValue(10000);
    }
    Player& Hero() { return *level->Player(); }
    // Gives one flag per enemy still on the enemy side, in the level's order. Waiting and dead
    // enemies both count as false, so after the first kill the list still has three entries.
    std::vector<bool> Fighting() const {
        std::vector<bool> fighting;
        for (auto* enemy : level->GetEnemies(BattleSide::Enemy()))
            fighting.push_back(enemy->Enabled() && enemy->Owner().IsActive());
        return fighting;
    }
    // Enemies of waves that have not come yet are disabled and are spared, so one call ends just
    // the present wave. Die works whatever health is left, even the 1e6 some tests set.
    void KillWave() {
        for (auto* enemy : level->GetEnemies(BattleSide::Enemy()))
            if (enemy->Enabled()) enemy->Die();
    }
    /// Places the hero behind the exit wall, and lets him walk into the next section.
    void GoOn() {
        Hero().Owner().SetPosition(level->EndOfSection());
        Engine::Input().Hold("Up");
        // The index is read once at the start, and frames run until the level reports another one.
        // The section's waves must be over before this is called: if the way stays shut, the loop
        // never ends.
        for (int section = level->CurrentSectionIndex(); level->CurrentSectionIndex() == section;) test.Frames();
        Engine::Input().Let("Up");
    }
    Ref<BattleFastRender> level;
};

}  // namespace

TEST_F(WavesTest, AMapWithoutStartAndCameraLimitsShowsTheHeroToo) {
    Engine::Scenes().LoadNow("Map");
    // The marks are removed after loading but before any frame runs, so the level has to start
    // without them. The map is loaded anew because the fixture's own battle has already started
    // with them.
    for (auto* section : Engine::Scenes().FindFirst<MapInfo>()->Owner().Children())
        for (const char* mark : {"Start", "CamRect"}) section->FindChild(mark)->Destroy();
    test.Seconds(0.2);
    level = Engine::Scenes().FindFirst<BattleFastRender>();
    EXPECT_EQ(Flat(Hero().Owner().Position()), glm::vec3(0, 0, 3));
    EXPECT_EQ(Engine::Scenes().FindFirst<ArenaCamera>()->Owner().Position(), glm::vec3(0, 20, -12));
}

TEST_F(WavesTest, TheNextWaveAppearsWhenAllEnemiesAreDead) {
    int clouds = 0;
    // Counts the announcements of coming enemies. They arrive before the fight: after 0.5 seconds
    // both enemies of the second wave are announced, yet they fight only by 1.7 seconds.
    Runtime::EventService().Battle.EnemyVisible.Subscribe([&](auto&) { ++clouds; });
    EXPECT_THAT(Fighting(), ElementsAre(false, true, false));
    KillWave();
    test.Seconds(0.5);
    EXPECT_EQ(clouds, 2);
    EXPECT_THAT(Fighting(), ElementsAre(false, false, false));
    test.Seconds(1.2);
    EXPECT_THAT(Fighting(), ElementsAre(true, false, true));
    EXPECT_TRUE(level->GetCurrentSectionData()->waveAvailable.empty());
}

TEST_F(WavesTest, AnAllyDoesNotDelayTheNextWave) {
    auto& helper = *level->GetEnemies(BattleSide::Enemy())[1];
    // Changing sides takes the helper off the enemy list, which shrinks from three entries to two.
    // No fighting enemy is left, so the next wave comes after the usual 1.7 seconds although the
    // helper lives.
    helper.Owner().Find<Attacker>()->SetBattleSide(BattleSide::Player1());
    test.Seconds(1.7);
    EXPECT_THAT(Fighting(), ElementsAre(true, true));
}

TEST_F(WavesTest, RevivesAndSectionsAreCountedAlsoInABattleThatPaysNothing) {
    auto& lifecycle = *GameServices::Instance().levelLifecycle;
    EXPECT_THAT(lifecycle.AttemptKey, testing::MatchesRegex("[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}"));
    // The sum limits both kinds together. Two ad revives use up the ads and leave 3 - 2 = 1 in the
    // sum, so only one gem revive remains although two were granted.
    lifecycle.RevivesLeft().Deserialize({.gemRevivesLeft = 2, .adRevivesLeft = 2, .sumRevivesLeft = 3});
    for (int i = 0; i < 2; ++i) Runtime::EventService().Battle.ReviveAd.Publish();
    EXPECT_EQ(lifecycle.RevivesLeft().AdRevivesLeft(), 0);
    EXPECT_EQ(lifecycle.RevivesLeft().GemRevivesLeft(), 1);
    EXPECT_EQ(lifecycle.SectionStatDataList().back().revivesCount, 2);

    float coins = Runtime::ResourceSettings().coins->Value();
    EXPECT_TRUE(lifecycle.SectionData().empty());
    EmptyLevelCompleteView().DoCompleteLevel(false, false);
    // The list is filled when the level is completed and has an entry for both sections, although
    // the hero never left the first.
    EXPECT_EQ(lifecycle.SectionData().size(), 2u);
    EXPECT_FALSE(lifecycle.Success());
    test.Seconds(1);
    EXPECT_EQ(Engine::Scenes().Active()->Name(), "Main");
    EXPECT_EQ(Runtime::ResourceSettings().coins->Value(), coins);
}

// The first enemy stays alive throughout, so only the time limit can bring the second wave. It
// lies between the two checks, 9 and 12 seconds, and afterwards both waves fight together.
TEST_F(WavesTest, TheNextWaveComesAnywayWhenTheHeroTakesTooLong) {
    test.Seconds(9);
    EXPECT_THAT(Fighting(), ElementsAre(false, true, false));
    test.Seconds(3);
    EXPECT_THAT(Fighting(), ElementsAre(true, true, true));
}

TEST_F(WavesTest, AReviveWakesOnlyThoseWhoWereThere) {
    for (auto* enemy : level->GetEnemies(BattleSide::Enemy()))
        enemy->Enable(false);  // while the hero is dead, all enemies are disabled
    Hero().Die();
    // Reviving must not simply enable every enemy: the two of the later wave were disabled before
    // the hero died and have to go on waiting. The KillWave below then hits only the woken one.
    Runtime::OnBattle().LevelCompleteController->DoRevivePlayer();
    EXPECT_FALSE(Hero().isDie);
    EXPECT_THAT(Fighting(), ElementsAre(false, true, false));
    KillWave();
    test.Seconds(2);
    EXPECT_THAT(Fighting(), ElementsAre(true, false, true)) << "the next wave still comes";
}

TEST_F(WavesTest, AfterTheWinTheHeroCannotDie) {
    for (int wave = 0; wave < 2; ++wave) {
        KillWave();
        // Two seconds are more than the 1.7 a new wave needs, so the second round finds the second
        // wave fighting and the exit is open after it.
        test.Seconds(2);
    }
    GoOn();
    level->GetEnemies(BattleSide::Enemy()).front()->hp.SyncValue(1e6f);  // the hero's shots can't kill it
    test.Seconds(1);
    KillWave();
    test.Seconds(0.5);
    // The damage is twice the hero's 10000 health, so he survives only because the last enemy of
    // the last section is already dead.
    Hero().TakeDamage("Saw", nullptr, {20000, false, false}, AttackType::Default);
    EXPECT_FALSE(Hero().isDie);
}

TEST_F(WavesTest, NothingIsWonWhileACharmedEnemyLives) {
    for (int wave = 0; wave < 2; ++wave) {
        KillWave();
        test.Seconds(2);
    }
    GoOn();
    auto& enemy = *level->GetEnemies(BattleSide::Enemy()).front();
    enemy.hp.SyncValue(1e6f);  // the hero's shots can't kill it
    test.Seconds(1);
    auto charm = LoadAsset<Ability>("Charmed");
    // The charm is renewed before each frame, to show that a lone enemy changing sides does not
    // count as a victory. It has worn off when KillWave looks for the enemy on its old side.
    for (int i = 0; i < 100; ++i) {  // while there is no other enemy, the charm ends at once
        charm->Execute(AbilityContext().WithTargetOverride(enemy.Owner().Find<IAbilityEnemy>()),
                       Runtime::AbilityEnvironment(), *Hero().Owner().Find<IAbilityEnemy>());
        test.Frames();
    }
    EXPECT_FALSE(Runtime::OnBattle().LevelCompleteController->LevelFinished());
    KillWave();
    test.Seconds(0.5);
    EXPECT_TRUE(Runtime::OnBattle().LevelCompleteController->LevelFinished());
}

TEST_F(WavesTest, ABattleLeftHalfwayGoesOnWhereItWas) {
    Runtime::PlayerState().onboardingData.isOnboardingPassed = true;
    KillWave();
    test.Seconds(2);
    KillWave();
    test.Seconds(2);
    Hero().hp.SetValue(123);
    // One enemy of the first wave and two of the second make three.
    int killed = Runtime::PlayerState().statisticData->killedMonstersCount;
    EXPECT_EQ(killed, 3);
    GoOn();
    auto& lifecycle = *GameServices::Instance().levelLifecycle;
    std::string attempt = lifecycle.AttemptKey;
    // Walking on does not move the saved section, so the reload below resumes in section 0, with
    // its enemies dead and the exit still to be passed.
    EXPECT_EQ(Runtime::PlayerState().gameData.battleStateData.sectionIndex, 0);

    Engine::Scenes().LoadNow("Map");
    test.Seconds(0.2);
    // Open is not used here, because it would set the health back to 10000 and hide whether the
    // 123 was restored.
    level = Engine::Scenes().FindFirst<BattleFastRender>();
    EXPECT_EQ(Hero().hp.Value(), 123);
    EXPECT_GT(Hero().Owner().Position().z, 4);
    EXPECT_THAT(Fighting(), ElementsAre(false, false, false));
    // Enemies restored as dead must not be counted as killed again, and the same key and an
    // attempt count of 1 show that resuming is no new attempt.
    EXPECT_EQ(Runtime::PlayerState().statisticData->killedMonstersCount, killed);
    EXPECT_EQ(lifecycle.AttemptKey, attempt);
    EXPECT_EQ(lifecycle.CurrentLevelStatData().attemptCount, 1);
    test.Seconds(2);
    GoOn();
    EXPECT_EQ(level->CurrentSectionIndex(), 1);
}

TEST_F(WavesTest, GivingUpKeepsOnlyAShareOfTheHeroParts) {
    Runtime::PlayerState().onboardingData.isOnboardingPassed = true;
    LevelInfo rich;
    rich.coins = 100;
    rich.additionFixedLootBoxes = {{.root = "Spoils", .coins = 50, .parts = {{"mira", 5}}}};
    Runtime::LevelSettingsProvider().Current().PlayLevel("Map", rich);
    test.Seconds(1.5);
    level = Engine::Scenes().FindFirst<BattleFastRender>();
    // Takes the hero's passage through the wall as done without walking him, which makes the
    // second section, centred at z 16, the active one.
    level->GetCurrentSectionData()->sectionWall->DoAfterWalkThroughWalls();
    EXPECT_EQ(level->GetActiveSectionBounds().centre.z, 16);
    EXPECT_EQ(level->GetActiveSectionBounds().Size(), glm::vec3(10)) << "whatever its floor measures";
    EXPECT_EQ(level->WorldObjects().Name(), "Forest");

    auto& owned = Runtime::ResourceSettings();
    float coins = owned.coins->Value(), parts = owned.MagicParts("mira").Value();
    Runtime::OnBattle().LevelCompleteController->DoQuitLevel();
    EXPECT_EQ(owned.coins->Value(), coins);
    // One of two sections is done, so half of the 5 parts is due: 2.5, rounded down to 2. Neither
    // the 100 coins of the level nor the 50 of the box are paid.
    EXPECT_EQ(owned.MagicParts("mira").Value(), parts + 2) << "half the way, rounded down";
}

TEST_F(WavesTest, ASectionThatIsCleanedTwicePaysItsKeysOnce) {
    DefaultLevelCompleteView result;
    // The keys due before the section is cleaned are the baseline, so the check measures only what
    // the section adds.
    int without = result.CalculateLevelCompleteData(false, false).keys;
    auto& section = level->GetAllSectionData().front();
    section.meta.sectionOneTimeKeysReward = 5;
    for (int times = 0; times < 2; ++times) Runtime::EventService().Battle.SectionClean.Publish(section);
    EXPECT_EQ(result.CalculateLevelCompleteData(false, false).keys, without + 5);
}

TEST_F(WavesTest, AHardSectionPaysItsKeysAlthoughTheEasyOneHasAndAlthoughAnotherDeviceLeavesTheHardMode) {
    auto& state = Runtime::PlayerState();
    auto& section = level->GetAllSectionData().front();
    section.meta.sectionOneTimeKeysReward = 5;
    // Notes this section of the level as already rewarded in the easy mode. So the easy round must
    // add 0 keys and the hard round the full 5.
    state.gameData.sectionRewardInfo = {{Runtime::LevelSettingsProvider().Current().PlayedLevelIndex(), section.idx}};
    for (bool isHard : {false, true}) {
        state.hardMode.active = isHard;
        // The mode of the battle is settled by this call. The flag is flipped right after it, and
        // the reward must still follow the mode chosen here.
        Runtime::LevelSettingsProvider().SetDefaultOrHard();
        // Another device changes the mode during this battle.
        state.hardMode.active = !isHard;
        DefaultLevelCompleteView result;
        int without = result.CalculateLevelCompleteData(false, false).keys;
        Runtime::EventService().Battle.SectionClean.Publish(section);
        EXPECT_EQ(result.CalculateLevelCompleteData(false, false).keys - without, isHard ? 5 : 0);
    }
}

TEST_F(WavesTest, ATallThingIsTranslucentWhileItHidesAFighter) {
    auto& enemy = *level->GetEnemies(BattleSide::Enemy())[1];
    // Disabled, the enemy keeps its place, and the health keeps the hero's shots from removing it
    // before the check.
    enemy.Enable(false);
    enemy.hp.SyncValue(1e6f);
    auto place = [&](float before) -> IconView& {
        auto& thing = Object::Make("thing");
        // A smaller z is nearer to the camera. From an enemy at z 5 the two things stand at about
        // 3 and -15, and only the first is close enough to hide it.
        thing.SetPosition(enemy.Owner().Position() - glm::vec3(0, 0, before));
        auto& picture = thing.Add<IconView>();
        picture.icon = LoadAsset<Icon>("BaubleFir");
        picture.width = 5;
        thing.Add<TranslucentBeforeHero>();
        return picture;
    };
    auto &near = place(2), &far = place(20);
    // Moves the hero aside, so that the enemy is the fighter being hidden.
    Hero().Owner().SetPosition({-4, 0, 0});
    test.Seconds(0.6);
    EXPECT_FLOAT_EQ(near.colour.a, 0.6f);
    EXPECT_EQ(far.colour.a, 1);
}
