#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/LevelGame.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/steered/ChainedToHero.h"
#include "battle/level/steered/CopiesHero.h"
#include "battle/level/steered/DancesBehindHero.h"
#include "battle/level/steered/FlagPole.h"
#include "battle/level/steered/GrowsWithPrey.h"
#include "battle/level/steered/HotPotato.h"
#include "battle/level/steered/LeeSide.h"
#include "battle/level/steered/PushedByHero.h"
#include "battle/level/steered/SpunByHero.h"
#include "engine/draw/arena/IconView.h"

namespace {

/// A section with everything that the hero can steer, and an enemy who is held in his place. Each test switches on
/// one thing.
class SteeredTest : public LevelGame {
protected:
    SteeredTest()
        : LevelGame(R"(
- {template: Battle}
- name: "[Root]"
  MapInfo: {worldObjects: Winter}
  children:
    - name: "[Section 0] - steered"
      template: Section
      SectionTemplate: {size: [11, 22.56]}
      children:
        - {template: GiantGnome, active: false}
        - {template: GiantCheese, active: false}
        - {template: BattleFlag, active: false}
        - {template: BallAndChain, active: false}
        - {template: DinnerPlate, active: false}
        - {template: PetFlytrap, active: false}
        - {template: MazeDoor, active: false}
        - name: Conga
          active: false
          DancesBehindHero: {dancer: CongaDancer, joinAtOnce: 2, ability: CongaKick}
          children: [{template: AbilityDrop, at: [0, 0, -4], AbilityDrop: {nextGenAbility: CongaMaracas}}]
        - {name: By Themselves, active: false, children: [
            {template: GiantCheese, at: [3, 0, 0], inside: {Cheese: {PushedByHero: {firstPush: 15}}}},
            {template: DinnerPlate, inside: {Hot Potato: {HotPotato: {isFirstForEnemy: true}}}},
            {at: [3, 0, 3], ShowsItself: {ability: GnomeStamps, delay: 0.5}}]}
        - {name: Road, active: false, children: [{name: Coach, children: [
            {name: Left, at: [-1, 0, 0], IconView: {}, LeeSide: {range: [2, 5]}},
            {name: Right, at: [1, 0, 0], IconView: {}, LeeSide: {range: [2, 5]}}]}]}
        - {at: [3, 0, 3], MapItemEnemy: {data: Marksman}}
)") {
        PlayMap();
        for (auto* fighter : {static_cast<Combat*>(&Hero()), &Foe()}) fighter->hp.SyncValue(1e6f);
        Runtime::EventService().Battle.EnemyHit.Subscribe([this](auto& hit) { hits.insert(hit.sourceId); });
    }

    template <class Thing>
    Thing& SwitchOn() {
        auto& thing = *Engine::Scenes().FindFirst<Thing>(true);
        for (Object* each = &thing.Owner(); each; each = each->Parent()) each->SetActive(true);
        thing.Activate();
        return thing;
    }
    Object& SwitchOnAll(const char* name) {
        auto& things = *Engine::Scenes().FindFirst<MapInfo>()->Owner().FindDeep(name);
        things.SetActive(true);
        for (auto* each : things.FindAllInChildren<SteeredByHero>()) each->Activate();
        return things;
    }
    static Player& Hero() { return *CurrentMap().Player(); }
    static Combat& Foe() { return *CurrentMap().GetEnemies(BattleSide::Enemy()).front(); }
    void StandAt(glm::vec3 place, double seconds) {
        Hero().Owner().SetPosition(place);
        for (int frames = int(seconds * 60); frames > 0; --frames) {
            Foe().Owner().SetPosition({3, 0, 3});
            test.Frames();
        }
    }
    /// Whether that ability has hit the enemy since the last call.
    bool HasHit(const char* ability) {
        const bool has = hits.contains(ability);
        hits.clear();
        return has;
    }
    std::set<std::string> hits;
};

}  // namespace

TEST_F(SteeredTest, TheGnomeStampsWhereTheHeroIsNot) {
    auto& gnome = SwitchOn<CopiesHero>().Owner();
    StandAt({4, 0, -5}, 2);
    EXPECT_LT(gnome.Position().x, -2);
    EXPECT_GT(gnome.Position().z, 2);
    EXPECT_FALSE(HasHit("GnomeStamps"));
    StandAt({-4.5f, 0, -4.5f}, 2);
    EXPECT_TRUE(HasHit("GnomeStamps"));
    StandAt(Hero().Owner().Position(), 2);
    EXPECT_FALSE(HasHit("GnomeStamps")) << "he stands still when the hero does";
}

TEST_F(SteeredTest, TheCheeseSlidesAwayFromTheHeroAndStaysOnItsBoard) {
    auto& cheese = SwitchOn<PushedByHero>().Owner();
    StandAt({-4, 0, -8}, 0.5);
    const glm::vec3 start = cheese.Position();
    StandAt(start - glm::vec3(0.8f, 0, 1.3f), 1);
    EXPECT_GT(cheese.Position().x, start.x + 1);
    EXPECT_GT(cheese.Position().z, start.z + 1);
    EXPECT_TRUE(HasHit("CheeseBumps"));
    for (int i = 0; i < 20; ++i) {
        StandAt(cheese.Position() - glm::vec3(1, 0, 0), 0.2);
        EXPECT_LT(std::abs(cheese.Position().x), 4);
    }
}

TEST_F(SteeredTest, TheDeadDanceWhereTheHeroHasWalked) {
    auto& dance = SwitchOn<DancesBehindHero>();
    auto& conga = dance.Owner();
    const std::size_t before = conga.Children().size();
    StandAt({0, 0, -4}, 1);
    ASSERT_GE(conga.Children().size(), before + 1);
    for (float x = 0; x <= 3.5f; x += 0.2f) StandAt({x, 0, -4}, 0.05);
    for (float z = -4; z <= 1; z += 0.2f) StandAt({3.5f, 0, z}, 0.05);
    StandAt({3.5f, 0, 1}, 0.5);
    EXPECT_FALSE(HasHit("CongaKick"));
    for (auto* dancer : {conga.Children().back(), conga.Children()[conga.Children().size() - 2]})
        EXPECT_NEAR(dancer->Position().x, 3.5, 0.3) << "they cut the corner";
    for (float z = 1; z <= 6; z += 0.2f) StandAt({3.5f, 0, z}, 0.05);
    EXPECT_TRUE(HasHit("CongaKick"));
    dance.Deactivate();  // as when the hero enters the next section
    test.Seconds(0.6);
    EXPECT_LE(conga.Children().size(), before);
}

TEST_F(SteeredTest, TheFlagRisesOnlyWhileTheHeroHoldsIt) {
    auto& pole = SwitchOn<FlagPole>().Owner();
    auto height = [&] { return pole.FindDeep("Flag")->Local().position.y; };
    StandAt({1.5f, 0, -1}, 1.5);
    const float raised = height();
    EXPECT_GT(raised, 2);
    StandAt({0, 0, -8}, 1.5);
    EXPECT_LT(height(), raised);
    EXPECT_GT(height(), 1.5);
    EXPECT_FALSE(HasHit("MeteorImpact"));
    StandAt({1.5f, 0, -1}, 4);
    EXPECT_TRUE(HasHit("MeteorImpact"));
}

TEST_F(SteeredTest, TheBallStaysOnItsChainAndHitsWhenItSwings) {
    auto& ball = SwitchOn<ChainedToHero>().Owner();
    const glm::vec3 start = ball.Position();
    StandAt({4, 0, -8}, 0.5);
    EXPECT_EQ(ball.Position(), start) << "nobody has touched it";
    StandAt(start, 0.1);
    for (float z = start.z; z <= 7; z += 0.1f) {
        StandAt({2.5f, 0, z}, 0.02);
        EXPECT_LT(glm::distance(Flat(ball.Position()), Hero().Owner().Position()), 3.1f);
    }
    EXPECT_TRUE(HasHit("BallSwings"));
    StandAt(Hero().Owner().Position(), 3);
    HasHit("BallSwings");
    StandAt(Hero().Owner().Position(), 1);
    EXPECT_FALSE(HasHit("BallSwings")) << "it lies still";
}

TEST_F(SteeredTest, TheHotPotatoBurstsAtWhomeverHoldsIt) {
    auto& potato = SwitchOn<HotPotato>().Owner();
    const glm::vec3 home = potato.Position();
    StandAt(home, 0.2);
    StandAt({3, 0, 2}, 1);
    StandAt({-4, 0, -8}, 1);
    EXPECT_NEAR(potato.Position().z, 3, 0.1) << "the enemy has it";
    StandAt({-4, 0, -8}, 3);
    EXPECT_TRUE(HasHit("PotatoBursts"));
    EXPECT_EQ(Flat(potato.Position()), Flat(home)) << "the next one is served";
    auto isHurtByKeepingIt = [&] {
        bool isHurt = false;
        Disposables listening;
        listening += Runtime::EventService().Battle.PlayerHit.Subscribe([&](auto& hit) { isHurt |= !hit.from; });
        StandAt(home, 1.5);
        StandAt({-4, 0, -8}, 5);
        return isHurt;
    };
    EXPECT_TRUE(isHurtByKeepingIt());
    EXPECT_FALSE(HasHit("PotatoBursts"));
    Hero().cantDamageByObstacles = true;
    EXPECT_FALSE(isHurtByKeepingIt()) << "it hurts like the arena's other hazards";
}

TEST_F(SteeredTest, SomeThingsShowOnceByThemselvesWhatTheyDo) {
    SwitchOnAll("By Themselves");
    StandAt({-4, 0, -8}, 0.4);
    EXPECT_FALSE(hits.contains("GnomeStamps")) << "it waits until the hero looks on";
    StandAt({-4, 0, -8}, 3);
    const std::array abilities{"CheeseBumps", "GnomeStamps", "PotatoBursts"};
    for (auto* ability : abilities) EXPECT_TRUE(hits.contains(ability)) << ability;
    hits.clear();
    StandAt({-4, 0, -8}, 6);
    for (auto* ability : abilities) EXPECT_FALSE(hits.contains(ability)) << ability;
}

TEST_F(SteeredTest, TheMarkIsOnTheSideAwayFromTheShooter) {
    auto& road = SwitchOnAll("Road");
    auto isShown = [&](const char* side) { return road.FindDeep(side)->Find<IconView>()->IsEnabled(); };
    StandAt({0, 0, -4}, 0.1);
    EXPECT_TRUE(isShown("Left"));
    EXPECT_FALSE(isShown("Right"));
    Foe().Die();
    test.Seconds(0.1);
    EXPECT_TRUE(isShown("Right")) << "nobody shoots any more";
}

TEST_F(SteeredTest, TheFlytrapGrowsWithEachEnemyWhoDiesInItsRing) {
    auto& plant = SwitchOn<GrowsWithPrey>().Owner();
    StandAt({-4, 0, -8}, 1);
    EXPECT_FLOAT_EQ(plant.Local().scale.x, 1);
    EXPECT_FALSE(HasHit("FlytrapBites")) << "the enemy is out of its reach";
    plant.SetPosition({2, 0, 2});
    StandAt({-4, 0, -8}, 1);
    EXPECT_TRUE(HasHit("FlytrapBites"));
    Foe().Die();
    test.Seconds(3);
    EXPECT_GT(plant.Local().scale.x, 1.1);
}

TEST_F(SteeredTest, TheMazeSpinsOnceByItselfAndThenWhenTheHeroTouchesItsRabbit) {
    SwitchOn<SpunByHero>();
    StandAt({0, 0, -9}, 2);
    EXPECT_TRUE(HasHit("MazeFlings"));
    StandAt({0, 0, -9}, 8);
    EXPECT_FALSE(HasHit("MazeFlings")) << "from then on, it waits for the hero";
    StandAt({0, 0, -1.6f}, 0.5);
    EXPECT_TRUE(HasHit("MazeFlings"));
    StandAt({0, 0, -1.6f}, 3);
    EXPECT_FALSE(HasHit("MazeFlings")) << "it has to rest first";
}
