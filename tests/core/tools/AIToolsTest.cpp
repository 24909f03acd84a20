/*
 * Checks the helpers for enemies and throws: what an eye can see, how an agent without ground
 * behaves and whether a thrown object comes down on its target.
 */
#include "core/tools/AITools.h"

#include "core/tools/PhysicsCommon.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Physics.h"
#include "support/TestEngine.h"

TEST(AITools, SeesWithinACone) {
    TestEngine test;
    auto& eye = Object::Make("eye");
    auto& target = Object::Make("target");
    struct {
        glm::vec3 at;
        float angle;
        bool seen;
    } cases[] = {{{0, 5, 3}, 1, true}, {{3, 0, 3}, 44, false}, {{3, 0, 3}, 46, true}, {{0, 0, -3}, 179, false}};
    for (auto& one : cases) {
        target.SetPosition(one.at);
        EXPECT_EQ(AITools::IsSeeTarget(eye, &target, one.angle), one.seen) << one.angle;
    }
    EXPECT_FALSE(AITools::IsSeeTarget(eye, nullptr, 180));
}

TEST(AITools, AnAgentOffTheGroundHasArrivedAndFindsNoPlace) {
    TestEngine test;
    auto& agent = Object::Make("agent").Add<NavAgent>();
    EXPECT_THROW(NavMeshExt::GetAgentByName("Giant"), Error);
    EXPECT_TRUE(AITools::IsAgentOnDestination(agent));
    // Without a place to go the answer is the zero vector, not an error.
    EXPECT_EQ(AITools::GetReachableRandomPosition(agent, 1, 3, 0), glm::vec3(0));
}

TEST(PhysicsCommon, ThrowsSoThatItLands) {
    TestEngine test;
    auto& thrower = Object::Make("thrower");
    // Targets level with the thrower, below and above it, each with slow and fast throws, must all
    // be hit at the right height.
    for (glm::vec3 target : {glm::vec3(0, 0, 10), glm::vec3(0, -2, 6), glm::vec3(0, 4, 6)})
        for (float speed : {1.f, 20.f, 30.f, 35.f}) {
            auto velocity = PhysicsCommon::FindParabolaVelocity(thrower, target, speed);
            float reach = glm::length(target), time = reach / velocity.z;
            EXPECT_NEAR(velocity.y * time + Physics::gravity.y * time * time / 2, target.y, 0.01f) << speed;
        }
}
