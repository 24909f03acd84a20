/*
 * Checks path finding on baked ground and the agents that walk on it. The fixture builds a section
 * out of box colliders and bakes its surface, and the tests then ask the Navigation for points and
 * paths or give agents a destination. An agent gets its path some time after SetDestination, so
 * the tests run frames before they look at its position, path or velocity. Boxes that are added
 * later count only after another Bake.
 */
#include "engine/navigation/Navigation.h"

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavSurface.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {

/// A section of 10 x 20 units. A wall across its middle has a gap at the right.
struct NavigationTest : testing::Test {
    TestEngine test;
    Navigation& navigation = Engine::Navigation();
    Object& section = Object::Make("section");
    NavSurface& surface = MakeSurface();

    BoxCollider& MakeBox(Object& parent, glm::vec3 position, glm::vec3 size) {
        auto& object = Object::Make("box", &parent);
        object.SetLocalPosition(position);
        auto& box = object.Add<BoxCollider>();
        box.SetSize(size);
        return box;
    }
    NavSurface& MakeSurface() {
        // The top of this box lies at height 0, which is the ground of all tests.
        MakeBox(section, {0, -0.5, 0}, {10, 1, 20});
        // Reaches from x = -5 to 3, which leaves the gap between 3 and 5.
        MakeBox(section, {-1, 1, 0}, {8, 2, 1});
        // Neither this trigger nor the box with a rigid body below may cut a hole into the ground.
        // The tests ask for points and walk right through both.
        MakeBox(section, {0, 1, -5}, {9, 2, 9}).SetTrigger(true);
        auto& walker = MakeBox(section, {0, 1, 5}, {9, 2, 1});
        walker.Owner().Add<RigidBody>();
        auto& made = section.Add<NavSurface>();
        made.Bake();
        return made;
    }
    NavAgent& MakeAgent(glm::vec3 position) {
        auto& object = Object::Make("agent");
        object.SetPosition(position);
        return object.Add<NavAgent>();
    }
    /// Runs the game until the agent stops. Returns the distance that it has walked.
    float Walk(NavAgent& agent, double longest = 20) {
        float walked = 0;
        for (int i = 0; i < longest * 60; ++i) {
            glm::vec3 before = agent.Owner().Position();
            test.Frames();
            walked += glm::distance(before, agent.Owner().Position());
            // A new destination has no path and no speed yet, so without the check for a pending
            // path the walk could end before it begins. It also ends when the time is up, so
            // callers must check where the agent stands.
            if (!agent.IsPathPending() && !agent.HasPath() && agent.Velocity() == glm::vec3(0)) break;
        }
        return walked;
    }
};

void ExpectNear(glm::vec3 a, glm::vec3 b, float tolerance = 0.11f) {
    EXPECT_LT(glm::distance(a, b), tolerance) << a.x << " " << a.y << " " << a.z;
}

}  // namespace

TEST_F(NavigationTest, NearestGroundKeepsOffWallsAndOnlyReachesSoFar) {
    ExpectNear(navigation.NearestPoint({1, 3, -5}, 4), {1, 0, -5}, 0.001f);
    // The wall ends at z = 0.5 and the ground keeps another half unit away from it, hence 1.
    ExpectNear(navigation.NearestPoint({0, 0, 0.5}, 4), {0, 0, 1});
    // The ground ends at x = 4.5, which is 4.5 away: a reach of 4.6 finds it, 4.3 doesn't and
    // gives an infinite point.
    ExpectNear(navigation.NearestPoint({9, 0, 5}, 4.6f), {4.5, 0, 5});
    EXPECT_TRUE(std::isinf(navigation.NearestPoint({9, 0, 5}, 4.3f).x));
    EXPECT_TRUE(std::isinf(glm::length(navigation.NearestPoint({9, 0, 5}, 1))));
    EXPECT_EQ(Navigation::Area("Walkable"), 0);
    // The last argument is a mask of areas. 2 has only bit 1 set and so leaves out area 0, the
    // walkable one.
    EXPECT_TRUE(std::isinf(navigation.NearestPoint({1, 0, -5}, 4, 2u).x)) << "another area";
    EXPECT_EQ(FailureOf([] { Navigation::Area("Lava"); }), "there is no navigation area \"Lava\"");
    ExpectNear(*navigation.ClosestEdge({3, 0, 7}), {4.5, 0, 7});
    EXPECT_FALSE(navigation.ClosestEdge({30, 0, 7}));
}

TEST_F(NavigationTest, PathsGoRoundCornersOrAsNearAsTheyCan) {
    auto path = navigation.FindPath({0, 0, -3}, {0, 0, 3});
    EXPECT_EQ(path.status, NavPath::Status::Complete);
    ExpectNear(path.corners.front(), {0, 0, -3});
    ExpectNear(path.corners.back(), {0, 0, 3});
    float length = 0;
    for (std::size_t i = 1; i < path.corners.size(); ++i) length += glm::distance(path.corners[i - 1], path.corners[i]);
    // By the bare corners of the wall at x = 3 the way would be 3.9 + 1 + 3.9 = 8.8. Keeping clear
    // of them makes it longer.
    EXPECT_NEAR(length, 9.6, 0.4);

    // Covers x = 2 to 5 and so closes the gap. The path then ends on the near side of the wall,
    // while a goal far off the ground gives no path at all.
    MakeBox(section, {3.5, 1, 0}, {3, 2, 1});
    surface.Bake();
    path = navigation.FindPath({0, 0, -3}, {0, 0, 3});
    EXPECT_EQ(path.status, NavPath::Status::Partial);
    EXPECT_LT(path.corners.back().z, -0.9f);
    EXPECT_EQ(navigation.FindPath({0, 0, -3}, {0, 0, 30}).status, NavPath::Status::Invalid);
}

TEST_F(NavigationTest, AnAgentWalksRoundAWallAndFacesItsWay) {
    auto& agent = MakeAgent({0, 0, -3});
    agent.SetDestination({0, 0, 3});
    EXPECT_TRUE(agent.IsPathPending());
    test.Seconds(0.5);
    EXPECT_TRUE(agent.HasPath());
    EXPECT_GT(agent.RemainingDistance(), 6);
    EXPECT_GT(glm::dot(agent.Owner().Forward(), Normalized(agent.Velocity())), 0.95f);
    float walked = Walk(agent);
    ExpectNear(agent.Owner().Position(), {0, 0, 3});
    // Less than the whole path, because the agent has been walking for half a second before the
    // count starts.
    EXPECT_NEAR(walked, 9, 1.5);
    EXPECT_EQ(agent.RemainingDistance(), 0);

    agent.stoppingDistance = 2;
    agent.SetDestination({0, 0, 8});
    Walk(agent);
    // Stops 2 units short of z = 8.
    ExpectNear(agent.Owner().Position(), {0, 0, 6}, 0.5f);

    agent.stoppingDistance = 0;
    agent.SetDestination({4.5, 0, 6});
    Walk(agent);
    ExpectNear(agent.Owner().Position(), {4.5, 0, 6});
}

TEST_F(NavigationTest, AShortWayIsWalkedAtAnyFrameRate) {
    for (int rate : {30, 60, 144, 240}) {
        auto& agent = MakeAgent({0, 0, 2});
        agent.SetDestination({0, 0, 2.8f});
        // Two seconds at each rate, with longer or shorter steps. A way of only 0.8 units shows
        // whether the agent overshoots or gets stuck near its goal.
        for (int i = 0; i < 2 * rate; ++i) test.engine.Frame(1 / float(rate));
        EXPECT_NEAR(agent.Owner().Position().z, 2.8f, 0.11f) << rate << " frames a second";
        // Gone before the next agent starts on the same spot.
        agent.Owner().Destroy();
    }
}

TEST_F(NavigationTest, AStoppedAgentGoesOnWhenItIsLetGo) {
    auto& agent = MakeAgent({0, 0, 2});
    agent.SetDestination({0, 0, 8});
    test.Seconds(0.5);
    agent.SetStopped(true);
    test.Seconds(0.5);
    glm::vec3 waits = agent.Owner().Position();
    EXPECT_EQ(agent.Velocity(), glm::vec3(0));
    test.Seconds(0.5);
    EXPECT_EQ(agent.Owner().Position(), waits);
    // Stopping keeps the path, so the agent can go on without a new destination.
    EXPECT_TRUE(agent.HasPath());
    agent.SetStopped(false);
    Walk(agent);
    ExpectNear(agent.Owner().Position(), {0, 0, 8});
    // It is there already, so there is nothing to search for.
    agent.SetDestination(agent.Owner().Position());
    EXPECT_FALSE(agent.IsPathPending());
}

TEST_F(NavigationTest, AnAgentGoesAlongWhenItsObjectIsMoved) {
    auto& agent = MakeAgent({0, 0, 2});
    test.Frames();
    // Five units above the ground: an agent without a destination must not pull its object back
    // down.
    agent.Owner().SetPosition({1, 5, 4});
    test.Frames(2);
    EXPECT_EQ(agent.Owner().Position(), glm::vec3(1, 5, 4)) << "jumping";
    agent.Warp({1, 0, 6});
    ExpectNear(agent.Owner().Position(), {1, 0, 6}, 0.001f);
    agent.SetDestination({1, 0, 8});
    test.Frames(10);
    // Moves the object behind the agent's back while it walks. The agent must go on from the new
    // place instead of returning to the old one.
    agent.Owner().SetPosition(agent.Owner().Position() - glm::vec3(2, 0, 0));
    test.Frames();
    EXPECT_LT(agent.Owner().Position().x, -0.8f) << "knocked back on its way";
    Walk(agent);
    ExpectNear(agent.Owner().Position(), {1, 0, 8});
}

TEST_F(NavigationTest, AnAgentWithoutGroundWaitsForIt) {
    surface.SetEnabled(false);
    auto& agent = MakeAgent({0, 0, 2});
    // Given while there is no ground. The agent remembers it and sets off once the surface is
    // back.
    agent.SetDestination({0, 0, 5});
    test.Seconds(0.2);
    EXPECT_FALSE(agent.IsOnMesh());
    EXPECT_EQ(agent.Velocity(), glm::vec3(0));
    EXPECT_TRUE(std::isinf(navigation.NearestPoint({0, 0, 5}, 4).x));
    surface.SetEnabled(true);
    Walk(agent);
    EXPECT_TRUE(agent.IsOnMesh());
    ExpectNear(agent.Owner().Position(), {0, 0, 5});
    // Nothing lies within reach, so this destination is infinite, and the agent must stay where it
    // is.
    agent.SetDestination(navigation.NearestPoint({0, 0, 50}, 4));
    Walk(agent, 1);
    ExpectNear(agent.Owner().Position(), {0, 0, 5});

    section.SetActive(false);
    test.Frames(2);
    EXPECT_FALSE(agent.IsOnMesh());
    agent.SetEnabled(false);
    EXPECT_FALSE(agent.IsOnMesh());
    section.Destroy();
    test.Frames(2);
}

TEST_F(NavigationTest, ACrowdChasesATargetThatNeverStandsStill) {
    std::vector<NavAgent*> crowd;
    for (int i = 0; i < 12; ++i) crowd.push_back(&MakeAgent({i % 8 - 4, 0, -9 + i / 8}));
    for (int frame = 0; frame < 900; ++frame) {
        // A new destination in every frame must not keep restarting the search, or nobody would
        // get anywhere. The target drifts from x = -4 to about 3.2 in 15 seconds.
        for (auto* agent : crowd) agent->SetDestination({-4 + frame * 0.008f, 0, 8});
        test.Frames();
    }
    for (auto* agent : crowd) EXPECT_GT(agent->Owner().Position().z, 3);
}

TEST_F(NavigationTest, ThoseWhoStandCloseDontKeepEachOtherFromArriving) {
    auto &left = MakeAgent({-3, 0, 3}), &right = MakeAgent({3, 0, 3}), &behind = MakeAgent({0, 0, 9});
    // The three goals lie 0.8 and about 0.7 units apart, so the agents crowd each other there.
    // Each must still end its path.
    left.SetDestination({-0.4f, 0, 6});
    right.SetDestination({0.4f, 0, 6});
    behind.SetDestination({0, 0, 6.6f});
    test.Seconds(8);
    for (auto* agent : {&left, &right, &behind}) EXPECT_FALSE(agent->HasPath());
}
