/*
 * Plays debug battles and the section picker the way a tester does, through taps and script
 * commands, and then inspects the state of the running game. The fixture brings each test to the
 * menu first. Meet then opens a battle against one given enemy, while Picker builds a small map by
 * hand and Chosen turns the outcome of the picker into text that can be compared. Other tests feed
 * bundles or files to the sources of enemies and maps and read back what these deliver.
 */
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "debug/TestersGame.h"
#include "debug/battle/DebugBattleCommands.h"
#include "debug/battle/TestEnemyBattle.h"
#include "debug/pickers/ManualSelectors.h"
#include "engine/system/Files.h"
#include "meta/rewards/DefaultLevelCompleteView.h"
#include "settings/bundles/AssetBundleLoader.h"
#include "settings/bundles/PlayModeSettings.h"
#include "settings/catalogue/Ability.h"
#include "settings/loading/ExternalAssets.h"
#include "settings/schema/GameSettings.h"

using testing::ElementsAre;

namespace {

class TestBattleTest : public TestersGame {
protected:
    TestBattleTest() { GoToMenu(); }

    // The input has to be set before the scene opens. A null enemy is passed on unchanged, which
    // one test uses to reach the error.
    void Meet(std::shared_ptr<EnemyDesignerData> enemy) {
        Runtime::SetBattleMapInput({std::make_shared<TestMapSource>("test_enemy"),
                                    std::make_shared<TestEnemyBattleMapPipeline>(std::move(enemy)),
                                    std::make_shared<DefaultLevelCompleteView>()});
        Play("open test_enemy\nwait 0.15");
    }

    /// A dialog in which a tester chooses sections for the slots A and B of a map. B can be replaced by P1, by P2,
    /// which is for beginners, or by the sections in the pool of L.
    ManualSectionSelector& Picker(bool isFirstPlay) {
        auto& root = Object::Make("Map");
        auto& pool = Object::Make("P", &root);
        auto slot = [](const char* name, Object& parent) { return &Object::Make(name, &parent).Add<MapItemSection>(); };
        slot("P1", pool);
        auto* b = slot("B", root);
        // B is made before A, yet AutoFill is expected to put A before B: the index decides, not
        // the order of creation.
        b->index = 1;
        b->pool = &pool;
        b->firstSection = &slot("P2", pool)->Owner();
        slot("A", root);
        auto& linked = Object::Make("Links", &root);
        slot("L", linked);
        auto* link = slot("Link", root);
        link->index = 2;
        // The link itself is not offered: the manual list must have no row for it, and the
        // sequences name L from its pool instead.
        link->onlyLink = true;
        link->pool = &linked;
        auto& picker = *LoadAsset<Template>("ManualSectionSelector")->Copy().Find<ManualSectionSelector>();
        picker.Offer(root);
        picker.IsFirstPlay = isFirstPlay;
        test->Frames();
        return picker;
    }
    // Keeps three outcomes apart: not completed, completed without a sequence, and completed with
    // one. Each name is followed by a space, so A and B give "A B ", and the expected texts need
    // that last space too.
    static std::string Chosen(const ManualSectionSelector& picker) {
        if (!picker.completed) return "nothing yet";
        if (!picker.ResultSequence) return "the default";
        std::string names;
        for (auto& section : *picker.ResultSequence) names += section->Owner().name + " ";
        return names;
    }
};

}  // namespace

// The first enemy is met by opening the test scene and must have the health of level 1. Then each
// design, the first included, is set up in the last section, and all are killed together to see
// what they drop.
TEST_F(TestBattleTest, EveryEnemyOfTheContentCanBeMetAlone) {
    auto listed = PlayModeSettingsProvider::Load().GetAllEnemiesList().Result();
    Meet(listed[0]);
    auto& first = *dynamic_cast<Enemy*>(Map().GetEnemies(BattleSide::Enemy()).at(0));
    EXPECT_TRUE(first.Enabled());
    EXPECT_EQ(first.hp.Value(), listed[0]->StatsAt(1).health.Value());

    auto& section = Map().GetAllSectionData().back();
    // The whole list is about to fight him at once, so he gets a million health to live through
    // it.
    Map().Player()->hp.SyncValue(1e6f);
    for (auto& design : listed) {
        auto& enemy = TestArenaBuilder::SetupTestEnemy(*section.sectionRoot, design);
        EXPECT_NEAR(enemy.Owner().Forward().z, -1, 1e-4);
        section.enemies.emplace_back(&enemy);
        enemy.Owner().SetActive(true);
        enemy.Enable(true);
    }
    Play("wait 1.5");  // before the first of them bursts, since the hero would pick up what it drops
    DebugBattleCommands::KillAllOnSection();
    Play("wait 0.1");
    std::vector<std::string> dropped;
    for (auto& drop : Map().GetDrop())
        if (auto* ability = dynamic_cast<AbilityDrop*>(drop.Get())) dropped.push_back(ability->nextGenAbility->id);
    // The order counts as well as the names. Drops of other kinds were skipped by the cast above.
    EXPECT_THAT(dropped, ElementsAre("Heart", "TwinShot", "Ricochet"));
    EXPECT_GT(Logged("Debug abilities empty"), 0);
}

// Biter is delivered by each world except world_3, together with a template of the same name. The
// list must therefore pick by type and drop repetitions, which leaves one Biter and one Yeti.
TEST_F(TestBattleTest, WithBundlesTheListHoldsEachEnemyOfEveryWorldOnce) {
    struct Bundle : AssetBundle {
        std::vector<std::shared_ptr<Asset>> assets;
        std::vector<std::shared_ptr<Asset>> Assets() const override { return assets; }
        std::vector<std::string> SceneNames() const override { return {}; }
    };
    auto deliver = [](const std::string& name, std::vector<std::shared_ptr<Asset>> assets) {
        auto bundle = std::make_shared<Bundle>();
        bundle->assets = std::move(assets);
        AssetBundleLoader::RegisterBundle("gen_" + name, bundle);
    };
    auto biter = LoadAsset<EnemyDesignerData>("Biter"), yeti = LoadAsset<EnemyDesignerData>("Yeti");
    deliver("shared", {});
    for (auto& level : Runtime::GameSettings().data.levels) {
        deliver("map_" + level.name, {});
        deliver(level.name, {level.name == "world_3" ? yeti : biter, LoadAsset<Template>("Biter")});
    }
    OnDevicePlayModeSettings mode;
    auto listing = mode.GetAllEnemiesList();
    test->Frames(20);
    EXPECT_THAT(listing.Result(), ElementsAre(biter, yeti));
}

// With the built-in resources switched off, the map can only come from the written file. The same
// source is asked before and after, so a first miss must not be remembered.
TEST_F(TestBattleTest, TheTestMapIsReadFromTheDownloadedLevels) {
    ExternalAssets::useResources() = false;
    TestMapSource source("test_enemy");
    EXPECT_EQ(source.Load(), nullptr);
    Engine::Files().Write("Data/test_enemy_me.json", R"({"name": "ground"})");
    auto map = source.Load();
    ASSERT_TRUE(map);
    EXPECT_EQ(map->name, "ground");
    EXPECT_FALSE(source.IsVersion2());
}

TEST_F(TestBattleTest, WithoutAnEnemyItSaysSoAndLeadsHome) {
    Meet(nullptr);
    Play("expect scene Main within 2");
    // Exactly one error is allowed, so the way home must not cause others.
    EXPECT_THAT(test->TakeErrors(), ElementsAre(testing::EndsWith("No enemy data is found for enemy")));
}

TEST_F(TestBattleTest, JumpingOnMovesOneSectionAlsoFromInsideAnOpenExitAndEndsInTheLast) {
    Play("open world_2\nwait 0.1\ntap Manual\ntap AddRecomendation\ntap AddRecomendation\ntap AddRecomendation");
    Play("tap Complete\nwait 0.8\ntap allowDamage\ntap killAll\nwait 2.2\nfight 0.1");  // he also chooses an ability
    // At the far edge he stands in the exit that opened when all enemies died. The jump must still
    // raise the index by one only, from 0 to 1.
    Map().Player()->Owner().SetPosition({0, 0, Map().GetCurrentSectionData()->bounds.Max().z});
    Play("wait 0.1\ntap nextSection\nwait 1");
    EXPECT_EQ(Map().CurrentSectionIndex(), 1);
    Play("tap nextSection\nwait 0.5");
    // The second jump has led to the last of the three sections, index 2. The third has nowhere to
    // go, so he must stay within half a unit of this place.
    glm::vec3 place = Map().Player()->Owner().Position();
    Play("tap nextSection\nwait 0.3");
    EXPECT_EQ(Map().CurrentSectionIndex(), 2);
    EXPECT_LT(glm::distance(Map().Player()->Owner().Position(), place), 0.5f);
}

TEST_F(TestBattleTest, ALevelWithATargetSectionCarriesTheHeroThere) {
    auto& levels = Runtime::LevelSettingsProvider().Current();
    // The target counts from 1, so 3 means index 2. The loaded settings are changed in place,
    // which has to happen before the level is played.
    const_cast<LevelInfo&>(levels.Levels()[1]).toSection = 3;
    levels.PlayLevel("world_2");
    Play("expect object ByDefault within 2\ntap ByDefault\nwait 4");
    EXPECT_EQ(Map().CurrentSectionIndex(), 2);
    // `all_of` is true for an empty list, so this also demands that the section has enemies.
    EXPECT_FALSE(std::ranges::all_of(Map().GetEnemies(BattleSide::Enemy()), &Combat::isDie));
}

TEST_F(TestBattleTest, EachWayOfThePickerGivesItsSequence) {
    struct Way {
        const char* taps;
        bool isFirstPlay;
        const char* chosen;
        bool forcesFirstRun;
    };
    // Completing an empty manual list gives no sequence, just as ByDefault does, but it forces the
    // first run. In the last row B is taken by hand and two recommendations add A and L. Then the
    // button must be gone, while P2 can still be added from its pool.
    for (auto [taps, isFirstPlay, chosen, forcesFirstRun] : {
             Way{"tap ByDefault", false, "the default", false},
             Way{"tap ByDefaultFirstRun", false, "the default", true},
             Way{"tap All", false, "A B P1 P2 L ", false},
             Way{"tap Manual\ntap Complete", false, "the default", true},
             Way{"tap Manual\ntap AutoFill", true, "A P2 B L ", true},
             Way{"tap Manual\ntap LeftRows/P1\ntap AutoFill", false, "P1 A P2 B L ", true},
             Way{"tap Manual\ntap LeftRows/B\ntap AddRecomendation\ntap AddRecomendation\nexpect no object "
                 "AddRecomendation\n"
                 "expect no object LeftRows/Link\ntap LeftRows/P2\ntap Complete",
                 false, "B A L P2 ", true},
         }) {
        auto& picker = Picker(isFirstPlay);
        Play(taps);
        EXPECT_EQ(Chosen(picker), chosen) << taps;
        EXPECT_EQ(picker.ForceFirstRun, forcesFirstRun) << taps;
        // Removed before the next row, so that its taps can only reach the new picker.
        picker.Owner().Destroy();
    }
    Play("open world_2\nwait 0.1\ntap Manual\ntap AutoFill\nwait 0.8");
    EXPECT_EQ(Map().GetAllSectionData().size(), 10u) << "one for each slot";
}
