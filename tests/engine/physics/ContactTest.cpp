/*
 * Checks what colliders report when they touch and how characters and rigid bodies move against
 * them. Feelers write every report into one shared list, which Heard returns and empties, so each
 * check sees only what came since the last one. A character moves at once within Move, but reports
 * are made when a frame runs. The fixture puts a hero at the origin, and the tests add boxes,
 * spheres and bodies around it.
 */
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {

std::vector<std::string> heard;

/// Records which objects touch its own object.
struct Feeler : Component {
    void Note(const char* what, Object& other) { heard.push_back(Owner().name + " " + what + " " + other.name); }
    void OnTriggerEnter(Object& other) override { Note("enter", other); }
    void OnTriggerStay(Object& other) override { Note("stay", other); }
    void OnTriggerExit(Object& other) override { Note("exit", other); }
    void OnCollisionEnter(Object& other) override { Note("hit", other); }
    void OnCollisionStay(Object& other) override { Note("press", other); }
};

std::vector<std::string> Heard() {
    // Leaves an empty list behind, ready for the next check.
    return std::exchange(heard, {});
}

struct ContactTest : testing::Test {
    TestEngine test;
    Physics& physics = Engine::Physics();
    CharacterController& hero = MakeHero();

    // The list outlives each test, so what an earlier one left in it is dropped here. The hero
    // already exists by then, since members are made before this body runs.
    ContactTest() { heard.clear(); }
    template <class T>
    T& Make(const char* name, glm::vec3 position) {
        auto& object = Object::Make(name);
        object.SetPosition(position);
        return object.Add<T>();
    }
    CharacterController& MakeHero() {
        auto& controller = Make<CharacterController>("hero", {0, 0, 0});
        // Lifts the collider so that the hero's position is at its feet.
        controller.SetCentre({0, 1, 0});
        return controller;
    }
    BoxCollider& MakeBox(const char* name, glm::vec3 position, glm::vec3 size, bool trigger = false) {
        auto& box = Make<BoxCollider>(name, position);
        box.SetSize(size);
        box.SetTrigger(trigger);
        return box;
    }
    // Its top lies at height 0.
    void Floor() { MakeBox("floor", {0, -0.5, 0}, {100, 1, 100}); }
};

void ExpectNear(glm::vec3 a, glm::vec3 b) {
    EXPECT_LT(glm::distance(a, b), 0.02) << a.x << " " << a.y << " " << a.z;
}

}  // namespace

TEST_F(ContactTest, ACharacterWalksThroughATrigger) {
    // Fills z = 2.5 to 3.5. The hero's steps end at 0.9, 1.8, 2.7, 3.6 and 4.5; with its radius of
    // 0.5 it touches the gate after the third and fourth, and has left it after the fifth.
    auto& gate = MakeBox("gate", {0, 1, 3}, {4, 2, 1}, true);
    gate.Owner().Add<Feeler>();
    hero.Owner().Add<Feeler>();
    for (int i = 0; i < 5; ++i) {
        hero.Move({0, 0, 0.9});
        test.Frames();
    }
    EXPECT_THAT(Heard(), ElementsAre("hero enter gate", "gate enter hero", "hero stay gate", "gate stay hero",
                                     "hero exit gate", "gate exit hero"));
}

TEST_F(ContactTest, AMovedTriggerReportsABodyThatStandsStill) {
    auto& drop = Make<SphereCollider>("drop", {0, 1, 9});
    drop.SetTrigger(true);
    drop.Owner().Add<Feeler>();
    test.Frames();
    // Only the trigger moves, the hero doesn't, and still the touch must be found.
    drop.Owner().SetPosition({0, 1, 0.5});
    test.Frames(2);
    EXPECT_THAT(Heard(), ElementsAre("drop enter hero", "drop stay hero"));
    drop.Owner().SetPosition({0, 1, 9});
    test.Frames(2);
    EXPECT_THAT(Heard(), ElementsAre("drop exit hero"));
}

TEST_F(ContactTest, ADestroyedOrDisabledColliderReportsNoExit) {
    auto& mine = MakeBox("mine", {0, 0, 0}, {1, 1, 1}, true);
    auto& trap = MakeBox("trap", {0, 0, 0}, {1, 1, 1}, true);
    auto& door = MakeBox("door", {0, 0, 0}, {1, 1, 1}, true);
    for (auto* collider : {&mine, &trap, &door}) collider->Owner().Add<Feeler>();
    test.Frames();
    EXPECT_THAT(Heard(), ElementsAre("mine enter hero", "trap enter hero", "door enter hero"));
    mine.Owner().Destroy();
    trap.SetEnabled(false);
    // The door becomes solid while the hero stands in it: its trigger contact ends without an
    // exit, and a new collision begins.
    door.SetTrigger(false);
    test.Frames();
    EXPECT_THAT(Heard(), ElementsAre("door hit hero"));

    struct Coin : Feeler {
        void OnTriggerEnter(Object& other) override {
            // Noted before Destroy, since the note needs the name of the owner.
            Feeler::OnTriggerEnter(other);
            Owner().Destroy();
        }
    };
    auto& coin = MakeBox("coin", {0, 0, 0}, {1, 1, 1}, true);
    coin.Owner().Add<Coin>();
    // A second listener on the same object. It must stay silent, because the coin is destroyed
    // while the first one is being told.
    coin.Owner().Add<Feeler>();
    test.Frames(2);
    EXPECT_THAT(Heard(), ElementsAre("door press hero", "coin enter hero", "door press hero"));
}

TEST_F(ContactTest, WallsDontTouchEachOtherAndIgnoredOnesNobody) {
    auto& wall = MakeBox("wall", {0, 1, 1}, {4, 2, 1});
    wall.Owner().Add<Feeler>();
    wall.Owner().layer = 3;
    // The plate overlaps both the wall and the hero but reports only the hero.
    MakeBox("plate", {0, 0, 1}, {4, 1, 4}, true).Owner().Add<Feeler>();
    // Names the layer of the wall and that of the hero, so the hero can walk through.
    physics.IgnoreLayers(3, 0);
    test.Frames();
    EXPECT_THAT(Heard(), ElementsAre("plate enter hero"));
    hero.Move({0, 0, 5});
    ExpectNear(hero.Owner().Position(), {0, 0, 5});

    physics.RestoreLayers();
    hero.Move({0, 0, -5});
    // The wall's far side is at z = 1.5, and the hero's radius of 0.5 keeps it at 2.
    ExpectNear(hero.Owner().Position(), {0, 0, 2});
    physics.IgnorePair(wall, hero);
    hero.Move({0, 0, -5});
    ExpectNear(hero.Owner().Position(), {0, 0, -3});
    // The pair is named in the other order here, which must make no difference.
    physics.IgnorePair(hero, wall, false);
    hero.Move({0, 0, 5});
    ExpectNear(hero.Owner().Position(), {0, 0, 0});
}

TEST_F(ContactTest, ACharacterSlidesAlongWallsAndClimbsNothing) {
    Floor();
    hero.Owner().Add<Feeler>();
    MakeBox("wall", {0, 1, 1}, {20, 2, 1});
    auto& slime = Make<SphereCollider>("slime", {3, 0.3, 0});
    slime.SetRadius(0.3f);
    slime.Owner().Add<RigidBody>().kinematic = true;
    // Adds up to 2.4 units each way. The wall holds back z while x slides on, until the slime
    // stops it near 2.2; the hero must not ride up on it.
    for (int i = 0; i < 120; ++i) hero.Move({0.02, 0, 0.02});
    EXPECT_TRUE(hero.IsGrounded());
    EXPECT_NEAR(hero.Owner().Position().y, 0, 0.02);
    EXPECT_NEAR(hero.Owner().Position().x, 2.2, 0.1) << "stopped by the slime";
    EXPECT_NEAR(hero.Owner().Position().z, 0, 0.02);
    test.Frames();
    // The many touches during the moves give one report for each object.
    EXPECT_THAT(Heard(), testing::UnorderedElementsAre("hero hit floor", "hero hit wall", "hero hit slime"));

    hero.Move({0, 3, 0});
    EXPECT_FALSE(hero.IsGrounded());
    // Up to 9.6 units down, far more than the 3 it was lifted, so the loop ends by landing.
    for (int i = 0; i < 60 && !hero.IsGrounded(); ++i) hero.Move({0, -0.16, 0});
    glm::vec3 landed = hero.Owner().Position();
    EXPECT_LT(glm::distance(landed, {2.2, 0, 0}), 0.1);
    hero.SetEnabled(false);
    hero.Move({-1, 0, 0});
    EXPECT_EQ(hero.Owner().Position(), landed);
}

TEST_F(ContactTest, ABodyFallsIsKnockedBackAndComesToRest) {
    Floor();
    auto& enemy = Make<CapsuleCollider>("enemy", {3, 2, 0});
    enemy.SetCentre({0, 1, 0});
    auto& body = enemy.Owner().Add<RigidBody>();
    MakeBox("wall", {8, 1, 0}, {1, 2, 9});
    body.kinematic = true;
    test.Seconds(0.5);
    // A kinematic body hangs in the air, as gravity doesn't move it.
    EXPECT_EQ(enemy.Owner().Position(), glm::vec3(3, 2, 0));
    body.kinematic = false;
    test.Seconds(1);
    ExpectNear(enemy.Owner().Position(), {3, 0, 0});
    EXPECT_EQ(body.velocity, glm::vec3(0));

    body.mass = 9;
    // An impulse of 27 on a mass of 9 gives a speed of 3, and friction ends the slide after about
    // 0.75 units.
    body.AddImpulse({27, 0, 0});
    test.Seconds(1);
    EXPECT_NEAR(enemy.Owner().Position().x, 3.75, 0.05);
    // A speed of 100 is about 1.7 units in a step, more than the wall's thickness of 1. The body
    // must still stop at its face: 7.5 less the radius of 0.5.
    body.AddImpulse({900, 0, 0});
    test.Seconds(1);
    ExpectNear(enemy.Owner().Position(), {7, 0, 0});
    // Queries must find the collider where the body has come to rest.
    EXPECT_FALSE(physics.OverlapSphere({7, 1, 0}, 0.1f, ~0u).empty());

    // The ray goes down beside the wall and hits the floor. Removing it must set the resting body
    // moving again.
    Engine::Physics().Ray({0, 1, 9}, {0, -1, 0}, 9, ~0u)->object->Destroy();
    test.Seconds(1);
    EXPECT_LT(enemy.Owner().Position().y, -2) << "it doesn't rest on a floor that is gone";
}

TEST(PhysicsStep, ComesSixtyTimesASecondWhateverTheFrames) {
    struct Counter : Component {
        int steps = 0;
        void OnPhysicsStep() override { ++steps; }
    };
    TestEngine test;
    auto& counter = Object::Make("counter").Add<Counter>();
    test.Frames(600);
    EXPECT_EQ(counter.steps, 600);
    for (int i = 0; i < 144; ++i) test.engine.Frame(1 / 144.f);
    // 144 short frames make one second and so 60 more steps. One step of leeway allows for
    // rounding in the sum of the frame times.
    EXPECT_NEAR(counter.steps, 660, 1);
    // A frame without time adds no step; the thirtieth of a second after it adds two.
    test.engine.Frame(0);
    test.engine.Frame(1 / 30.f);
    EXPECT_NEAR(counter.steps, 662, 1);
}
