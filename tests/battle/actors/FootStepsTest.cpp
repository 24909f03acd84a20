/*
 * Moves objects through simulated time and checks where footsteps fall and how a rotator keeps to
 * the clock.
 */
#include "battle/actors/enemies/FootSteps.h"

#include "core/tools/TransformRotator.h"
#include "engine/world/Template.h"
#include "engine/world/Types.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

TEST(FootSteps, FallLeftAndRightAlongTheWay) {
    TestEngine test;
    auto& walker = Object::Make("walker");
    std::vector<float> sides;
    walker.Add<FootStepsGenerator>().OnStep.Subscribe([&](glm::vec3 at, float) { sides.push_back(at.x); });
    for (int i = 0; i <= 35; ++i) {
        walker.SetPosition({0, 0, float(i) / 10});
        test.Frames();
    }
    test.Frames(30);
    // A way of 3.5 units gives three steps on alternating sides; the 30 frames of standing add
    // none.
    EXPECT_THAT(sides, ElementsAre(0.2f, -0.2f, 0.2f));
}

TEST(TransformRotator, TurnsByTheClockAndBursts) {
    Folder folder;
    folder.Write("Wheel.Template.yaml", "BurstTransformRotator: {rotationSpeed: 90, xAngle: 0}");
    TestEngine test{EngineOptions{.content = {folder.path}}};
    Engine::Types().Add<BurstTransformRotator>();
    auto& wheel = LoadAsset<Template>("Wheel")->Copy();
    auto heading = [&] { return ToAngles(wheel.Rotation()).y; };
    test.Seconds(4.5);
    // 90 * 4.5 = 405 degrees, which is 45 after a full turn.
    EXPECT_NEAR(heading(), 45, 0.1f);
    wheel.Find<BurstTransformRotator>()->Burst(1000, 0.5f);
    test.Frames(2);
    // Two plain frames would have led to 48.
    EXPECT_GT(std::abs(heading() - 48), 10);
    test.Seconds(1.5 - 2 / 60.);
    // 90 * 6 = 540, so 180: the burst leaves no offset behind.
    EXPECT_NEAR(heading(), 180, 0.1f);
}
