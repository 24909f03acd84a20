/*
 * Plays one battle map full of things that the hero sets going by where he stands, and checks whom
 * they hit and how they look afterwards. The fixture loads the map with nearly everything switched
 * off. A test switches on what it needs, then places the hero, lets frames pass and looks at
 * objects or at the recorded hits. Time exists only as frames run by StandAt, LetEnemyWalk or the
 * test object, so the order and the lengths of these calls are the scenario itself. Asking for a
 * hit also empties the record, which splits a test into phases that don't influence one another.
 */
#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/LevelGame.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "battle/level/look/TranslucentBeforeHero.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/steered/AimedByHero.h"
#include "battle/level/steered/BlowsAwayFromHero.h"
#include "battle/level/steered/BouncesOffHero.h"
#include "battle/level/steered/CarriesHero.h"
#include "battle/level/steered/ChainedToHero.h"
#include "battle/level/steered/DancesBehindHero.h"
#include "battle/level/steered/Dominoes.h"
#include "battle/level/steered/FallsOver.h"
#include "battle/level/steered/FlipsUnderHero.h"
#include "battle/level/steered/GrowsAsItRolls.h"
#include "battle/level/steered/GrowsWithPrey.h"
#include "battle/level/steered/HuntsEnemies.h"
#include "battle/level/steered/MowsFarSide.h"
#include "battle/level/steered/PointsAstray.h"
#include "battle/level/steered/PouncesOnToy.h"
#include "battle/level/steered/PushedByHero.h"
#include "battle/level/steered/RisesNearHero.h"
#include "battle/level/steered/RunsAtHero.h"
#include "battle/level/steered/RunsRoundTrack.h"
#include "battle/level/steered/ScattersEnemies.h"
#include "battle/level/steered/SetOffByEnemies.h"
#include "battle/level/steered/SetOffByHero.h"
#include "battle/level/steered/SnapsAtEnemies.h"
#include "battle/level/steered/SpinsThreadToHero.h"
#include "battle/level/steered/SpunByHero.h"
#include "battle/level/steered/StrikesBehindHero.h"
#include "battle/level/steered/SuppliedByHero.h"
#include "battle/level/steered/SwingsInTurn.h"
#include "battle/level/steered/TemptsEnemies.h"
#include "battle/level/steered/TossedByEnemies.h"
#include "battle/level/steered/TowsEnemies.h"
#include "core/events/BattleEvents.h"
#include "core/events/GameEvent.h"
#include "engine/draw/arena/IconView.h"
#include "engine/draw/models/ModelView.h"

namespace {

/// A section with everything that the hero can steer, and an enemy who is held in his place. Each test switches on
/// one thing.
class SteeredTest : public LevelGame {
protected:
    // Entries with a name of their own are fetched with SwitchOnAll, the others mostly by their
    // component with SwitchOn. Several templates occur twice with different settings, such as the
    // plain GiantCake and Picnic, whose cake doesn't tempt a Marksman. The one enemy is a Marksman
    // at (3, 0, 3), and the places in the tests are chosen around that point: x > 0 is his side,
    // and a negative z is towards the entrance.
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
        - {template: WildCoach, active: false}
        - {name: GreatBell, template: GreatBell, active: false}
        - {template: PetFlytrap, active: false}
        - {template: ToyRailway, active: false}
        - {template: SnowTrap, at: [3, 0, 3], active: false}
        - {template: MazeDoor, active: false}
        - {template: RubberRingPenguin, active: false}
        - {template: RolledSnowball, name: Snowy Slope, active: false}
        - {template: GiantBow, active: false}
        - {template: GreatSignpost, active: false}
        - {name: Rails, template: TramSignpost, active: false}
        - {template: GiantCake, active: false}
        - {name: Picnic, template: GiantCake, active: false, inside: {Cake: {TemptsEnemies: {fullKinds: [Marksman]}}}}
        - {name: Left Card, template: CardOfIce, at: [-3, 0, 0], active: false}
        - {name: Right Card, template: CardOfIce, at: [3, 0, 0], active: false}
        - {template: FireworkBattery, active: false}
        - {name: Powder, template: GreatKeg, at: [3, 0, 1], active: false, SetOffByHero: {delay: 0}, NeededAnew: {when: BossShuts}}
        - {name: Lonely Keg, template: GreatKeg, at: [-3, 0, -3], active: false, SetOffByHero: {delay: 0, range: 3}}
        - {name: Ice Age, template: GreatIceWall, at: [0, 0, 3], active: false}
        - {name: Bomb Plain, template: GiantBomb, at: [3, 0, 1], active: false}
        - {template: GreatReaper, active: false}
        - {name: Kitchen, template: Cauldron, active: false}
        - name: Toys
          active: false
          children:
            - {name: Left Box, template: JackInTheBox, at: [-1, 0, 2]}
            - {name: Right Box, template: JackInTheBox, at: [4, 0, -1]}
        - {name: Sunny, template: LaughingSun, active: false}
        - {name: Breakfast, template: GiantPan, active: false}
        - {template: WitchCircle, active: false}
        - {template: GreatWool, active: false}
        - {name: Bouncy, template: BouncyCastle, active: false}
        - {template: SnowDominoes, at: [0, 0, 3], active: false}
        - {name: Rank, template: SnowDominoes, at: [0, 0, 3], active: false, Dominoes: {fallsWhenShot: true}}
        - name: Field
          active: false
          children:
            - {name: On Its Way, template: Wheat, at: [0.5, 0, 0]}
            - {name: Beside It, template: Wheat, at: [2.5, 0, 0]}
            - {name: Mower, CutsPlants: {}}
        - {template: HotPotato, at: [0, 0, -3], active: false}
        - {name: Cat Hunt, template: GiantCat, active: false}
        - {name: Playground, template: GreatSeesaw, at: [0, 0, 3], active: false}
        - {name: Sawmill, template: SawmillTrunk, at: [0, 0, 3], active: false}
        - {name: Shears, template: GiantShears, at: [3, 0, 3], active: false}
        - {name: Fairy Tale, template: GoldenGoose, active: false}
        - {name: Baubles, template: BaubleCradle, at: [0, 0, 2], active: false}
        - {name: Angel, template: SnowAngel, at: [0, 0, 2], active: false}
        - name: Monuments
          at: [3, 0, 3]
          active: false
          children:
            - {template: WardenStatue, at: [-0.9, 0, 0], NeededAnew: {when: BossShuts}}
            - {template: RightWardenStatue, at: [0.9, 0, 0]}
        - {name: Zip, template: GiantSleepingBag, at: [3, 0, 3], active: false}
        - {name: Octopus, active: false, StrikesBehindHero: {ability: OctopusGrabs, invitation: Lure}, children: [{name: Lure}]}
        - name: Conga
          active: false
          DancesBehindHero: {dancer: CongaDancer, joinAtOnce: 2, ability: CongaKick}
          children: [{template: AbilityDrop, at: [0, 0, -4], AbilityDrop: {nextGenAbility: CongaMaracas}}]
        - {name: By Itself, active: false, children: [
            {template: GiantCheese, at: [3, 0, 0], inside: {Cheese: {PushedByHero: {firstPush: [0, 15]}}}}]}
        - {name: Den, template: SleepingMotherBear, active: false}
        - {template: RidingSledge, at: [3, 0, -5], active: false}
        - {name: Race, template: RidingHorse, at: [3, 0, -1.7], active: false}
        - {name: Lighthouse, template: BeaconTower, active: false}
        - {name: Laden Fir, template: SnowyFir, at: [0, 0, 3], active: false}
        - {name: Spitting, active: false, children: [{template: StoneDragon, at: [0, 0, 2]}]}
        - {name: Aimed, active: false, children: [{template: CurlingStone, at: [-1, 0, 2]}]}
        - {at: [3, 0, 3], MapItemEnemy: {data: Marksman}}
)") {
        PlayMap();
        // Both fighters get a million health points, so that the many hits of a test don't end the
        // battle. A test that needs a death calls Die() itself. The cast gives both list elements
        // the same type, Combat*, which the loop needs.
        for (auto* fighter : {static_cast<Combat*>(&Hero()), &Foe()}) fighter->hp.SyncValue(1e6f);
        // Each hit on an enemy is noted by the id of what caused it. The tests ask for these ids
        // through HasHit.
        Runtime::EventService().Battle.EnemyHit.Subscribe([this](auto& hit) { hits.insert(hit.sourceId); });
    }

    template <class Thing>
    Thing& SwitchOn() {
        // The search has to include inactive objects, as the map starts with its things switched
        // off. It returns the first match, so another thing of the same kind further down the map
        // has to be fetched by name with SwitchOnAll.
        auto& thing = *Engine::Scenes().FindFirst<Thing>(true);
        // An object shows and runs only if its parents are active too, hence the walk up to the
        // root. This matters for things inside a template or a group, whose outer object is the
        // one marked inactive.
        for (Object* each = &thing.Owner(); each; each = each->Parent()) each->SetActive(true);
        // Being active isn't enough: the thing begins to work with the hero only when it is
        // activated, as it would be when he enters its section.
        // NothingCallsTheHeroBeforeHeIsInItsSection relies on this difference.
        thing.Activate();
        return thing;
    }
    // Switches on the object with that name, but not its parents, so it suits entries directly in
    // the section. Each SteeredByHero below it is activated, which covers groups such as Toys with
    // its two boxes. A group without one, such as Field, merely becomes active.
    Object& SwitchOnAll(const char* name) {
        auto& things = *Engine::Scenes().FindFirst<MapInfo>()->Owner().FindDeep(name);
        things.SetActive(true);
        for (auto* each : things.FindAllInChildren<SteeredByHero>()) each->Activate();
        return things;
    }
    static Player& Hero() { return *CurrentMap().Player(); }
    // Needs at least one enemy on the list, because front() of an empty one is undefined. StandAt
    // asks for him in each frame, so tests that let him die go on with test.Seconds or test.Frames
    // instead.
    static Combat& Foe() { return *CurrentMap().GetEnemies(BattleSide::Enemy()).front(); }
    // Holds the enemy at (3, 0, 3) by putting him back before each frame, whatever pulls or pushes
    // him. The hero is placed just once, so a thing may carry him away during the call. Seconds
    // become whole frames at 60 per second, rounded down: 0.5 gives 30 frames and 0.02 gives 1,
    // not 1.2. Calls with the same place add up, so two of them can look at one wait in the
    // middle.
    void StandAt(glm::vec3 place, double seconds) {
        Hero().Owner().SetPosition(place);
        for (int frames = int(seconds * 60); frames > 0; --frames) {
            Foe().Owner().SetPosition({3, 0, 3});
            test.Frames();
        }
    }
    /// The hero stands there, while the enemy does what he wants.
    void LetEnemyWalk(glm::vec3 hero, double seconds) {
        Hero().Owner().SetPosition(hero);
        test.Seconds(seconds);
    }
    /// Whether that ability has hit the enemy since the last call.
    bool HasHit(const char* ability) {
        // The whole record is emptied, not just this ability, so a second question about the same
        // stretch of time finds nothing. Some tests call this without using the result, simply to
        // forget what has happened so far.
        const bool has = hits.contains(ability);
        hits.clear();
        return has;
    }
    // A set keeps whether an ability has hit, not how often or in which order.
    std::set<std::string> hits;
};

}  // namespace

TEST_F(SteeredTest, TheGnomeFallsToTheSideWhereTheHeroIsNot) {
    SwitchOn<FallsOver>();
    StandAt({0, 0, -8}, 9);
    EXPECT_FALSE(HasHit("GnomeFalls")) << "he waits for the hero";
    // The enemy stays at x = 3 throughout and only the hero changes sides. From x = -1.5 the gnome
    // is sent to the right, onto the enemy; from x = 1.5 he is sent to the left, where nobody
    // stands.
    StandAt({-1.5f, 0, 0}, 1);
    EXPECT_TRUE(HasHit("GnomeFalls")) << "the enemy is on the right";
    StandAt({0, 0, -8}, 3);
    StandAt({1.5f, 0, 0}, 1);
    EXPECT_FALSE(HasHit("GnomeFalls"));
}

TEST_F(SteeredTest, NothingCallsTheHeroBeforeHeIsInItsSection) {
    auto& battery = Engine::Scenes().FindFirst<SetOffByHero>(true)->Owner();
    auto calls = [&] { return battery.FindDeep("Invitation")->IsActive(); };
    // This makes the object active without activating its component. SwitchOn later finds the same
    // first SetOffByHero, so the two checks compare one battery before and after its activation.
    battery.SetActive(true);
    StandAt({0, 0, -9}, 1);
    EXPECT_FALSE(calls());
    SwitchOn<SetOffByHero>();
    StandAt({0, 0, -9}, 9);
    EXPECT_TRUE(calls());
}

TEST_F(SteeredTest, TheSnowmenFallOneAfterTheOtherAwayFromTheHero) {
    const auto& figures = SwitchOn<Dominoes>().Owner().FindDeep("Row")->Children();
    StandAt({0, 0, -8}, 1);
    // The row stands at z = 3 and the hero touches its left end, while the enemy stands near the
    // right end. The fall has to travel from figure to figure: after 0.5 s it hasn't reached him,
    // after 0.5 + 0.8 = 1.3 s it has.
    StandAt({-4.4f, 0, 2.9f}, 0.5);
    EXPECT_FALSE(HasHit("SnowmanFalls")) << "the enemy is at the other end of the row";
    StandAt({-4.4f, 0, 2.9f}, 0.8);
    EXPECT_TRUE(HasHit("SnowmanFalls"));
    // Six seconds away give the row time to stand up again. The next bumps come from z = 2.2,
    // before the row at z = 3, and from z = 5.9, behind it. The figures therefore have to end
    // beyond z = 4 the first time and below z = 2 the second time.
    StandAt({0, 0, -8}, 6);
    StandAt({0, 0, 2.2f}, 1);
    for (auto* figure : figures) EXPECT_GT(figure->Position().z, 4) << "he bumped into the one in the middle";
    StandAt({0, 0, -8}, 6);
    StandAt({0, 0, 5.9f}, 1);
    for (auto* figure : figures) EXPECT_LT(figure->Position().z, 2) << "his ring touches the one round the snowman";
}

TEST_F(SteeredTest, TheGiantPanIsBumpedAtItsRimAsItIsSeen) {
    SwitchOnAll("Breakfast");
    StandAt({-6, 0, -3}, 1.5);
    EXPECT_FALSE(HasHit("PancakeToss")) << "he stands beside it";
    StandAt({-2, 0, -5.6f}, 1);
    EXPECT_TRUE(HasHit("PancakeToss")) << "on the screen, he stands on its rim";
}

TEST_F(SteeredTest, TheMowerLeavesStubbleWhereItDrives) {
    auto& field = SwitchOnAll("Field");
    // A single frame is enough for the mower to cut. The wheat 0.5 to its side is within its
    // width, the one at 2.5 isn't.
    test.Frames();
    const auto isCut = [&](const char* wheat) { return field.FindDeep(wheat)->FindDeep("Stubble")->IsActive(); };
    EXPECT_TRUE(isCut("On Its Way"));
    EXPECT_FALSE(isCut("Beside It"));
}

TEST_F(SteeredTest, TheCastleLiesFlatAfterItHasBurst) {
    auto& castle = SwitchOnAll("Bouncy");
    // PlaceToTouch is empty while there is nothing for the hero to touch. The ASSERT ends the test
    // before an empty place is dereferenced; the other tests that keep such a place do the same.
    const auto pin = castle.FindInChildren<TouchedByHero>()->PlaceToTouch();
    ASSERT_TRUE(pin);
    // A tenth of a second on the pin is enough to burst the castle. Rags and Castle replace each
    // other: a second later the rags lie there, and after three more seconds the castle stands
    // again.
    StandAt(*pin, 0.1);
    StandAt({0, 0, -8}, 1);
    EXPECT_TRUE(HasHit("CastlePops"));
    EXPECT_TRUE(castle.FindDeep("Rags")->IsActive());
    EXPECT_FALSE(castle.FindDeep("Castle")->IsActive());
    StandAt({0, 0, -8}, 3);
    EXPECT_FALSE(castle.FindDeep("Rags")->IsActive());
    EXPECT_TRUE(castle.FindDeep("Castle")->IsActive());
}

TEST_F(SteeredTest, TheCheeseSlidesAwayFromTheHeroAndStaysOnItsBoard) {
    auto& cheese = SwitchOn<PushedByHero>().Owner();
    StandAt({-4, 0, -8}, 0.5);
    // Noted only after half a second, when the cheese has found its place, and copied because the
    // object moves on.
    const glm::vec3 start = cheese.Position();
    // The cheese is pushed along the line from the hero through its middle. He stands 0.8 to the
    // left and 1.3 before it, so both its x and its z have to grow, by more than 1 each.
    StandAt(start - glm::vec3(0.8f, 0, 1.3f), 1);
    EXPECT_GT(cheese.Position().x, start.x + 1);
    EXPECT_GT(cheese.Position().z, start.z + 1);
    EXPECT_TRUE(HasHit("CheeseBumps"));
    // The hero follows the cheese and stands one unit to its left each time, which pushes it to
    // the right 20 times in a row. Without an edge that holds it, it would leave the board at x =
    // 4.
    for (int i = 0; i < 20; ++i) {
        StandAt(cheese.Position() - glm::vec3(1, 0, 0), 0.2);
        EXPECT_LT(std::abs(cheese.Position().x), 4);
    }
}

TEST_F(SteeredTest, NothingCallsOrStopsTheHeroAfterTheLastEnemyIsDead) {
    // Four different kinds of sign are gathered, so that one loop can check them: arrow, arc and
    // lure call the hero, and the wall stops him. They have to be seen active first, or their
    // absence after the death would prove nothing.
    const std::vector signs{
        SwitchOn<PushedByHero>().Owner().FindDeep("Arrow"), SwitchOn<MowsFarSide>().Owner().FindDeep("Arc"),
        SwitchOn<StrikesBehindHero>().Owner().FindDeep("Lure"), SwitchOnAll("Ice Age").FindDeep("Wall")};
    StandAt({0, 0, -9}, 2);
    for (auto* sign : signs) EXPECT_TRUE(sign->IsActive()) << sign->name;
    Foe().Die();
    // StandAt can't be used here, as it would ask for an enemy when the last one is dead.
    test.Seconds(0.5);
    for (auto* sign : signs) EXPECT_FALSE(sign->IsActive()) << sign->name;
}

TEST_F(SteeredTest, BothStatuesRestAfterOneHasFallenUntilTheBossHides) {
    auto& monuments = SwitchOnAll("Monuments");
    // The statues stand on both sides of x = 3, where the enemy is, at 2.1 and 3.9. The hero bumps
    // into them from outside, at x = -0.5 and x = 6.5, which are both 3.5 from the middle.
    const glm::vec3 left{-0.5f, 0, 3}, right{6.5f, 0, 3}, away{0, 0, -9};
    StandAt(away, 1);
    StandAt(left, 1);
    EXPECT_TRUE(HasHit("StatueFalls"));
    // The right statue hasn't fallen yet, but it shares the rest of the left one. After another 8
    // s it can be used.
    StandAt(right, 1);
    EXPECT_FALSE(HasHit("StatueFalls"));
    StandAt(away, 8);
    StandAt(right, 1);
    EXPECT_TRUE(HasHit("StatueFalls"));
    // The right statue fell a moment ago, so both would still rest, as the check after the first
    // fall has shown. The event ends this at once, and both offer a place to touch again.
    LoadAsset<GameEvent>("BossShuts")->Raise(Foe().Owner());
    for (auto* statue : monuments.FindAllInChildren<TouchedByHero>()) EXPECT_TRUE(statue->PlaceToTouch());
}

TEST_F(SteeredTest, TheBellSwingsBackToWhereItHangs) {
    auto& bell = *SwitchOnAll("GreatBell").FindDeep("Bell");
    // The bell may swing by itself at first, so it gets 30 s to come to rest before its place is
    // taken as home.
    StandAt({-4, 0, -8}, 30);
    const glm::vec3 home = bell.Position();
    StandAt(home - glm::vec3(1.3f, 0, 1.3f), 0.1);
    // Forgets the hits up to the push, so that the next check counts only those of the swing that
    // the hero has caused.
    HasHit("BellSwings");
    StandAt({-4, 0, -8}, 0.6);
    EXPECT_GT(bell.Position().x, home.x + 1);
    EXPECT_TRUE(HasHit("BellSwings"));
    StandAt({-4, 0, -8}, 30);
    EXPECT_NEAR(glm::distance(bell.Position(), home), 0, 0.3);
}

TEST_F(SteeredTest, TheCoachRunsStraightToWhereTheHeroHasStood) {
    auto& coach = SwitchOn<RunsAtHero>();
    const glm::vec3 start = coach.Owner().Position();
    const float health = Hero().hp.Value();
    auto waitForRun = [&](glm::vec3 hero) {
        // Runs frame by frame, since 0.02 s is one frame, until the coach can hurt somebody, which
        // marks the start of its run. After 200 frames, about 3.3 s, it gives up, and the checks
        // that follow would fail rather than the test hang.
        for (int tries = 0; tries < 200 && !coach.CanDamage(); ++tries) StandAt(hero, 0.02);
    };
    StandAt({-3, 0, -6}, 2.6);
    EXPECT_EQ(coach.Owner().Position(), start) << "it only aims";
    // The hero steps aside once the coach has taken aim. It still heads for his old place at x =
    // -3, so it ends at x < -1 and misses both him and the enemy.
    waitForRun({3, 0, -6});
    StandAt({3, 0, -6}, 1);
    EXPECT_LT(coach.Owner().Position().x, -1) << "he has stepped aside";
    EXPECT_FLOAT_EQ(Hero().hp.Value(), health);
    EXPECT_FALSE(HasHit("CoachRunsOver"));
    // This time the hero stands still at (4, 0, 5), behind the enemy, who is at (3, 0, 3). One
    // straight run therefore has to hit both.
    waitForRun({4, 0, 5});
    StandAt({4, 0, 5}, 1.4);
    EXPECT_TRUE(HasHit("CoachRunsOver")) << "the enemy was in its way";
    EXPECT_LT(Hero().hp.Value(), health) << "and so was the hero";

    // With its damage switched off, as at the end of a section, the coach has to fade. The check
    // goes through each of its icons, because a single one left visible would stay on the screen.
    coach.Owner().Find<ObstacleCollisionDamage>()->SwitchOff();
    StandAt({-4, 0, 0}, 0.6);
    for (auto* look : coach.Owner().FindAllInChildren<IconView>(Object::Look::All))
        EXPECT_EQ(look->colour.a, 0) << look->Owner().name << " is still there when the section is clean";
}

TEST_F(SteeredTest, TheDeadDanceWhereTheHeroHasWalked) {
    auto& dance = SwitchOn<DancesBehindHero>();
    auto& conga = dance.Owner();
    // Counts the children before anyone joins, including the ability drop at (0, 0, -4). The hero
    // steps onto that drop next, and the number has to grow.
    const std::size_t before = conga.Children().size();
    StandAt({0, 0, -4}, 1);
    ASSERT_GE(conga.Children().size(), before + 1);
    // The hero walks in steps of 0.2 that last 3 frames each, which makes 4 units per second:
    // first to the right, then round a corner up to z = 1. The dancers follow his track, so they
    // have to be near x = 3.5 by then; a straight way to him would leave them at a smaller x.
    for (float x = 0; x <= 3.5f; x += 0.2f) StandAt({x, 0, -4}, 0.05);
    for (float z = -4; z <= 1; z += 0.2f) StandAt({3.5f, 0, z}, 0.05);
    StandAt({3.5f, 0, 1}, 0.5);
    EXPECT_FALSE(HasHit("CongaKick"));
    // New dancers are added at the end of the children, so the last two are the two who have
    // joined.
    for (auto* dancer : {conga.Children().back(), conga.Children()[conga.Children().size() - 2]})
        EXPECT_NEAR(dancer->Position().x, 3.5, 0.3) << "they cut the corner";
    // The hero passes the enemy, who is half a unit beside his way. The kick comes from the row
    // behind him.
    for (float z = 1; z <= 6; z += 0.2f) StandAt({3.5f, 0, z}, 0.05);
    EXPECT_TRUE(HasHit("CongaKick"));
    dance.Deactivate();  // as when the hero enters the next section
    test.Seconds(0.6);
    EXPECT_LE(conga.Children().size(), before);
}

TEST_F(SteeredTest, TheFlagRisesOnlyWhileTheHeroHoldsIt) {
    auto& pole = SwitchOn<RisesNearHero>().Owner();
    auto height = [&] { return pole.FindDeep("Flag")->Local().position.y; };
    StandAt({0, 0, -8}, 4);
    EXPECT_FALSE(HasHit("FlagBlast"));
    EXPECT_TRUE(pole.FindDeep("Shine")->IsActive()) << "an enemy stands in the circle";
    StandAt({1.5f, 0, -1}, 1.5);
    EXPECT_FALSE(pole.FindDeep("Shine")->IsActive()) << "he is there";
    const float raised = height();
    EXPECT_GT(raised, 2);
    // While he is away the flag sinks, but slowly: it has to be lower than before and still above
    // 1.5. It goes on from there when he returns, so the next 2 s are enough to reach the top and
    // set off the blast.
    StandAt({0, 0, -8}, 1.5);
    EXPECT_LT(height(), raised);
    EXPECT_GT(height(), 1.5);
    EXPECT_FALSE(HasHit("FlagBlast"));
    StandAt({1.5f, 0, -1}, 2);
    EXPECT_TRUE(HasHit("FlagBlast"));
}

TEST_F(SteeredTest, TheBallStaysOnItsChainAndHitsWhenItSwings) {
    auto& ball = SwitchOn<ChainedToHero>().Owner();
    const glm::vec3 start = ball.Position();
    const auto& call = *ball.FindDeep("Call");
    StandAt({4, 0, -8}, 0.5);
    EXPECT_EQ(ball.Position(), start) << "its chain doesn't reach him";
    EXPECT_TRUE(call.IsActive());
    // The hero walks to the ball to be chained to it. The call is for a hero who isn't chained
    // yet, so it disappears.
    StandAt(start, 0.1);
    EXPECT_FALSE(call.IsActive());
    // One frame per step of 0.1 makes 6 units per second, past the enemy at x = 3. The distance is
    // checked in each frame, because a chain that stretches would show only while he is running.
    // Flat sets the height of the ball aside.
    for (float z = start.z; z <= 7; z += 0.1f) {
        StandAt({2.5f, 0, z}, 0.02);
        EXPECT_LT(glm::distance(Flat(ball.Position()), Hero().Owner().Position()), 4.4f);
    }
    EXPECT_TRUE(HasHit("BallSwings"));
    // The ball swings on for a while after he has stopped. These three seconds let it settle and
    // their hits are forgotten, so the last second shows whether a ball at rest still hurts.
    StandAt(Hero().Owner().Position(), 3);
    HasHit("BallSwings");
    StandAt(Hero().Owner().Position(), 1);
    EXPECT_FALSE(HasHit("BallSwings")) << "it lies still";
}

TEST_F(SteeredTest, TheCurlingStoneSlidesStraightToTheEnemyIfItIsPushedRoughlyAtHim) {
    auto& stone = SwitchOnAll("Aimed").FindAllInChildren<PushedByHero>().front()->Owner();
    StandAt({-4, 0, -9}, 2);
    const glm::vec3 start = Flat(stone.Position());
    // The hero pushes straight along z, while the enemy is mostly to the right: from (-1, 2) to
    // (3, 3) it is 4 units in x and 1 in z, about 76 degrees off the push. The stone is turned to
    // him nevertheless, so its x has to grow.
    StandAt(start - glm::vec3(0, 0, 1.7f), 0.2);
    EXPECT_GT(stone.Position().x, start.x + 1);
    StandAt({-4, 0, -9}, 30);
    const glm::vec3 back = Flat(stone.Position());
    // The hero comes from the far side now. A push towards the entrance points more than 90
    // degrees away from the enemy, so it isn't turned to him and z has to shrink.
    StandAt(back + glm::vec3(0, 0, 4), 0.1);
    StandAt(back + glm::vec3(0, 0, 1.7f), 0.2);
    EXPECT_LT(stone.Position().z, back.z - 1) << "he has pushed it away from the enemy";
}

TEST_F(SteeredTest, TheCurlingStoneComesBackToFreeIceBeforeTheBoss) {
    auto& stone = SwitchOnAll("Aimed").FindAllInChildren<PushedByHero>().front()->Owner();
    auto& boss = Foe().Owner().FindInChildren<ModelView>()->Owner().Add<SolidBeforeHero>();
    const auto& arrow = *stone.FindDeep("Arrow");
    StandAt({-4, 0, -9}, 2);
    const glm::vec3 home = Flat(stone.Position());
    // StandAt would put the enemy back to (3, 0, 3) in each frame, so this loop holds him
    // elsewhere. The hero stays where he was placed last.
    auto holdBossAt = [&](glm::vec3 place, int frames) {
        for (; frames > 0; --frames) {
            Foe().Owner().SetPosition(place);
            test.Frames();
        }
    };
    StandAt(home - glm::vec3(0, 0, 1.7f), 0.5);
    EXPECT_GT(stone.Position().z, home.z + 3);
    // The hero blocks the home of the stone. It comes back all the same, but stops about 2.5 units
    // from him, and goes to its exact place when he leaves.
    StandAt(home, 3);
    EXPECT_NEAR(glm::distance(Flat(stone.Position()), home), 2.5f, 0.7f)
        << "it waits beside the hero, who stands there";
    StandAt({-4, 0, -9}, 2);
    EXPECT_NEAR(glm::distance(Flat(stone.Position()), home), 0, 0.1);
    EXPECT_TRUE(arrow.IsActive());

    // Forgets the push above, so that the last check shows whether the stone hurts the boss merely
    // by making room for him.
    HasHit("KnockedByStone");
    // The boss stands on the home of the stone for 60 frames, one second. The stone has to move
    // where he doesn't cover it and to the entrance side of him, so that the hero can reach it and
    // still push it at him.
    holdBossAt(home, 60);
    EXPECT_FALSE(boss.Hides(stone.Position()));
    EXPECT_LT(stone.Position().z, home.z) << "a push from the entrance hits him";
    EXPECT_FALSE(HasHit("KnockedByStone"));
}

TEST_F(SteeredTest, TheBodyOfTheHeroPushesTheStone) {
    auto& stone = SwitchOnAll("Aimed").FindAllInChildren<PushedByHero>().front()->Owner();
    StandAt({-4, 0, -9}, 2);
    const glm::vec3 start = Flat(stone.Position());
    // The push begins somewhere between 3.4 and 3 units before the stone, which is more than the
    // feet of the hero would need.
    StandAt(start - glm::vec3(0, 0, 3.4f), 0.2);
    EXPECT_NEAR(stone.Position().z, start.z, 0.1) << "he stands apart";
    StandAt(start - glm::vec3(0, 0, 3), 0.2);
    EXPECT_GT(stone.Position().z, start.z + 1) << "his head covers its edge on the screen";
}

TEST_F(SteeredTest, TheStoneDragonOpensItsJawsAndRecoilsWhileItSpits) {
    auto& dragon = *SwitchOnAll("Spitting").FindDeep("Dragon");
    const auto &shut = *dragon.FindDeep("Shut"), &spits = *dragon.FindDeep("Spits");
    StandAt({0, 0, -8}, 1);
    const glm::vec3 home = dragon.Position();
    EXPECT_FALSE(spits.IsActive());
    float farthest = 0;
    StandAt({-3.5f, 0, -0.6f}, 0.4);
    EXPECT_TRUE(spits.IsActive());
    EXPECT_FALSE(shut.IsActive());
    // The recoil is short, so it is sampled in 20 single frames and its largest value is kept. The
    // dragon spits to the right and is thrown to the left, hence home.x minus its x.
    for (int i = 0; i < 20; ++i) {
        StandAt({0, 0, -8}, 0.02);
        farthest = std::max(farthest, home.x - dragon.Position().x);
    }
    EXPECT_GT(farthest, 0.3f);
    StandAt({0, 0, -8}, 2);
    EXPECT_TRUE(shut.IsActive());
    EXPECT_EQ(dragon.Position(), home);
}

TEST_F(SteeredTest, TheWokenBearRunsToTheEnemyAndGoesHomeToSleep) {
    auto& den = SwitchOn<HuntsEnemies>().Owner();
    const auto &asleep = *den.FindDeep("Asleep"), &awake = *den.FindDeep("Awake");
    StandAt({0, 0, -9}, 1);
    EXPECT_TRUE(asleep.IsActive());
    // A touch of 0.1 s is enough to wake her. Asleep and Awake are two objects that take turns,
    // and it is the awake one that runs about, so its place is compared with that of the enemy.
    StandAt({0, 0, -1.5f}, 0.1);
    EXPECT_FALSE(asleep.IsActive());
    StandAt({-4, 0, -9}, 2);
    EXPECT_TRUE(HasHit("MotherBearWakes"));
    EXPECT_LT(glm::distance(Flat(awake.Position()), glm::vec3(3, 0, 3)), 1.5f);
    StandAt({-4, 0, -9}, 5);
    EXPECT_TRUE(asleep.IsActive());
    EXPECT_FALSE(awake.IsActive());
}

TEST_F(SteeredTest, SomeThingsRollOnceByThemselvesToShowWhatTheyDo) {
    // This cheese lies at (3, 0, 0) and its first push goes along z, straight to the enemy at (3,
    // 0, 3). The hero is far away, so a hit can come only from that push, and it doesn't happen a
    // second time.
    SwitchOnAll("By Itself");
    StandAt({-4, 0, -8}, 3);
    EXPECT_TRUE(HasHit("CheeseBumps"));
    StandAt({-4, 0, -8}, 6);
    EXPECT_FALSE(HasHit("CheeseBumps"));
}

TEST_F(SteeredTest, TheFlytrapGrowsWithEachEnemyWhoDiesInItsRing) {
    auto& plant = SwitchOn<GrowsWithPrey>().Owner();
    StandAt({-4, 0, -8}, 1);
    EXPECT_FLOAT_EQ(plant.Local().scale.x, 1);
    EXPECT_FALSE(HasHit("FlytrapBites")) << "the enemy is out of its reach";
    // The plant is brought to the enemy, because StandAt holds him. Before, he was about 4.2 units
    // away; now it is 1.4.
    plant.SetPosition({2, 0, 2});
    StandAt({-4, 0, -8}, 1);
    EXPECT_TRUE(HasHit("FlytrapBites"));
    Foe().Die();
    test.Seconds(3);
    EXPECT_GT(plant.Local().scale.x, 1.1);
}

TEST_F(SteeredTest, TheMazeSpinsWhenTheHeroRunsIntoIt) {
    SwitchOn<SpunByHero>();
    StandAt({0, 0, -9}, 8);
    EXPECT_FALSE(HasHit("MazeFlings")) << "it waits for him";
    StandAt({0, 0, -1.6f}, 0.5);
    EXPECT_TRUE(HasHit("MazeFlings"));
    // The hero stays in the maze, so it isn't his leaving that stops it. It has to rest although
    // he still touches it.
    StandAt({0, 0, -1.6f}, 2);
    EXPECT_FALSE(HasHit("MazeFlings")) << "it has to rest first";
}

TEST_F(SteeredTest, TheToyTrainRunsOverWhoeverIsOnItsRails) {
    SwitchOn<RunsRoundTrack>();
    StandAt({0, 0, -9}, 4);
    EXPECT_FALSE(HasHit("ToyTrainRunsOver")) << "it only rolls until he bumps into it";
    // The place is asked for after the train has been rolling for 4 s, as it moves along the
    // track. value() throws if there is none.
    StandAt(Flat(Engine::Scenes().FindFirst<RunsRoundTrack>()->PlaceToTouch().value()), 2.5);
    EXPECT_TRUE(HasHit("ToyTrainRunsOver"));
    StandAt({0, 0, -9}, 4);
    EXPECT_FALSE(HasHit("ToyTrainRunsOver"));
}

TEST_F(SteeredTest, TheTrapSnapsAtEnemiesAndOpensAgain) {
    auto& trap = SwitchOn<SnapsAtEnemies>().Owner();
    const auto isOpen = [&] { return trap.FindDeep("Open")->IsActive(); };
    trap.SetPosition({-3, 0, -3});
    StandAt({-3, 0, -3}, 1);
    EXPECT_FALSE(HasHit("SnowTrapBites"));
    EXPECT_TRUE(isOpen()) << "the hero is too quick for it";
    // The trap now lies right under the enemy. It doesn't bite at 0.3 s but has bitten by 0.3 +
    // 0.4 = 0.7 s, so others can still walk into it.
    trap.SetPosition({3, 0, 3});
    StandAt({-4, 0, -9}, 0.3);
    EXPECT_FALSE(HasHit("SnowTrapBites")) << "it waits for those behind them";
    StandAt({-4, 0, -9}, 0.4);
    EXPECT_TRUE(HasHit("SnowTrapBites"));
    EXPECT_FALSE(isOpen());
    EXPECT_TRUE(trap.FindDeep("Rests")->IsActive());
    // Taken away from the enemy, or it would bite him again as soon as it opened.
    trap.SetPosition({-3, 0, -3});
    StandAt({-4, 0, -9}, 6);
    EXPECT_TRUE(isOpen());
}

TEST_F(SteeredTest, ThePenguinSlidesToTheHeroThroughTheCrowdAndBouncesOff) {
    auto& penguin = SwitchOn<BouncesOffHero>().Owner();
    penguin.SetPosition({4, 0, 7});
    // The way from (4, 7) to (2, -4) passes the enemy: at z = 3 it is at x = 3.3. The penguin thus
    // has to slide through him before it reaches the hero.
    const glm::vec3 hero{2, 0, -4};
    float nearest = 100;
    for (int i = 0; i < 60; ++i) {
        StandAt(hero, 0.05);
        // He bounces off at once, so the smallest distance of the 60 samples is kept, one for
        // every 3 frames. It has to be about 1.7, the point where the two touch.
        nearest = std::min(nearest, glm::distance(penguin.Position(), hero));
    }
    EXPECT_TRUE(HasHit("PenguinBumps"));
    EXPECT_NEAR(nearest, 1.7, 0.3) << "he comes to the hero, but not over him";
    StandAt(hero, 0.6);
    EXPECT_GT(glm::distance(penguin.Position(), hero), 4);

    const glm::vec3 entrance{0, 0, -11};
    float farthest = 0;
    StandAt(entrance, 3);
    for (int i = 0; i < 60; ++i) {
        StandAt(entrance, 0.05);
        farthest = std::max(farthest, glm::distance(penguin.Position(), entrance));
    }
    EXPECT_GT(farthest, 8) << "he doesn't stay with a hero whom he can't reach";
}

TEST_F(SteeredTest, TheSnowballRollsBackDownAndGrowsUntilItBursts) {
    auto& snowball = SwitchOnAll("Snowy Slope").FindAllInChildren<GrowsAsItRolls>().front()->Owner();
    StandAt({-4.5f, 0, -9}, 1.5);
    EXPECT_GT(snowball.Position().z, 0) << "it shows once by itself what it does";
    StandAt({-4.5f, 0, -9}, 4);
    EXPECT_LT(snowball.Position().z, -5);
    EXPECT_GT(snowball.Local().scale.x, 1.3);
    // The hero jumps from one side of the snowball to the other and sends it to and fro until it
    // has twice its size. The limit of 60 ends the loop if it doesn't grow.
    for (int i = 0; i < 60 && snowball.Local().scale.x < 2; ++i)
        StandAt(snowball.Position() + (i % 2 ? glm::vec3(1, 0, 1) : glm::vec3(-1, 0, -1)), 0.2);
    // Only now is the full-grown snowball put next to the enemy, so the burst happens where the
    // test wants it. Its scale then starts again near 1.
    snowball.SetPosition({2, 0, 2});
    StandAt({-4.5f, 0, -9}, 0.2);
    EXPECT_TRUE(HasHit("SnowballBursts"));
    EXPECT_LT(snowball.Local().scale.x, 1.3) << "it begins again";
}

TEST_F(SteeredTest, TheBowShootsAwayFromTheHero) {
    SwitchOn<BlowsAwayFromHero>();
    StandAt({4, 0, 6}, 5);
    EXPECT_FALSE(HasHit("GreatBow")) << "the enemy is on the hero's side";
    // The bow shoots from the hero through the middle. From (-4, -4) that line goes on to the
    // enemy at (3, 3), while from (4, 6) it led the other way.
    StandAt({-4, 0, -4}, 3);
    EXPECT_TRUE(HasHit("GreatBow"));
}

TEST_F(SteeredTest, TheOctopusGrabsWhereTheHeroHasJustBeen) {
    SwitchOn<StrikesBehindHero>();
    StandAt({3, 0, 2}, 3);
    EXPECT_FALSE(HasHit("OctopusSlaps")) << "it doesn't hear him while he stands";
    // His step away triggers the strike, which goes to the place he has left. That is (3, 0, 2),
    // one unit from the enemy.
    StandAt({0, 0, -1}, 1);
    EXPECT_TRUE(HasHit("OctopusSlaps"));
    StandAt({3, 0, 9}, 3);
    // Leaving (0, 0, -1) may call up another strike. Its hits are dropped, so the last check is
    // about the place off the ice alone.
    HasHit("OctopusSlaps");
    StandAt({3, 0, 6}, 1);
    EXPECT_FALSE(HasHit("OctopusSlaps")) << "he was off the ice";
}

TEST_F(SteeredTest, WhoeverFollowsTheSignpostFallsIntoTheGraveAwayFromTheHero) {
    SwitchOn<PointsAstray>();
    auto& foe = Foe().Owner();
    LetEnemyWalk({-4, 0, -8}, 3);
    EXPECT_FALSE(HasHit("WrongSignpost")) << "it waits for the hero";
    // The hero bumps into it from the right, so it points to the left. The enemy walks freely
    // here, because he has to go from x = 3 to the grave beyond x = -3.5.
    LetEnemyWalk({1.2f, 0, -0.6f}, 0.1);
    LetEnemyWalk({-4, 0, -8}, 4.5);
    EXPECT_TRUE(HasHit("WrongSignpost"));
    EXPECT_LT(foe.Position().x, -3.5);
}

TEST_F(SteeredTest, WhoeverIsCharmedIsNotLedAnyMore) {
    auto& foe = dynamic_cast<Enemy&>(Foe());
    // Puts the enemy on the side of the player for a while and returns how far he got meanwhile.
    // It works with a reference and LetEnemyWalk, as StandAt would look for him among the enemies.
    // His side is restored at the end, so that the next thing can lead him as an enemy again.
    const auto walkedOnceCharmed = [&](double seconds) {
        foe.Attack().SetBattleSide(BattleSide::Player1());
        const glm::vec3 place = foe.Owner().Position();
        LetEnemyWalk({-4, 0, -8}, seconds);
        foe.Attack().SetBattleSide(BattleSide::Enemy());
        return glm::distance(place, foe.Owner().Position());
    };
    SwitchOn<PointsAstray>();
    LetEnemyWalk({1.2f, 0, -0.6f}, 0.1);
    LetEnemyWalk({-4, 0, -8}, 0.5);
    EXPECT_LT(walkedOnceCharmed(1), 0.3);
    // The signpost has to stop before the goose begins, or it would still pull at him and the
    // second measurement would mix both.
    Engine::Scenes().FindFirst<PointsAstray>()->Deactivate();

    SwitchOnAll("Fairy Tale");
    LetEnemyWalk({0, 0, -10}, 4);
    EXPECT_LT(walkedOnceCharmed(1), 0.3);
}

TEST_F(SteeredTest, TheTramRunsOverWhoeverMarchesTowardsIt) {
    auto& rails = SwitchOnAll("Rails");
    auto& tram = *rails.FindDeep("Tram");
    const float start = tram.Position().x;
    const auto post = rails.FindInChildren<TouchedByHero>()->PlaceToTouch();
    ASSERT_TRUE(post);
    LetEnemyWalk(*post, 0.1);
    // After 0.1 + 2.3 = 2.4 s the tram hasn't moved yet, which gives the enemy time to march
    // towards it. It then crosses to the mirrored end: a start at x = 5 would mean an end below x
    // = -4.5.
    LetEnemyWalk({-4, 0, -8}, 2.3);
    EXPECT_FLOAT_EQ(tram.Position().x, start);
    LetEnemyWalk({-4, 0, -8}, 1.6);
    EXPECT_TRUE(HasHit("TramRunsOver"));
    EXPECT_LT(tram.Position().x, -start + 0.5f) << "it waits at the other end";
}

TEST_F(SteeredTest, EnemiesEatTheCakeAndItGoesOffWhenTheHeroPullsItsRibbon) {
    const auto& cake = SwitchOn<TemptsEnemies>();
    LetEnemyWalk({-4, 0, -8}, 3);
    // The cake stands in the middle and he began about 4.2 units from it. He has to come close,
    // but stops at its edge instead of walking through it.
    EXPECT_NEAR(glm::length(Flat(Foe().Owner().Position())), 2, 0.6) << "he stays at the cake";
    EXPECT_FALSE(HasHit("CreamCake"));
    const auto ribbon = cake.PlaceToTouch();
    ASSERT_TRUE(ribbon);
    LetEnemyWalk(*ribbon, 0.2);
    EXPECT_TRUE(HasHit("CreamCake"));
}

TEST_F(SteeredTest, WhoeverWantsNoCakeIsNotTempted) {
    SwitchOnAll("Picnic");
    const glm::vec3 place = Foe().Owner().Position();
    LetEnemyWalk({-4, 0, -8}, 2);
    EXPECT_LT(glm::distance(place, Foe().Owner().Position()), 0.3);
}

TEST_F(SteeredTest, ACardStrikesItsSideWhenTheHeroRunsOntoIt) {
    SwitchOnAll("Left Card");
    SwitchOnAll("Right Card");
    StandAt({0, 0, -8}, 6);
    EXPECT_FALSE(HasHit("CardOfIce"));
    // Each card strikes its own half. The hero's step onto the left one hits nobody, as the enemy
    // is at x = 3; the same step on the right hits him.
    StandAt({-3, 0, -1}, 2);
    EXPECT_FALSE(HasHit("CardOfIce")) << "nobody is on that side";
    StandAt({3, 0, -1}, 2);
    EXPECT_TRUE(HasHit("CardOfIce"));
}

TEST_F(SteeredTest, TheFuseBurnsFromWhereTheHeroHasLitIt) {
    auto& battery = SwitchOn<SetOffByHero>();
    auto burns = [&] { return battery.Owner().FindDeep("Spark")->IsActive(); };
    StandAt({0, 0, -9}, 9);
    EXPECT_FALSE(HasHit("FireworkBursts"));
    const auto place = battery.PlaceToTouch();
    ASSERT_TRUE(place);
    StandAt(*place, 0.1);
    EXPECT_TRUE(burns());
    const auto& fuse = battery.Owner().FindDeep("Fuse")->Children();
    // The fuse was lit at its front, so that end is gone after about a second while the back is
    // still there. The burst follows later, when the spark has arrived.
    StandAt({0, 0, -9}, 1);
    EXPECT_FALSE(fuse.front()->IsActive());
    EXPECT_TRUE(fuse.back()->IsActive());
    EXPECT_FALSE(HasHit("FireworkBursts")) << "the spark is still on its way";
    StandAt({0, 0, -9}, 7);
    EXPECT_TRUE(HasHit("FireworkBursts"));
    EXPECT_TRUE(fuse.front()->IsActive()) << "the fuse has grown again";
    // Lit at the other end, the fuse is burnt down within 0.4 s. From the front the spark was
    // still on its way after 1.1 s.
    StandAt(fuse.back()->Position(), 0.1);
    StandAt({0, 0, -9}, 0.3);
    EXPECT_FALSE(burns()) << "this end is shorter";
}

TEST_F(SteeredTest, ABossWhoHidesAsksAnewForWhatStillHasToRest) {
    auto& powder = SwitchOnAll("Powder");
    auto& keg = *powder.Find<TouchedByHero>();
    StandAt(keg.PlaceToTouch().value(), 0.5);
    StandAt({0, 0, -9}, 2);
    EXPECT_FALSE(keg.PlaceToTouch());
    // Without the event, the keg would go on resting and offer no place to touch, as the line
    // before has shown.
    LoadAsset<GameEvent>("BossShuts")->Raise(Foe().Owner());
    EXPECT_TRUE(keg.PlaceToTouch());
}

TEST_F(SteeredTest, AKegGlowsThenBurstsAndIsReplaced) {
    auto& powder = SwitchOnAll("Powder");
    auto size = [&] { return powder.FindDeep("Keg")->Local().scale.x; };
    auto glows = [&] { return powder.FindDeep("Glow")->IsActive(); };
    const auto end = powder.Find<TouchedByHero>()->PlaceToTouch();
    ASSERT_TRUE(end);
    StandAt(*end, 0.5);
    EXPECT_TRUE(glows());
    // While it glows the keg may swell, so its size is at least 1. The burst sets it to 0, and its
    // replacement ends at exactly 1.
    EXPECT_GE(size(), 1);
    EXPECT_FALSE(HasHit("GreatKegBursts"));
    StandAt({-4, 0, -8}, 1.2);
    EXPECT_TRUE(HasHit("GreatKegBursts"));
    EXPECT_EQ(size(), 0);
    StandAt({-4, 0, -8}, 3);
    EXPECT_EQ(size(), 1);
    EXPECT_FALSE(glows());
}

TEST_F(SteeredTest, WhoTouchesItTooEarlyIsToldOnceToLureTheEnemies) {
    std::vector<std::string> told;
    BattleEvents().CustomHitText.Subscribe([&](auto& words) { told.push_back(words.value); });
    // This keg is at (-3, 0, -3) and reaches 3 units, while StandAt keeps the enemy more than 8
    // units away. Lighting it would be a waste, which is why the hero gets the hint.
    const glm::vec3 end = SwitchOnAll("Lonely Keg").FindDeep("Fuse")->Children().front()->Position();
    StandAt({0, 0, -9}, 4);  // until the banner has explained it
    // He leaves between the two tries, so the second one is a new touch. Exactly one message is
    // expected, so a repeated hint would fail the test.
    for (int i = 0; i < 2; ++i) {
        StandAt(Flat(end), 0.5);
        StandAt({0, 0, -9}, 0.5);
    }
    EXPECT_THAT(told, testing::ElementsAre("Lure enemies to it!"));
}

TEST_F(SteeredTest, NobodyIsToldToLureAnEnemyWhoIsAboutToArrive) {
    std::vector<std::string> told;
    BattleEvents().CustomHitText.Subscribe([&](auto& words) { told.push_back(words.value); });
    auto& keg = SwitchOnAll("Lonely Keg");
    const glm::vec3 end = keg.FindDeep("Fuse")->Children().front()->Position();
    StandAt({0, 0, -9}, 4);  // until the banner has explained it
    // Placed directly, because StandAt would take the enemy back to (3, 0, 3), far from this keg.
    Hero().Owner().SetPosition(Flat(end));
    // For 120 frames, 2 s, the enemy is 5 units away and out of reach, then for another 2 s he is
    // at 2 units and inside it. The hero is already waiting at the fuse, and he has to get the
    // burst instead of the hint.
    for (float away : {5.f, 2.f})  // it reaches 3 units
        for (int frame = 0; frame < 120; ++frame) {
            Foe().Owner().SetPosition(Flat(keg.Position()) + glm::vec3(0, 0, away));
            test.Frames();
        }
    EXPECT_THAT(told, testing::IsEmpty());
    EXPECT_TRUE(HasHit("GreatKegBursts"));
}

TEST_F(SteeredTest, ForTheLastOfAWaveTheHeroHasToInsist) {
    SwitchOnAll("Zip");
    // Another wave is still to come, which makes the one enemy here the last of his wave. This has
    // to be set before the hero touches the zip. Then 0.3 s isn't enough and he has to stay about
    // a second, whereas TheSleepingBagOpensUnderTheEnemyAndClosesAgain needs no more than 0.7 s
    // without such a wave.
    const_cast<SectionData&>(*CurrentMap().GetCurrentSectionData()).waveAvailable = {2};
    StandAt({3, 0, -1.1f}, 0.3);
    StandAt({-4, 0, -9}, 0.7);
    EXPECT_FALSE(HasHit("ZipOpens")) << "he has only run past it";
    StandAt({3, 0, -1.1f}, 1.1);
    EXPECT_TRUE(HasHit("ZipOpens"));
}

TEST_F(SteeredTest, ANewBombRollsInAfterTheBlast) {
    auto& plain = SwitchOnAll("Bomb Plain");
    auto& bomb = *plain.FindDeep("Bomb");
    const auto torch = plain.Find<TouchedByHero>()->PlaceToTouch();
    ASSERT_TRUE(torch);
    StandAt(*torch, 0.6);
    StandAt({0, 0, -9}, 2);
    EXPECT_TRUE(HasHit("LightTheBomb"));
    EXPECT_FALSE(bomb.IsActive());
    StandAt({0, 0, -9}, 0.4);
    // Measured relative to the bomb's parent, whose x is 3 on the map. The new bomb comes from the
    // left, at a negative x, and ends at 0.
    EXPECT_LT(bomb.Local().position.x, -0.5f) << "it is on its way";
    StandAt({0, 0, -9}, 2);
    EXPECT_TRUE(bomb.IsActive());
    EXPECT_NEAR(bomb.Local().position.x, 0, 0.01);
}

TEST_F(SteeredTest, TheCatPouncesOnTheToyWhenAnEnemyIsNearIt) {
    auto& cat = SwitchOn<PouncesOnToy>().Owner();
    SwitchOnAll("Cat Hunt");
    const glm::vec3 start = cat.Position();
    StandAt({-4, 0, -8}, 8);
    EXPECT_EQ(cat.Position(), start) << "no enemy is near the toy";
    // The hero walks along x = 3 past the enemy, one frame for each 0.1, and the toy comes with
    // him. The cat has ignored it for 8 s and must pounce now that the enemy is near it.
    for (float z = -8; z < 6; z += 0.1f) StandAt({3, 0, z}, 0.02);
    StandAt({3, 0, 6}, 3);
    EXPECT_TRUE(HasHit("CatPounces"));
}

TEST_F(SteeredTest, TheReaperMowsTheSideWhereTheHeroIsNot) {
    SwitchOn<MowsFarSide>();
    StandAt({0, 0, -9}, 4);
    EXPECT_FALSE(HasHit("ReaperMows"));
    StandAt({1.2f, 0, 1}, 1);
    EXPECT_FALSE(HasHit("ReaperMows")) << "the enemy is on the hero's side";
    // Time for the reaper to get ready again, as the first bump has made it mow the other side.
    StandAt({0, 0, -9}, 4);
    StandAt({-1.2f, 0, -1}, 1);
    EXPECT_TRUE(HasHit("ReaperMows"));
}

TEST_F(SteeredTest, TheCauldronTipsOverToTheSideWhereTheHeroIsNot) {
    SwitchOnAll("Kitchen");
    StandAt({1.4f, 0, 1.4f}, 1);
    EXPECT_FALSE(HasHit("SoupPours")) << "the enemy is on the hero's side";
    StandAt({-1.4f, 0, -1.4f}, 1);
    EXPECT_TRUE(HasHit("SoupPours"));
}

TEST_F(SteeredTest, ThingsThatTakeTurnsHaveToBeTouchedInTurn) {
    const auto& toys = SwitchOnAll("Toys");
    const auto bumpsInto = [&](const char* box) {
        // Six seconds away let the box that leapt last recover, so a bump that does nothing is due
        // to the turn and not to the rest. Hits from that time are dropped. A bump out of turn
        // changes nothing: after the second one on the left, the right box still works.
        StandAt({0, 0, -9}, 6);
        hits.clear();
        StandAt(toys.FindChild(box)->Position() - glm::vec3(0, 0, 1.4f), 2);
        return HasHit("JackLeaps");
    };
    EXPECT_TRUE(bumpsInto("Left Box"));
    EXPECT_FALSE(bumpsInto("Left Box")) << "it is the other one's turn";
    EXPECT_TRUE(bumpsInto("Right Box"));
    EXPECT_FALSE(bumpsInto("Right Box"));
    EXPECT_TRUE(bumpsInto("Left Box"));
}

TEST_F(SteeredTest, WhatTheHeroSetsOffIsAsStrongAsTheLevelSays) {
    auto& box = *SwitchOnAll("Toys").FindChild("Right Box");
    auto& level = const_cast<LevelInfo&>(Runtime::LevelSettingsProvider().Current().LevelDataToLoad());
    int damage = 0;
    // A second listener is needed because the set of the fixture keeps no values. It stores the
    // damage of the latest leap.
    Runtime::EventService().Battle.EnemyHit.Subscribe([&](auto& hit) {
        if (hit.sourceId == "JackLeaps") damage = hit.value;
    });
    const auto damageAt = [&](float strength) {
        level.meta.helpStrength = strength;
        // Ends the rest of the box, so the second measurement doesn't have to wait for it.
        box.Find<TouchedByHero>()->EndRest();
        StandAt(box.Position() - glm::vec3(0, 0, 1.4f), 2);
        StandAt({0, 0, -9}, 1);
        // Returns the damage and sets it back to 0, so a round without a hit yields 0 and not the
        // value of the round before.
        return std::exchange(damage, 0);
    };
    const int usual = damageAt(1);
    EXPECT_GT(usual, 0);
    // Damage is a whole number, so tripling it afterwards isn't exact. If fractions are cut off,
    // 10.9 becomes 10 and three times that is 30, but 32.7 becomes 32; a difference of up to 3 is
    // therefore allowed.
    EXPECT_NEAR(damageAt(3), 3 * usual, 3);
}

TEST_F(SteeredTest, TheSunBurnsWhoeverIsBetweenItAndTheHero) {
    auto& coal = *SwitchOnAll("Sunny").FindDeep("Coal");
    StandAt(coal.FindChild("Left")->Position(), 1);
    EXPECT_FALSE(HasHit("SunBeam")) << "the enemy is on the other side";
    // The coal is moved to (5, 0, 5), so that the enemy at (3, 0, 3) is exactly on the line from
    // the sun in the middle to the hero.
    coal.FindChild("Right")->SetPosition({5, 0, 5});
    StandAt({5, 0, 5}, 1);
    EXPECT_TRUE(HasHit("SunBeam"));
}

TEST_F(SteeredTest, WhoStandsOnTheMagicCircleRunsAwayFromTheHeroForAWhile) {
    auto& circle = SwitchOn<ScattersEnemies>();
    const auto hat = circle.PlaceToTouch();
    ASSERT_TRUE(hat);
    // Brings the enemy onto the circle. From here on he has to walk freely, as StandAt would hold
    // him and he couldn't run away.
    Foe().Owner().SetPosition({-1, 0, -2});
    LetEnemyWalk(*hat, 0.6);
    const auto* body = Foe().Owner().FindChild("Body");
    EXPECT_FALSE(body->IsActive()) << "he is a hen";
    LetEnemyWalk(*hat, 2);
    EXPECT_GT(glm::distance(Foe().Owner().Position(), *hat), 6);
    LetEnemyWalk(*hat, 4);
    EXPECT_TRUE(body->IsActive());
}

TEST_F(SteeredTest, TheThreadTiesUpWhoeverIsBetweenItsTwoEnds) {
    SwitchOn<SpinsThreadToHero>();
    StandAt({4, 0, -4}, 1);
    EXPECT_FALSE(HasHit("WoolTies"));
    // The thread goes from the hero through the wool in the middle and beyond it. With him at (-4,
    // -4) its loose end points to (4, 4) and so crosses the enemy at (3, 3).
    StandAt({-4, 0, -4}, 0.2);
    EXPECT_TRUE(HasHit("WoolTies")) << "the loose end points at the enemy";
    StandAt({4, 0, 4}, 1);
    EXPECT_FALSE(HasHit("WoolTies")) << "he has just been caught";
    // Eight seconds later he can be caught again. This time the hero's own end of the thread
    // crosses him, on its way to (4, 4).
    StandAt({4, 0, -4}, 8);
    StandAt({4, 0, 4}, 0.2);
    EXPECT_TRUE(HasHit("WoolTies"));
}

TEST_F(SteeredTest, TheEnemiesTossThePotatoUntilItFallsBack) {
    auto& potato = SwitchOn<TossedByEnemies>();
    const glm::vec3 home = potato.Owner().Position(), away{-4, 0, -9};
    auto isAtHome = [&] { return glm::distance(potato.Owner().Position(), home) < 0.01f; };
    StandAt(home, 0.1);
    // StandAt holds the enemy at x = 3, so a potato at that x and above the ground is in his
    // hands.
    StandAt(away, 0.8);
    EXPECT_GT(potato.Owner().Position().y, 1) << "the enemy holds it over his head";
    EXPECT_NEAR(potato.Owner().Position().x, 3, 0.1);
    StandAt(away, 7);
    EXPECT_TRUE(HasHit("PotatoBursts"));
    EXPECT_TRUE(isAtHome());
    StandAt(home - glm::vec3(0, 0, 3.5f), 0.1);  // his body covers its ring
    // The throw began 0.1 s earlier, so 5 s have passed, which is late enough for the last catch
    // but before the burst. The enemy dies at that moment.
    StandAt(away, 4.9);
    EXPECT_FALSE(isAtHome()) << "he has caught it for the last time";
    Foe().Die();
    // Two frames are too short for the flight home, so the potato has to be seen on its way and
    // not jump back. A second later it has arrived.
    test.Frames(2);
    EXPECT_FALSE(isAtHome()) << "it flies back";
    test.Seconds(1);
    EXPECT_TRUE(isAtHome()) << "nobody is left to catch it";
}

TEST_F(SteeredTest, TheSeesawThrowsOffWhoeverIsAtTheOtherEnd) {
    auto& seesaw = *SwitchOnAll("Playground").FindAllInChildren<FallsOver>().front();
    StandAt({0, 0, -8}, 1);
    const auto end = seesaw.PlaceToTouch();
    ASSERT_TRUE(end);
    EXPECT_LT(end->x, -2) << "the enemy is on the right";
    // In the middle the hero's weight tips neither end, even after 2 s.
    StandAt({0, 0, 3}, 2);
    EXPECT_FALSE(HasHit("SeesawThrows")) << "the hero is in its middle";
    StandAt(*end, 0.5);
    EXPECT_TRUE(HasHit("SeesawThrows"));
}

TEST_F(SteeredTest, TheTrunkRollsOverEverybodyAlongItsWholeWidth) {
    auto& trunk = *SwitchOnAll("Sawmill").FindDeep("Trunk");
    StandAt({0, 0, -9}, 12);
    // The trunk may have rolled by itself in these 12 s, so those hits are forgotten before it is
    // put in the middle.
    HasHit("TrunkRolls");
    trunk.SetPosition({0, 0, 0});
    // The hero touches it at x = -3.5 while the enemy is at x = 3, so a hit means that the whole
    // width counts. Its x must stay 0, as it rolls along z alone.
    StandAt({-3.5f, 0, -0.8f}, 0.1);
    StandAt({0, 0, -9}, 1);
    EXPECT_TRUE(HasHit("TrunkRolls")) << "the enemy is at its other end";
    EXPECT_NEAR(trunk.Position().x, 0, 0.01);
}

TEST_F(SteeredTest, TheShearsSnapShutWhenTheHeroTreadsOnTheirJoint) {
    auto& shears = SwitchOnAll("Shears");
    auto& blade = *shears.FindDeep("Left");
    // The angle of the blade's rotation comes in radians and is compared in degrees, without its
    // sign, as the blade may turn either way.
    const auto isOpen = [&] { return std::abs(glm::degrees(glm::angle(blade.Local().rotation))) > 20; };
    StandAt({-4, 0, -9}, 1);
    EXPECT_TRUE(isOpen());
    StandAt(blade.Position(), 0.3);
    EXPECT_TRUE(HasHit("ShearsSnap"));
    EXPECT_FALSE(isOpen());
}

TEST_F(SteeredTest, TheBaublesSwingOutInTurnFirstOnTheFarSide) {
    auto& cradle = *SwitchOnAll("Baubles").FindAllInChildren<SwingsInTurn>().front();
    StandAt({0, 0, -8}, 1);
    EXPECT_FALSE(HasHit("BaubleKnocks"));
    ASSERT_TRUE(cradle.PlaceToTouch());
    EXPECT_LT(cradle.PlaceToTouch()->x, 0) << "the enemy is on the right";
    StandAt({-3, 0, 2}, 0.5);
    EXPECT_TRUE(HasHit("BaubleKnocks"));
    // The cradle needs a pause before it can be touched again, and late hits of the first swing
    // are dropped.
    StandAt({0, 0, -8}, 4.5);
    HasHit("BaubleKnocks");
    // Touched from the right, the left side swings first, away from the enemy. The right one
    // follows between 0.5 s and 1.3 s and hits him.
    StandAt({3, 0, 2}, 0.5);
    EXPECT_FALSE(HasHit("BaubleKnocks")) << "first on the left";
    StandAt({3, 0, 2}, 0.8);
    EXPECT_TRUE(HasHit("BaubleKnocks")) << "then on the right, too";
}

TEST_F(SteeredTest, TheYetiFlapsItsArmsWhenTheHeroTicklesIt) {
    auto& angel = SwitchOnAll("Angel");
    auto& arm = *angel.FindDeep("Right Arm");
    const auto angle = [&] { return std::abs(glm::degrees(glm::angle(arm.Local().rotation))); };
    StandAt({0, 0, -8}, 1);
    EXPECT_LT(angle(), 1);
    StandAt(angel.FindDeep("Belly")->Children().front()->Position(), 0.4);
    EXPECT_GT(angle(), 30);
    EXPECT_TRUE(HasHit("SnowAngelFlaps"));
    StandAt({0, 0, -8}, 2);
    EXPECT_LT(angle(), 1);
}

TEST_F(SteeredTest, TheSleepingBagOpensUnderTheEnemyAndClosesAgain) {
    auto& bag = SwitchOnAll("Zip");
    // Counts the strips that are still shown; all 8 mean a closed bag and 0 an open one.
    const auto closed = [&] {
        return std::ranges::count_if(bag.FindDeep("Closed")->Children(), [](auto* strip) { return strip->IsActive(); });
    };
    StandAt({-4, 0, -9}, 1);
    EXPECT_EQ(closed(), 8);
    StandAt({3, 0, -1.1f}, 0.7);
    EXPECT_TRUE(HasHit("ZipOpens"));
    EXPECT_EQ(closed(), 0);
    StandAt({-4, 0, -9}, 2.5);
    EXPECT_EQ(closed(), 8);
}

TEST_F(SteeredTest, WhoeverTouchesTheGooseRunsAlongUntilTheHeroBumpsIntoHer) {
    auto& goose = *SwitchOnAll("Fairy Tale").FindDeep("Goose");
    const auto apart = [&] { return glm::distance(Flat(goose.Position()), Flat(Foe().Owner().Position())); };
    const glm::vec3 away{0, 0, -10};
    // The enemy is held in place, so the goose can't lead him, and without the hero she hits
    // nobody either. Only LetEnemyWalk lets him run after her.
    StandAt(away, 9);
    EXPECT_FALSE(HasHit("GooseShakes"));
    LetEnemyWalk(away, 4);
    EXPECT_LT(apart(), 3) << "he runs behind her";
    LetEnemyWalk(Flat(goose.Position()), 0.1);
    EXPECT_TRUE(HasHit("GooseShakes"));
}

TEST_F(SteeredTest, TheSledgeCarriesTheHeroOverHisEnemiesAndBack) {
    auto& sledge = SwitchOn<CarriesHero>().Owner();
    StandAt({-3, 0, -5}, 2);
    EXPECT_FALSE(HasHit("SledgeRide"));
    const float health = Hero().hp.Value();
    StandAt(*sledge.Find<CarriesHero>()->PlaceToTouch(), 0.5);
    EXPECT_GT(Hero().Owner().Position().z, -4);
    // He is on his way now, as his z has just shown. The blow would cost up to 1000 points, so an
    // unchanged health proves that the ride protects him.
    Hero().TakeDamage("Test", nullptr, {1000, false, false}, AttackType::Default);
    // Starts from the hero's present place, and StandAt sets it only once, so the sledge can carry
    // him on. The enemy at (3, 0, 3) is on its way along x = 3.
    StandAt(Hero().Owner().Position(), 1.5);
    EXPECT_EQ(Hero().hp.Value(), health) << "nothing hurts him on his way";
    EXPECT_TRUE(HasHit("SledgeRide"));
    EXPECT_NEAR(Hero().Owner().Position().z, 5.4f, 0.4f);
    StandAt(Hero().Owner().Position(), 6);
    EXPECT_NEAR(sledge.Position().z, 5.4f, 0.1f) << "he has to get off first";
    // The sledge takes him back only after he has got off, hence the short step to x = -3 before
    // he touches it again.
    StandAt({-3, 0, 5}, 0.1);
    StandAt(sledge.Position(), 2);
    EXPECT_NEAR(Hero().Owner().Position().z, -5, 0.4f);
}

TEST_F(SteeredTest, TheHorseGallopsRoundHisEnemiesAndThenLeapsThroughThem) {
    auto& horse = *SwitchOnAll("Race").Find<CarriesHero>();
    StandAt({-3, 0, -5}, 1);
    StandAt(horse.PlaceToTouch().value(), 2);
    EXPECT_FALSE(HasHit("HorseRide")) << "the enemy stands in the middle";
    // The first 2 s were the ride round the enemy, who is out of its way in the middle. The leap
    // straight through the middle follows and has to hit him.
    StandAt(Hero().Owner().Position(), 2);
    EXPECT_TRUE(HasHit("HorseRide"));
    EXPECT_NEAR(horse.Owner().Position().z, 7.7f, 0.1f) << "on the far side";
}

TEST_F(SteeredTest, TheLampFlaresUpWhenTheHeroBringsItOil) {
    auto& lamp = SwitchOn<SuppliedByHero>();
    auto& can = *lamp.Owner().FindDeep("Can");
    StandAt({0, 0, -1.8f}, 2);
    StandAt(lamp.PlaceToTouch().value(), 0.1);
    StandAt({-2, 0, -8}, 0.1);
    EXPECT_LT(glm::distance(Flat(can.Position()), {-2, 0, -8}), 0.3f) << "he carries it";
    EXPECT_GT(can.Position().y, 6) << "over his health bar";
    // He approaches step by step. The can is used up at 3.2 units from the lamp, so he needn't go
    // right up to it.
    StandAt({0, 0, -4}, 0.1);
    StandAt({0, 0, -3.2f}, 0.2);
    EXPECT_FALSE(can.IsActive());
    StandAt({0, 0, -3.2f}, 6);
    EXPECT_LT(can.Position().y, 1) << "he has to fetch more";
    StandAt(lamp.PlaceToTouch().value(), 0.1);
    StandAt({0, 0, -1.8f}, 0.2);
    // The next can is placed according to where the hero is. He waits at z = 6, so it has to
    // appear at a positive z, unlike one near the entrance.
    StandAt({3, 0, 6}, 6);
    EXPECT_TRUE(can.IsActive());
    EXPECT_GT(can.Position().z, 0) << "the next one isn't far from him";
    StandAt(lamp.PlaceToTouch().value(), 0.1);
    Foe().Die();
    test.Seconds(0.5);
    EXPECT_FALSE(can.IsActive()) << "he needn't carry it on when the section is clean";
}

TEST_F(SteeredTest, OnlyAChargeOfItsKindShakesTheSnowOffTheFir) {
    auto& fir = SwitchOn<SetOffByEnemies>();
    StandAt({-1, 0, 3}, 1);
    EXPECT_FALSE(fir.PlaceToTouch()) << "nobody here could do it";
    // The enemy is a Marksman, whose attacks can't shake the fir, so it offered no place. With the
    // name of a ram he can, and the hero is called to its left: a charge from x = 3 at him then
    // runs into the fir.
    Foe().BaseName = "WinterRam";
    StandAt({-1, 0, 3}, 1);
    EXPECT_LT(fir.PlaceToTouch().value().x, -2) << "behind it";
    // StandAt pulls the enemy back to (3, 0, 3) in each frame, so he can't charge across the
    // section. Instead the fir is put half a unit before him, where his charge touches it at once.
    fir.Owner().SetPosition({3, 0, 2.5f});
    StandAt({-1, 0, 3}, 1);
    EXPECT_FALSE(HasHit("SnowOffFir")) << "he only stands there";
    const_cast<SectionData&>(*CurrentMap().GetCurrentSectionData()).waveAvailable = {2};
    // The enemy executes the ability himself, since the fir tells a charge from mere standing,
    // which had no effect in the second before.
    LoadAsset<Ability>("RamCharge")->Execute({}, Runtime::AbilityEnvironment(), *Foe().Owner().Find<IAbilityEnemy>());
    StandAt({-1, 0, 3}, 1);
    EXPECT_TRUE(HasHit("SnowOffFir")) << "also when the next wave is about to come";
}
