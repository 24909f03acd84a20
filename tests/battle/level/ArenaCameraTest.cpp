/*
 * Checks that the camera follows the hero along z and stops near both ends of its bounding volume.
 */
#include "battle/level/map/ArenaCamera.h"

#include "engine/draw/arena/ArenaView.h"
#include "engine/physics/Collider.h"
#include "support/TestEngine.h"

TEST(ArenaCameraTest, FollowsTheHeroWithinTheLimitsOfTheSection) {
    TestEngine test;
    auto& section = Object::Make("section").Add<BoxCollider>();
    section.SetSize({12, 1, 100});
    auto &hero = Object::Make("hero"), &object = Object::Make("camera");
    object.Add<ArenaView>();
    auto& camera = object.Add<ArenaCamera>();
    camera.m_BoundingVolume = &section;
    camera.follow = &hero;
    auto placeFor = [&](float z) {
        hero.SetPosition({3, 0, z});
        test.Seconds(3);
        EXPECT_EQ(object.Position().x, 0);
        return object.Position().z;
    };
    const float start = placeFor(-50), middle = placeFor(0), end = placeFor(50);
    EXPECT_LT(start, middle);
    EXPECT_LT(middle, end);
    // In the middle the camera moves one for one with the hero, so 10 units give 10. At 49 it has
    // already stopped where it stands for 50.
    EXPECT_NEAR(placeFor(10), middle + 10, 0.1);
    EXPECT_NEAR(placeFor(49), end, 0.1);
    EXPECT_NEAR(placeFor(-49), start, 0.1);
}
