/*
 * Fires shots and volleys and follows the bullets in flight: their direction, speed, bounces,
 * hits, trails and end. Bullets() lists those that are flying, so a test lets a frame or more pass
 * before it looks there, and an empty list means that all have ended. The waiting times follow
 * from the speeds, delays and life times in the YAML, at 60 frames a second, and leave some room
 * on both sides. Whoever changes one of these numbers has to work out the times again.
 */
#include <fmt/format.h>

#include "abilities/AbilityBattle.h"
#include "abilities/AbilityEvents.h"
#include "core/events/EventService.h"
#include "core/pools/SOContext.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

class BulletTest : public AbilityBattle {};

TEST_F(BulletTest, FliesStraightHitsAndEnds) {
    auto& enemy = Enemy({0, 0, 5});
    auto shot = Describe("{id: shot, bullet: {emissions: [{}], speed: 10, doImpact: true, impactForce: 2}}");
    Execute(*shot, hero);
    test.Frames(2);
    ASSERT_THAT(Bullets(), SizeIs(1));
    // Speed along z is multiplied by 1.41, so 10 becomes 14.1. The enemy at 5 is reached after
    // about 0.35 seconds, within the wait below.
    EXPECT_FLOAT_EQ(Bullets()[0].velocity.z, 14.1f) << "depth is covered faster";
    test.Seconds(0.5);
    EXPECT_THAT(enemy.hits, ElementsAre(10));
    // The push points along the flight, and its length is the force 2 times the damage 10.
    EXPECT_THAT(Self(enemy).impacts, ElementsAre(glm::vec3(0, 0, 20)));
    EXPECT_THAT(Bullets(), IsEmpty());
}

TEST_F(BulletTest, AShotMeetsTheTriggerAroundABody) {
    // The shot flies along the z axis and passes the centre at 1.5, too far off for the body. The
    // sphere of 1.8 added later reaches across its path.
    auto& enemy = Enemy({1.5f, 0, 5});
    auto shot = Describe("{id: shot, bullet: {emissions: [{}], speed: 10}}");
    Execute(*shot, hero);
    test.Seconds(1);
    EXPECT_THAT(enemy.hits, IsEmpty());
    auto& reach = enemy.Owner().Add<SphereCollider>();
    reach.SetRadius(1.8f);
    reach.SetTrigger(true);
    Execute(*shot, hero);
    test.Seconds(1);
    EXPECT_THAT(enemy.hits, SizeIs(1));
}

TEST_F(BulletTest, VolleysAreFiredOnTimeAndReportedOnce) {
    int volleys = 0;
    auto listening = Runtime::EventService().Battle.BulletRoundEmission.Subscribe([&](auto&) { ++volleys; });
    // The first two leave at once and the third after 0.2 seconds. These are two volleys, and the
    // second round, fired as one, is the third.
    auto shot = Describe(R"({bullet: {emissions: [{}, {rotation: [0, 90, 0]}, {delay: 0.2}], speed: 1,
                                      repeatEmission: true, repeatEmissionCount: 2, repeatEmissionDelay: 0.5}})");
    auto cancel = Execute(*shot, hero);
    test.Frames(1);
    EXPECT_THAT(Bullets(), SizeIs(2));
    // Sideways the speed isn't raised as it is along z: 1 * 1/60 after one frame.
    EXPECT_NEAR(Bullets()[1].position.x, 1 / 60.f, 1e-4);
    test.Seconds(0.3);
    EXPECT_THAT(Bullets(), SizeIs(3));
    test.Seconds(0.3);
    // The second round begins at 0.5 and it is now about 0.62. If the 0.2 delay counted again,
    // there would be 5.
    EXPECT_THAT(Bullets(), SizeIs(6)) << "all of them again, together";
    EXPECT_EQ(volleys, 3);
    cancel();
    test.Frames(3);
    EXPECT_THAT(Bullets(), IsEmpty());
}

TEST_F(BulletTest, WhichWayAShotLeaves) {
    // Turned by -90 degrees, the context points along -x while the hero looks along z, so each row
    // shows which of the two a shot has followed.
    auto handed = AbilityContext().WithRotationOverride(FromAngles({0, -90, 0}));
    const std::pair<const char*, glm::vec3> ways[] = {
        {"emissions: [{}]", {-1, 0, 0}},
        {"emissions: [{delay: 0.1}]", {0, 0, 1}},  // a delayed shot starts in the owner's own direction
        {"emissions: [{delay: 0.1, rotationSource: AttackSpawn}]", {-1, 0, 0}},
        {"emissions: [{rotationSource: Absolute}], direction: [1, 0, 0]", {1, 0, 0}},
        {"emissions: [{rotationSource: LookOnDirection}], direction: [1, 0, 0]", {0, 0, 1}}};
    for (auto& [how, way] : ways) {
        // Doubled braces stand for single ones in fmt, so the first row becomes {bullet:
        // {emissions: [{}], lifeTime: 0.3}}.
        Execute(*Describe(fmt::format("{{bullet: {{{}, lifeTime: 0.3}}}}", how)), hero, handed);
        // At 0.2 seconds a shot delayed by 0.1 is out, and one fired at once is still alive. The
        // wait after the check outlasts both, so at(0) is the next row's shot.
        test.Seconds(0.2);
        EXPECT_LT(glm::distance(Normalized(Bullets().at(0).velocity), way), 1e-3) << how;
        test.Seconds(0.4);
    }
}

TEST_F(BulletTest, BouncesOffWallsAsOftenAsItMay) {
    // The walls are 1 thick, so their inner faces are at 2.5 and -2.5. Until its third contact the
    // shot covers 12.5 in depth and at most 7.2 sideways, which keeps it within their half width
    // of 10.
    Wall({0, 1, 3}, {20, 2, 1});
    Wall({0, 1, -3}, {20, 2, 1});
    auto shot = Describe(R"({bullet: {emissions: [{rotation: [0, 30, 0]}], speed: 10, lifeTime: 9,
                                      bounceFromObstacles: true, bounceFromObstaclesCount: 2}})");
    Execute(*shot, hero);
    std::vector<bool> forward;
    // A frame has to pass before the first look, as an empty list ends the loop.
    do {
        test.Frames(1);
        for (auto& bullet : Bullets()) {
            EXPECT_GT(bullet.velocity.x, 0);
            EXPECT_LT(std::abs(bullet.position.z), 2.6f);
            // Only changes of direction are noted. Three entries mean two bounces, and the third
            // contact ends the shot long before its life time of 9 does.
            if (forward.empty() || forward.back() != bullet.velocity.z > 0) forward.push_back(bullet.velocity.z > 0);
        }
    } while (!Bullets().empty());
    EXPECT_THAT(forward, ElementsAre(true, false, true));
}

TEST_F(BulletTest, GoesOnToOthersNearbyAndWeakens) {
    auto &first = Enemy({0, 0, 4}), &second = Enemy({4, 0, 4}), &far = Enemy({-9, 0, 4}), &hidden = Enemy({0, 0, 9});
    Wall({0, 1, 7}, {3, 2, 0.5f});
    // The order is meant to mislead: the next in the list is hidden behind the wall, the one after
    // it is 9 away, and the right one comes last.
    self.others = {&first, &hidden, &far, &second};
    auto shot = Describe(R"({id: shot, bullet: {emissions: [{}], rebornToDifferentTarget: true, rebornCount: 2,
                                                damageCoefficientAfterReborn: 0.5}})");
    Execute(*shot, hero);
    test.Seconds(2);
    EXPECT_THAT(first.hits, ElementsAre(10));
    // Half of the 10 is left after the first jump. A second jump is still allowed, yet the shot
    // doesn't return to the first enemy.
    EXPECT_THAT(second.hits, ElementsAre(5));
    EXPECT_THAT(far.hits, IsEmpty());
    EXPECT_THAT(hidden.hits, IsEmpty());
}

TEST_F(BulletTest, PiercesARowAndHitsEachOnce) {
    // A shot stays inside a body for several frames, so it has to remember whom it has hit.
    std::vector<Dummy*> row{&Enemy({0, 0, 3}), &Enemy({0, 0, 5}), &Enemy({0, 0, 7})};
    Execute(*Describe("{bullet: {emissions: [{}], disableDestroyAfterCollision: true}}"), hero);
    test.Seconds(2);
    for (auto* enemy : row) EXPECT_THAT(enemy->hits, SizeIs(1));
}

TEST_F(BulletTest, ALobPassesOverAllAndBurstsWhereItsMarkWas) {
    // near stands under the path, where a flat shot would hit it. beside is 1 away from the
    // target, so the burst has to reach it.
    auto &near = Enemy({0, 0, 3}), &beside = Enemy({1, 0, 8}), &target = Enemy({0, 0, 8});
    self.others = {&target};
    Execute(*LoadAsset<AbilityNextGen>("Lob"), hero);
    test.Seconds(0.5);
    EXPECT_GT(Bullets().at(0).position.y, 1.5f);
    test.Seconds(2);
    EXPECT_THAT(near.hits, IsEmpty());
    EXPECT_THAT(target.hits, ElementsAre(10));
    EXPECT_THAT(beside.hits, ElementsAre(10));
}

TEST_F(BulletTest, FollowsItsTargetAsFastAsItMayTurn) {
    auto& target = Enemy({6, 0, 6});
    self.others = {&target};
    auto shot = Describe(R"({bullet: {emissions: [{rotationSource: TargetDirection}], destination: ToTargetContinuously,
                                      direction: [1, 0, 0], speed: 6, lifeTime: 5,
                                      useMoveMaxAngle: true, moveMaxAngle: 3}})");
    Execute(*shot, hero);
    test.Frames(1);
    // The jump asks for a much larger turn than one frame allows, so the limit decides: 3 radians
    // a second are 0.05 in a frame.
    target.Owner().SetPosition({-6, 0, 6});
    test.Frames(1);  // shots follow the position that the target had in the last frame
    glm::vec3 before = Bullets().at(0).velocity;
    test.Frames(1);
    glm::vec3 now = Bullets().at(0).velocity;
    EXPECT_NEAR(std::acos(glm::dot(Normalized(before), Normalized(now))), 3 / 60.f, 1e-3);
    test.Seconds(3);
    EXPECT_THAT(target.hits, SizeIs(1));
}

TEST_F(BulletTest, ShotsOfADeadOwnerEndOnlyIfTheyAreSetTo) {
    // Each action is paired with the shots left after 0.33 seconds. The second one is due at 0.2,
    // after the death: Nothing still fires it, StopEmission doesn't, and Destroy removes the first
    // as well.
    for (auto [action, left] : {std::pair("Nothing", 2), {"StopEmission", 1}, {"Destroy", 0}}) {
        auto& owner = Enemy({0, 0, 20});
        auto shot = Describe(fmt::format(
            "{{bullet: {{emissions: [{{}}, {{delay: 0.2}}], speed: 1, lifeTime: 1, ownerDieAction: {}}}}}", action));
        Execute(*shot, owner);
        test.Frames(2);
        owner.isDie = true;
        test.Seconds(0.3);
        EXPECT_THAT(Bullets(), SizeIs(left)) << action;
        test.Seconds(1);
        EXPECT_THAT(Bullets(), IsEmpty());
    }
}

TEST_F(BulletTest, AVolleyThatDiesWithItsOwnerStillTakesItsTime) {
    auto shot = Describe("{bullet: {emissions: [{}, {delay: 0.2}], speed: 1, lifeTime: 1, ownerDieAction: Destroy}}");
    auto& owner = Enemy({0, 0, 20});
    // Added by hand instead of through Execute, because the test needs the emitter and its isOver.
    auto emitter = Runtime::OnBattle().BulletWorld->Add(
        {{}, &Runtime::AbilityEnvironment(), &Self(owner), shot, std::make_shared<bool>(false)});
    test.Frames(2);
    owner.isDie = true;
    test.Frames(1);
    EXPECT_THAT(Bullets(), SizeIs(1)) << "his death is only now seen";
    // A death once seen is final: the remaining shot isn't fired, although the owner is alive
    // again when it is due.
    owner.isDie = false;
    test.Seconds(0.8);
    EXPECT_THAT(Bullets(), IsEmpty()) << "although he lives again";
    // About 0.85 seconds have passed. The emitter is over after 1, the life time of the shot it
    // lost, and not when that shot vanished.
    EXPECT_FALSE(emitter->isOver);
    test.Seconds(0.2);
    EXPECT_TRUE(emitter->isOver);

    Execute(*shot, owner);
    // Both shots are out by now, since the second leaves at 0.2. From then on even Destroy has no
    // effect.
    test.Seconds(0.3);
    owner.isDie = true;
    test.Seconds(0.3);
    EXPECT_THAT(Bullets(), SizeIs(2)) << "after the last shot his death changes nothing";
}

TEST_F(BulletTest, ShotsGoOnFromWhereTheirOwnerWasLastSeen) {
    auto& owner = Enemy({0, 0, 20});
    Execute(*Describe("{bullet: {emissions: [{}, {delay: 0.3}], speed: 4, lifeTime: 9}}"), owner);
    test.Frames(2);
    owner.Owner().SetPosition({0, 0, 4});
    owner.Owner().SetRotation(FromAngles({0, 180, 0}));
    Wall({0, 1, 24}, {20, 2, 1});
    // This frame lets the emitter note the new place and direction. Without it the second shot
    // would leave from 20, where the owner was seen before.
    test.Frames(1);
    owner.Owner().Destroy();
    test.Seconds(0.3);
    ASSERT_THAT(Bullets(), SizeIs(2));
    // The first shot flies on from 20 and doesn't move along with its owner.
    EXPECT_GT(Bullets()[0].position.z, 21);
    EXPECT_NEAR(Bullets()[1].startPosition.z, 4, 0.6);
    EXPECT_LT(Bullets()[1].velocity.z, 0);
    test.Seconds(1);
    EXPECT_THAT(Bullets(), IsEmpty()) << "one met the wall, one the hero";
}

TEST_F(BulletTest, ADelayThatIsNotUsedCountsOnlyInLaterRounds) {
    Execute(*Describe(R"({bullet: {emissions: [{useDelay: false, delay: 2}], speed: 1,
                                   repeatEmission: true, repeatEmissionCount: 2, repeatEmissionDelay: 0.5}})"),
            hero);
    // The second round comes 0.5 seconds after the first, so between 0.4 and 0.6. The delay of 2
    // holds back neither of the two.
    test.Seconds(0.4);
    EXPECT_THAT(Bullets(), SizeIs(1));
    test.Seconds(0.2);
    EXPECT_THAT(Bullets(), SizeIs(2));
}

TEST_F(BulletTest, ImprovementsAddATrailToEachShot) {
    auto shot = Describe("{id: shot, bullet: {emissions: [{}, {rotation: [0, 30, 0]}], speed: 1, lifeTime: 0.5}}");
    // Ember is applied twice, but each shot gets one trail: two shots, two flames.
    for (auto* power : {"Ember", "Pierce", "Ember"}) LoadAsset<Ability>(power)->Modify(*shot);
    std::vector<std::string> heard;
    auto listening = Runtime::EventService().Battle.BulletRoundEmission.Subscribe(
        [&](auto& volley) { heard.push_back(volley.abilityName); });
    auto& flames = Runtime::Context().GetPool(LoadAsset<Template>("TrailFire"));
    // What the pool owns less what lies ready in it is what the shots are using.
    auto inFlight = [&] { return flames.Length() - flames.Available(); };
    Execute(*shot, hero);
    test.Frames(2);
    EXPECT_THAT(heard, ElementsAre("shot")) << "one signal for the whole volley";
    EXPECT_EQ(inFlight(), 2);
    // The shots end after 0.5 seconds. The rest of the wait gives the trails time to get back to
    // the pool.
    test.Seconds(1.5);
    EXPECT_EQ(inFlight(), 0);
}

TEST_F(BulletTest, AShotFliesOnWithoutItsTrailsAfterAHit) {
    Enemy({0, 0, 5});
    auto shot = Describe("{bullet: {emissions: [{}], speed: 5, lifeTime: 3, disableDestroyAfterCollision: true}}");
    LoadAsset<Ability>("Ember")->Modify(*shot);
    auto& flames = Runtime::Context().GetPool(LoadAsset<Template>("TrailFire"));
    Execute(*shot, hero);
    // Less than the life time of 3, so the shot is still there, and long enough for it to have met
    // the enemy.
    test.Seconds(2.5);
    ASSERT_THAT(Bullets(), SizeIs(1));
    EXPECT_GT(Bullets()[0].reboundTimes, 0);
    // All flames are back in the pool although the shot that carried them still flies.
    EXPECT_EQ(flames.Length(), flames.Available());
}
