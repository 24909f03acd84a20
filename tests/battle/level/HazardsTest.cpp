/*
 * Puts the hero on spikes, a saw, a trap, a mine and a laser, and checks when each hurts him, how
 * often and how it announces itself. The fixture gathers the value of every hit on him in one
 * list. StandAt() moves him, lets time run, and hands over and empties that list, so each call
 * sees only the hits since the last one. Many checks depend on the time used up by the calls
 * before them, so their order and durations can't be changed freely. Two more effects are tested
 * with the hazards: the darkness at his death and the flash of the screen.
 */
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "battle/level/LevelGame.h"
#include "battle/level/hazards/Lazer.h"
#include "battle/level/hazards/Mine.h"
#include "battle/level/hazards/PostProcessingEffect.h"
#include "battle/level/hazards/Saw.h"
#include "battle/level/hazards/SpikeDynamic.h"
#include "battle/level/hazards/Trap.h"
#include "battle/level/look/DeathDarkness.h"
#include "battle/level/map/CurrentMap.h"
#include "engine/draw/arena/IconView.h"
#include "engine/sound/Sounds.h"
#include "engine/ui/graphics/Image.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

/// A map with one hazard of each kind. They go on because an enemy is left, who does nothing.
class HazardsTest : public LevelGame {
protected:
    // The plan has 14 rows of 11 characters for a floor of 11 by 19.74, so each character covers 1
    // by 1.41 units.
    HazardsTest()
        : LevelGame(R"(
- {template: Battle}
- name: "[Root]"
  MapInfo: {worldObjects: Winter}
  children:
    - name: "[Section 0] - hazards"
      template: Section
      SectionTemplate: {size: [11, 19.74]}
      SectionPlan:
        rows: [..........., ...3......., ..........., "###########", ..........., ..........., ^^...!...T., ...........,
               ..........., .*...--S--., ..........., ..........., ..........., ...........]
      children: [{at: [0, 0, 9], MapItemEnemy: {data: Biter}}]
    - name: "[Section 1] - end"
      template: Section
      at: [0, 0, 21.15]
      children: [{template: Crate, MapItemBox: {size: [10, 1, 1]}}, {at: [0, 0, 5], MapItemEnemy: {data: Biter}}]
)") {
        // The damages are set before the map is loaded. They differ so that a hit's value tells
        // what caused it, though 22 is seen for the saw, the mine and the laser alike.
        Runtime::GameSettings().data.levels[0].defaultMeta = {
            .trapDamage = 11, .sawDamage = 22, .staticSpikeDamage = 33, .dynamicSpikeDamage = 44};
        PlayMap();
        Hero().hp.SyncValue(10000);
        // The enemies are switched off so that they add no hits, and their health keeps the hero
        // from clearing the section during a test.
        for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) {
            enemy->hp.SyncValue(1e6f);
            enemy->Enable(false);
        }
        Runtime::EventService().Battle.PlayerHit.Subscribe([this](auto& hit) { hits.push_back(hit.value); });
    }
    static Player& Hero() { return *CurrentMap().Player(); }
    template <class Hazard>
    static Hazard& The() {
        return *Engine::Scenes().FindFirst<Hazard>();
    }
    // He is placed once and then left alone. Hits from before the call that nobody has fetched are
    // returned as well.
    std::vector<int> StandAt(glm::vec3 place, double seconds) {
        Hero().Owner().SetPosition(place);
        test.Seconds(seconds);
        return std::exchange(hits, {});
    }
    // The spikes are the first two characters of the plan's seventh row. Their border is at x -5.5
    // + 1 = -4.5, and the middle of the row at z 9.87 - 6.5 * 1.41, about 0.7. Standing on both
    // must still give one hit at a time.
    static constexpr glm::vec3 safe{0, 0, -8}, betweenSpikes{-4.5f, 0, 0.7f};
    std::vector<int> hits;
};

}  // namespace

TEST_F(HazardsTest, SpikesHurtOnceASecondInAllAndRisingOnesOnlyWhileTheyAreOut) {
    auto& rising = The<SpikeDynamic>();
    EXPECT_THAT(StandAt(rising.Owner().Position(), 2), ElementsAre());
    EXPECT_THAT(StandAt(rising.Owner().Position(), 4.4), ElementsAre(44, 44, 44));
    // The first hit comes at once and the next after a second, so 1.5 seconds give two. Both
    // spikes together don't double them.
    EXPECT_THAT(StandAt(betweenSpikes, 1.5), ElementsAre(33, 33));
    Hero().cantDamageByObstacles = true;
    EXPECT_THAT(StandAt(betweenSpikes, 1.5), ElementsAre());
}

TEST_F(HazardsTest, SpikesFlickerBeforeTheyRise) {
    auto& spikes = The<SpikeDynamic>();
    auto& plate = *spikes.Owner().Find<IconView>();
    // Tells whether the plate flashed within the given number of frames. It ends early when the
    // spikes come out, so only the time before the rise is looked at.
    auto flickers = [&](int frames) {
        bool seen = false;
        for (; frames > 0 && !spikes.CanDamage(); --frames) {
            seen = seen || plate.flash > 0.2f;
            test.Frames();
        }
        return seen;
    };
    while (!spikes.CanDamage()) test.Frames();
    while (spikes.CanDamage()) test.Frames();
    // Counting starts on the frame in which the spikes have gone in. The first 80 frames are
    // quiet, and the flicker and the rise fall into the next 60.
    EXPECT_FALSE(flickers(80));
    EXPECT_TRUE(flickers(60));
    EXPECT_TRUE(spikes.CanDamage());
}

TEST_F(HazardsTest, ASawRunsItsRailAndStopsBehindTheHero) {
    auto& saw = The<Saw>();
    // Compares the place the saw foretells with where it is 1.2 seconds later. Several rounds in a
    // row try different parts of its way.
    for (int i = 0; i < 4; ++i) {
        glm::vec3 foreseen = saw.PositionIn(1.2f);
        test.Seconds(1.2);
        EXPECT_NEAR(saw.Owner().Position().x, foreseen.x, 0.15);
    }
    EXPECT_THAT(StandAt(saw.targetPosition, 3.5), ElementsAre(22));
    // Calls what the wall does once the hero has passed, without a walk there. It has to stop all
    // hazards of the section he leaves, so the laser is checked too.
    CurrentMap().GetCurrentSectionData()->sectionWall->DoAfterWalkThroughWalls();
    glm::vec3 stopped = saw.Owner().Position();
    StandAt({0, 0, 13}, 0.5);
    EXPECT_EQ(saw.Owner().Position(), stopped);
    EXPECT_FALSE(The<Lazer>().IsActive());
}

TEST_F(HazardsTest, ATrapHoldsOnceAndIsArmedWhenHeHasLeftIt) {
    auto& speed = Hero().Movement()->speed;
    float usual = speed.Value();
    glm::vec3 trap = The<Trap>().Owner().Position();
    EXPECT_THAT(StandAt(trap, 0.5), ElementsAre(11));
    // The speed is at less than half while the trap holds him. It comes back although he still
    // stands there, and without a second hit.
    EXPECT_LT(speed.Value(), usual / 2);
    EXPECT_THAT(StandAt(trap, 1.5), ElementsAre());
    EXPECT_FLOAT_EQ(speed.Value(), usual);
    // The trap is armed again only after he has been away from it, here for 0.7 seconds.
    StandAt(safe, 0.7);
    EXPECT_THAT(StandAt(trap, 0.1), ElementsAre(11));
}

TEST_F(HazardsTest, AMineGoesOffAfterItsDelayAndOnlyOnce) {
    glm::vec3 mine = The<Mine>().Owner().Position();
    EXPECT_THAT(StandAt(mine, 0.5), ElementsAre());
    // The delay runs on from the call before, so the mine goes off between 0.5 and 1.1 seconds
    // after he stepped on it.
    EXPECT_THAT(StandAt(mine, 0.6), ElementsAre(22));
    EXPECT_FALSE(The<Mine>().IsActive());
    EXPECT_THAT(StandAt(mine, 2), ElementsAre());
}

TEST_F(HazardsTest, ALaserAimsBeforeItBurns) {
    auto& laser = The<Lazer>();
    auto lines = [&] { return std::ranges::count(laser.Owner().Children(), "attack line", &Object::name); };
    // A dot product of -0.5 means 120 degrees between two beams, which fits the three lines
    // expected below.
    EXPECT_NEAR(glm::dot(laser.Direction(0), laser.Direction(1)), -0.5, 0.001);
    EXPECT_EQ(lines(), 0);
    test.Seconds(2.5);
    EXPECT_EQ(lines(), 3);
    EXPECT_TRUE(Engine::Sounds().IsPlaying("LaserCharge", &laser.Owner()));
    EXPECT_THAT(StandAt(laser.Owner().Position() + laser.Direction(0, 0.6f) * 1.5f, 0.2), ElementsAre());
    // Placing him where he already is just lets time pass. He was on the line for 0.2 seconds
    // unhurt, and the beam burns him in the next 0.6.
    EXPECT_THAT(StandAt(Hero().Owner().Position(), 0.6), ElementsAre(22));
    EXPECT_EQ(lines(), 0);
}

TEST_F(HazardsTest, TheOneThatKilledTheHeroStaysLight) {
    // With 1 health left, the next hit by the hazard kills him. The result is the last of two
    // lights. If there aren't exactly two, a point far away is returned, which makes the distance
    // check fail. He is resurrected so that the next place can be tried.
    auto lightWhenKilledAt = [&](glm::vec3 place) {
        Hero().Owner().SetPosition(place);
        Hero().hp.SetValue(1);
        while (!Hero().isDie) test.Frames();
        auto lights = The<DeathDarkness>().Lights();
        Hero().Resurrect();
        test.Seconds(1);
        return lights.size() == 2 ? Flat(lights.back()) : glm::vec3(100);
    };
    glm::vec3 mine = The<Mine>().Owner().Position(), trap = The<Trap>().Owner().Position();
    EXPECT_LT(glm::distance(lightWhenKilledAt(trap), Flat(trap)), 0.01f);
    // He dies one unit beside the mine, so the light must be on the mine and not on him.
    EXPECT_LT(glm::distance(lightWhenKilledAt(mine + glm::vec3(1, 0, 0)), Flat(mine)), 0.01f);
    EXPECT_LT(glm::distance(lightWhenKilledAt(betweenSpikes), betweenSpikes), 1);
}

TEST_F(HazardsTest, SpikesThatOnlyHurtTheDeadHeroAreNotMarked) {
    // This call fetches the first spike hit, so that the list is empty before the enemy strikes.
    StandAt(betweenSpikes, 0.5);
    auto* enemy = CurrentMap().GetAllLevelEnemies(BattleSide::Enemy()).at(0)->Owner().Find<Attacker>();
    // The enemy's blow kills him, and the spikes hit him afterwards. The mark depends on what
    // killed him, not on the last hit.
    Hero().TakeDamage("Claw", enemy, {200000, false, false}, AttackType::Default);
    test.Seconds(1.5);
    EXPECT_EQ(hits.size(), 2u) << "the enemy's and that of the spikes";
    EXPECT_FALSE(The<DeathDarkness>().MarksHazard());
}

TEST_F(HazardsTest, GoOnInACleanSection) {
    // The event is published by hand, because the enemy in the section is still alive.
    Runtime::EventService().Battle.SectionClean.Publish(*CurrentMap().GetCurrentSectionData());
    test.Seconds(1);
    EXPECT_THAT(StandAt(betweenSpikes, 0.5), ElementsAre(33));
    EXPECT_TRUE(The<Lazer>().IsActive());
}

TEST_F(HazardsTest, MisconfiguredOnesLogAnErrorAndDoNothing) {
    // The first copy keeps the template's own target, which gives its rail no length. The second
    // has a rail but no speed, and the laser has no beams.
    auto& stuck = *LoadAsset<Template>("Saw")->Copy().Find<Saw>();
    auto& lame = *LoadAsset<Template>("Saw")->Copy().Find<Saw>();
    auto& blind = *LoadAsset<Template>("Lazer")->Copy().Find<Lazer>();
    lame.targetPosition.x = 3;
    lame.speedMul = 0;
    blind.count = 0;
    // The values must be set before this call. The errors come in the order of activation, and the
    // 0.2 seconds after it show that they aren't repeated.
    for (auto* hazard : std::initializer_list<InteractiveObstacle*>{&stuck, &lame, &blind}) hazard->Activate();
    test.Seconds(0.2);
    EXPECT_THAT(test.TakeErrors(), ElementsAre(HasSubstr("no length"), HasSubstr("speedMul"), HasSubstr("count")));
}

TEST_F(HazardsTest, TheScreenFlashesAtAHit) {
    // A reference to the live colour, so the checks below read its current value.
    auto& flash = The<PostProcessingEffect>().Owner().Find<Image>()->colour;
    StandAt(safe, 1);
    EXPECT_THAT(StandAt(betweenSpikes, 0.1), ElementsAre(33));
    EXPECT_GT(flash.a, 0.05f);
    StandAt(safe, 0.3);
    EXPECT_EQ(flash.a, 0);
}
