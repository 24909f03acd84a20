#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/ImpactReceiver.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/LevelGame.h"
#include "battle/level/look/TranslucentBeforeHero.h"
#include "battle/level/map/BattleFastRender.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/SectionTemplate.h"
#include "battle/level/map/WorldStyle.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/EmptyLevelCompleteView.h"
#include "battle/level/result/LevelLifecycle.h"
#include "battle/level/waves/LevelCompleteController.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/IconView.h"
#include "engine/input/Input.h"
#include "engine/world/Template.h"
#include "meta/rewards/DefaultLevelCompleteView.h"

using testing::ElementsAre;

namespace {

/// Two sections with enemies behind a wall. Nobody is damaged unless a test does it.
class WavesTest : public LevelGame {
protected:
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
        - at: [-2, 0, 5]
          MapItemEnemy: {data: Biter, wave: 3}
          OpensWithWave: {closed: Egg, opened: Shells}
          children: [{name: Egg}, {name: Shells, active: false}]
        - {name: Line, at: [0, 0, 5.5], active: false, WavesComeAcross: {}}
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
        Hero().hp.SyncValue(10000);
    }
    Player& Hero() { return *level->Player(); }
    std::vector<bool> Fighting() const {
        std::vector<bool> fighting;
        for (auto* enemy : level->GetEnemies(BattleSide::Enemy()))
            fighting.push_back(enemy->Enabled() && enemy->Owner().IsActive());
        return fighting;
    }
    void KillWave() {
        for (auto* enemy : level->GetEnemies(BattleSide::Enemy()))
            if (enemy->Enabled()) enemy->Die();
    }
    /// Places the hero behind the exit wall, and lets him walk into the next section.
    void GoOn() {
        Hero().Owner().SetPosition(level->EndOfSection());
        Engine::Input().Hold("Up");
        for (int section = level->CurrentSectionIndex(); level->CurrentSectionIndex() == section;) test.Frames();
        Engine::Input().Let("Up");
    }
    Ref<BattleFastRender> level;
};

/// All enemies are marked where the player wouldn't see that they appear.
class HiddenPlacesTest : public LevelGame {
protected:
    HiddenPlacesTest()
        : LevelGame(R"(
- {template: Battle}
- name: "[Root]"
  MapInfo: {worldObjects: Forest}
  children:
    - name: "[Section 0] - hidden"
      template: Section
      SectionTemplate: {size: [12, 16]}
      children:
        - {template: GiantTreasureChest, at: [0, 0, 0]}
        - {at: [0, 0, 0], MapItemEnemy: {data: Biter}}
        - {at: [0.5, 0, 1.5], MapItemEnemy: {data: Biter}}
        - {at: [3, 0, 5], MapItemEnemy: {data: Marksman}}
        - {at: [3, 0, 5], MapItemEnemy: {data: Marksman}}
)") {}
};

}  // namespace

TEST_F(WavesTest, TheNextWaveAppearsWhenAllEnemiesAreDead) {
    int clouds = 0;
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

TEST_F(WavesTest, AnEggOpensWhenItsWaveAppears) {
    auto shows = [&](std::string_view name) {
        return level->GetCurrentSectionData()->sectionRoot->FindDeep(name)->IsActive();
    };
    EXPECT_TRUE(shows("Egg"));
    EXPECT_FALSE(shows("Shells"));
    KillWave();
    test.Seconds(1.7);
    EXPECT_FALSE(shows("Egg"));
    EXPECT_TRUE(shows("Shells"));
}

TEST_F(WavesTest, AnAllyDoesNotDelayTheNextWave) {
    auto& helper = *level->GetEnemies(BattleSide::Enemy())[1];
    helper.Owner().Find<Attacker>()->SetBattleSide(BattleSide::Player1());
    test.Seconds(1.7);
    EXPECT_THAT(Fighting(), ElementsAre(true, true));
}

TEST_F(WavesTest, RevivesAndSectionsAreCountedAlsoInABattleThatPaysNothing) {
    auto& lifecycle = *GameServices::Instance().levelLifecycle;
    EXPECT_THAT(lifecycle.AttemptKey, testing::MatchesRegex("[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}"));
    lifecycle.RevivesLeft().Deserialize({.gemRevivesLeft = 2, .adRevivesLeft = 2, .sumRevivesLeft = 3});
    for (int i = 0; i < 2; ++i) Runtime::EventService().Battle.ReviveAd.Publish();
    EXPECT_EQ(lifecycle.RevivesLeft().AdRevivesLeft(), 0);
    EXPECT_EQ(lifecycle.RevivesLeft().GemRevivesLeft(), 1);
    EXPECT_EQ(lifecycle.SectionStatDataList().back().revivesCount, 2);

    float coins = Runtime::ResourceSettings().coins->Value();
    EXPECT_TRUE(lifecycle.SectionData().empty());
    EmptyLevelCompleteView().DoCompleteLevel(false, false);
    EXPECT_EQ(lifecycle.SectionData().size(), 2u);
    EXPECT_FALSE(lifecycle.Success());
    test.Seconds(1);
    EXPECT_EQ(Engine::Scenes().Active()->Name(), "Main");
    EXPECT_EQ(Runtime::ResourceSettings().coins->Value(), coins);
}

TEST_F(WavesTest, NobodyAppearsRightBesideTheHero) {
    const glm::vec3 marker = level->GetEnemies(BattleSide::Enemy())[0]->Owner().Position();
    Hero().Owner().SetPosition({marker.x + 0.5f, Hero().Owner().Position().y, marker.z});
    KillWave();
    test.Seconds(0.5);
    for (int i : {0, 2}) {
        auto& comes = level->GetEnemies(BattleSide::Enemy())[std::size_t(i)]->Owner();
        EXPECT_GT(glm::distance(comes.Position(), Hero().Owner().Position()), 2) << i;
    }
}

TEST_F(WavesTest, TheEnemiesOfAWaveMayComeOneAfterAnother) {
    bool isClean = false;
    BattleEvents().SectionClean.Subscribe([&](auto&) { isClean = true; });
    auto& late = dynamic_cast<Enemy&>(*level->GetEnemies(BattleSide::Enemy())[2]);
    late.after = 3;
    late.hp.SyncValue(10000);  // the hero shoots at him
    KillWave();
    test.Seconds(2);
    EXPECT_THAT(Fighting(), ElementsAre(true, false, false));
    KillWave();
    test.Seconds(1);
    Hero().Owner().SetPosition(late.Owner().Position());
    test.Seconds(1.2);
    EXPECT_FALSE(isClean) << "one was still to come";
    EXPECT_TRUE(late.Enabled());
    EXPECT_GT(glm::distance(late.Owner().Position(), Hero().Owner().Position()), 1.5f) << "the hero stood in his place";
}

TEST_F(WavesTest, ALineToCrossHasEachWaveOnItsFarSide) {
    auto& line = *level->GetCurrentSectionData()->sectionRoot->FindDeep("Line");
    line.SetActive(true);
    KillWave();
    test.Seconds(0.5);
    for (int i : {0, 2}) {
        auto& comes = level->GetEnemies(BattleSide::Enemy())[std::size_t(i)]->Owner();
        EXPECT_GT(comes.Position().z, line.Position().z) << i;
    }
}

TEST_F(WavesTest, OneWaveMayAppearOnTheHeroesSideOfTheLine) {
    auto& line = *level->GetCurrentSectionData()->sectionRoot->FindDeep("Line");
    line.SetActive(true);
    line.Find<WavesComeAcross>()->waveOnHisSide = 3;
    KillWave();
    test.Seconds(0.5);
    EXPECT_LT(level->GetEnemies(BattleSide::Enemy()).front()->Owner().Position().z, line.Position().z);
}

TEST_F(WavesTest, ASectionMayBringTheNextWaveWhenFewAreLeft) {
    level->GetCurrentSectionData()->sectionRoot->Find<SectionTemplate>()->nextWaveAt = 1;
    test.Seconds(3);
    EXPECT_THAT(Fighting(), ElementsAre(false, true, false)) << "each wave has some seconds for itself";
    test.Seconds(3);
    EXPECT_THAT(Fighting(), ElementsAre(true, true, true));
}

TEST_F(WavesTest, TheLastOnesOfTheLastWaveHurryToTheHero) {
    auto* design = level->GetCurrentSectionData()->sectionRoot->Find<SectionTemplate>();
    design->lastOnesAt = 1;
    design->lastOnes = LoadAsset<Ability>("LastRush");
    auto hurries = [](const Combat* fighter) {
        auto& speed = dynamic_cast<const Enemy&>(*fighter).movementSpeed;
        return speed.Value() > speed.InitialValue;
    };
    const auto enemies = level->GetEnemies(BattleSide::Enemy());
    test.Seconds(5);
    EXPECT_FALSE(hurries(enemies[1])) << "a wave is still to come";
    KillWave();
    test.Seconds(6);
    EXPECT_FALSE(hurries(enemies[0])) << "two are left";
    auto& charmed = *enemies[2]->Owner().Find<Attacker>();
    charmed.SetBattleSide(BattleSide::Player1());
    test.Seconds(1);
    EXPECT_TRUE(hurries(enemies[0]));
    enemies[0]->Die();
    charmed.SetBattleSide(BattleSide::Enemy());
    test.Seconds(1);
    EXPECT_TRUE(hurries(enemies[2])) << "he was on the hero's side until now";
}

TEST_F(WavesTest, TheNextWaveComesAnywayWhenTheHeroTakesTooLong) {
    test.Seconds(9);
    EXPECT_THAT(Fighting(), ElementsAre(false, true, false));
    test.Seconds(3);
    EXPECT_THAT(Fighting(), ElementsAre(true, true, true));
}

TEST_F(WavesTest, ASectionMayGiveTheHeroMoreTimeForEachWave) {
    level->GetCurrentSectionData()->sectionRoot->Find<SectionTemplate>()->patience = 15;
    test.Seconds(14);
    EXPECT_THAT(Fighting(), ElementsAre(false, true, false));
    test.Seconds(3);
    EXPECT_THAT(Fighting(), ElementsAre(true, true, true));
}

TEST_F(WavesTest, ALargeEnemyDoesNotAppearInsideAnother) {
    auto enemies = level->GetEnemies(BattleSide::Enemy());
    const glm::vec3 place = enemies[0]->Owner().Position();
    for (auto* enemy : enemies) enemy->Owner().Find<ImpactReceiver>()->mass = 8;
    while (!enemies[0]->Owner().IsActive()) {
        enemies[1]->Owner().SetPosition(place);
        test.Frames();
    }
    EXPECT_GT(glm::distance(enemies[0]->Owner().Position(), place), 2);
}

TEST_F(WavesTest, AReviveWakesOnlyThoseWhoWereThere) {
    for (auto* enemy : level->GetEnemies(BattleSide::Enemy()))
        enemy->Enable(false);  // while the hero is dead, all enemies are disabled
    Hero().Die();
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
        test.Seconds(2);
    }
    GoOn();
    level->GetEnemies(BattleSide::Enemy()).front()->hp.SyncValue(1e6f);  // the hero's shots can't kill it
    test.Seconds(1);
    KillWave();
    for (double secondsLater : {0., 0.5}) {
        test.Seconds(secondsLater);
        Hero().TakeDamage("ThrownCrown", nullptr, {20000, false, false}, AttackType::Default);
        EXPECT_FALSE(Hero().isDie) << secondsLater;
    }
}

TEST_F(WavesTest, InACleanSectionNothingHurtsTheHeroUntilTheNext) {
    auto isHurt = [&] { return Hero().TakeDamage("Saw", nullptr, {5, false, false}, AttackType::Default); };
    for (int wave = 0; wave < 2; ++wave) {
        KillWave();
        test.Seconds(0.2);
        EXPECT_EQ(isHurt(), wave == 0);
        test.Seconds(1.8);
    }
    EXPECT_FALSE(isHurt());
    GoOn();
    EXPECT_TRUE(isHurt());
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
    int killed = Runtime::PlayerState().statisticData->killedMonstersCount;
    EXPECT_EQ(killed, 3);
    GoOn();
    auto& lifecycle = *GameServices::Instance().levelLifecycle;
    std::string attempt = lifecycle.AttemptKey;
    EXPECT_EQ(Runtime::PlayerState().gameData.battleStateData.sectionIndex, 0);

    Engine::Scenes().LoadNow("Map");
    test.Seconds(0.2);
    level = Engine::Scenes().FindFirst<BattleFastRender>();
    EXPECT_EQ(Hero().hp.Value(), 123);
    EXPECT_GT(Hero().Owner().Position().z, 4);
    EXPECT_THAT(Fighting(), ElementsAre(false, false, false));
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
    level->GetCurrentSectionData()->sectionWall->DoAfterWalkThroughWalls();
    EXPECT_EQ(level->GetActiveSectionBounds().centre.z, 16);
    EXPECT_EQ(level->GetActiveSectionBounds().Size(), glm::vec3(10)) << "whatever its floor measures";
    EXPECT_EQ(level->WorldObjects().Name(), "Forest");

    auto& owned = Runtime::ResourceSettings();
    float coins = owned.coins->Value(), parts = owned.MagicParts("mira").Value();
    Runtime::OnBattle().LevelCompleteController->DoQuitLevel();
    EXPECT_EQ(owned.coins->Value(), coins);
    EXPECT_EQ(owned.MagicParts("mira").Value(), parts + 2) << "half the way, rounded down";
}

TEST_F(WavesTest, ASectionThatIsCleanedTwicePaysItsKeysOnce) {
    DefaultLevelCompleteView result;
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
    state.gameData.sectionRewardInfo = {{Runtime::LevelSettingsProvider().Current().PlayedLevelIndex(), section.idx}};
    for (bool isHard : {false, true}) {
        state.hardMode.active = isHard;
        Runtime::LevelSettingsProvider().SetDefaultOrHard();
        // Another device changes the mode during this battle.
        state.hardMode.active = !isHard;
        DefaultLevelCompleteView result;
        int without = result.CalculateLevelCompleteData(false, false).keys;
        Runtime::EventService().Battle.SectionClean.Publish(section);
        EXPECT_EQ(result.CalculateLevelCompleteData(false, false).keys - without, isHard ? 5 : 0);
    }
}
