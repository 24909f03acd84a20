#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/world/Template.h"
#include "support/Folder.h"
#include "support/TestEngine.h"

using testing::ElementsAre;

namespace {

constexpr unsigned everything = ~0u;

struct QueryTest : testing::Test {
    TestEngine test;
    Physics& physics = Engine::Physics();

    template <class T>
    T& Make(glm::vec3 position, int layer = 0) {
        auto& object = Object::Make("collider");
        object.layer = layer;
        object.SetPosition(position);
        return object.Add<T>();
    }
};

void ExpectAt(glm::vec3 a, glm::vec3 b) {
    EXPECT_LT(glm::distance(a, b), 0.01) << a.x << " " << a.y << " " << a.z;
}

}  // namespace

TEST_F(QueryTest, ARayMeetsEveryShapeWhereItStandsNow) {
    auto& box = Make<BoxCollider>({0, 0, 5});
    auto hit = physics.Ray({0, 0, 0}, {0, 0, 3}, Physics::unlimited, everything);
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider, &box);
    EXPECT_FLOAT_EQ(hit->distance, 4.5f);
    ExpectAt(hit->point, {0, 0, 4.5});
    ExpectAt(hit->normal, {0, 0, -1});

    auto& parent = Object::Make("parent");
    box.Owner().SetParent(&parent);
    parent.SetPosition({0, 0, 1});
    EXPECT_FLOAT_EQ(physics.Ray({0, 0, 0}, {0, 0, 1}, 9, everything)->distance, 5.5f);
    box.Owner().SetRotation(FromAngles({0, 45, 0}));
    box.SetCentre({0, 0, 0.5f});
    box.SetSize({2, 1, 2});
    ExpectAt(physics.Ray({0.3536f, 0, 0}, {0, 0, 1}, 9, everything)->point, {0.3536, 0, 6.3536 - 1.4142});
    box.Owner().SetActive(false);
    EXPECT_FALSE(physics.Ray({0, 0, 0}, {0, 0, 1}, 9, everything));

    auto& capsule = Make<CapsuleCollider>({0, 1, 5});
    capsule.Owner().SetLocalScale({2, 1, 2});
    ExpectAt(physics.Ray({0, 0.5, 0}, {0, 0, 1}, 9, everything)->point, {0, 0.5, 4.134});
    EXPECT_FALSE(physics.Ray({0.9, 0.1, 0}, {0, 0, 1}, 9, everything)) << "past the cap";
    ExpectAt(physics.Ray({0, 9, 5}, {0, -1, 0}, 9, everything)->point, {0, 2, 5});
    EXPECT_FALSE(physics.Ray({0, 1, 5}, {0, 0, 1}, 9, everything)) << "a ray doesn't see what it starts in";
    EXPECT_FALSE(physics.Ray({0, 1, 0}, {0, 0, 1}, 3.9f, everything));
    EXPECT_FALSE(physics.Ray({0, 1, 0}, {0, 0, 0}, 9, everything));
}

TEST_F(QueryTest, LayersAndTriggersDecideWhatARaySees) {
    auto& door = Make<BoxCollider>({0, 0, 2}, 1);
    auto& enemy = Make<SphereCollider>({0, 0, 4}, 2);
    door.SetTrigger(true);
    auto nearest = [&](unsigned layers, Physics::Triggers triggers = Physics::Triggers::Pass) {
        auto hit = physics.Ray({0, 0, 0}, {0, 0, 1}, 9, layers, triggers);
        return hit ? hit->collider : nullptr;
    };
    EXPECT_EQ(nearest(everything), &enemy);
    EXPECT_EQ(nearest(everything, Physics::Triggers::Hit), &door);
    EXPECT_EQ(nearest(1 << 1), nullptr);
    EXPECT_EQ(nearest(1 << 2), &enemy);
    door.SetTrigger(false);
    EXPECT_EQ(nearest(everything), &door);
    enemy.Owner().layer = 1;
    EXPECT_EQ(nearest(1 << 2), nullptr);
}

TEST_F(QueryTest, APlaceIsClearWhereNoQueryCouldHit) {
    auto& ball = Make<SphereCollider>({0, 0, 5}, 3);
    const Bounds beside{{2, 0, 5}, {1, 1, 1}}, around{{1, 0, 5}, {1, 1, 1}};
    EXPECT_TRUE(physics.IsClear(beside, everything));
    EXPECT_FALSE(physics.IsClear(around, everything));
    EXPECT_TRUE(physics.IsClear(around, ~(1u << 3)));
    ball.Owner().SetPosition({2, 0, 5});
    EXPECT_FALSE(physics.IsClear(beside, everything)) << "where it stands now";
    ball.SetTrigger(true);
    EXPECT_TRUE(physics.IsClear(beside, everything));
    EXPECT_FALSE(physics.IsClear(beside, everything, Physics::Triggers::Hit));
}

TEST_F(QueryTest, SeveralHitsComeInAStableOrder) {
    std::vector<Collider*> made;
    for (float z : {6.f, 2.f, 4.f, 4.f}) made.push_back(&Make<BoxCollider>({0, 0, z}));
    std::vector<Collider*> hits;
    for (auto& hit : physics.RayAll({0, 0, 0}, {0, 0, 1}, 9, everything)) hits.push_back(hit.collider);
    EXPECT_THAT(hits, ElementsAre(made[1], made[2], made[3], made[0]));
    EXPECT_EQ(physics.Ray({0, 0, 3}, {0, 0, 1}, 9, everything)->collider, made[2]);
    EXPECT_THAT(physics.OverlapSphere({0, 0, 4}, 1.6f, everything), ElementsAre(made[0], made[1], made[2], made[3]));
    EXPECT_THAT(physics.OverlapSphere({0, 0, 4}, 1.4f, everything), ElementsAre(made[2], made[3]));
    auto across = FromAngles({0, 90, 0});
    EXPECT_THAT(physics.OverlapBox({0, 0, 4}, {0.1, 0.1, 9}, across, everything), ElementsAre(made[2], made[3]));
}

TEST_F(QueryTest, ACastOfNoLengthIsAnOverlap) {
    auto& box = Make<BoxCollider>({0, 0, 5});
    EXPECT_FALSE(physics.SphereCast({0, 0, 3.4}, 1, {0, 0, 0}, 9, everything));
    auto overlap = physics.SphereCast({0, 0, 3.6}, 1, {0, 0, 0}, 9, everything);
    ASSERT_TRUE(overlap);
    EXPECT_EQ(overlap->distance, 0);
    EXPECT_EQ(overlap->object, &box.Owner());
    ExpectAt(overlap->normal, {0, 0, -1});
    EXPECT_EQ(physics.SphereCast({0, 0, 5}, 1, {0, 0, 1}, 0, everything)->collider, &box);

    EXPECT_NEAR(physics.SphereCast({0.9, 0, 0}, 0.5, {0, 0, 1}, 9, everything)->distance, 4.2, 0.01);
    EXPECT_FALSE(physics.SphereCast({1.1, 0, 0}, 0.5, {0, 0, 1}, 9, everything));
}

TEST_F(QueryTest, AHitNamesTheBodyThatTheColliderBelongsTo) {
    auto& enemy = Object::Make("enemy");
    auto& shield = Object::Make("shield", &enemy).Add<SphereCollider>();
    auto hitObject = [&] { return physics.Ray({0, 0, -5}, {0, 0, 1}, 9, everything)->object; };
    EXPECT_EQ(hitObject(), &shield.Owner());
    enemy.Add<RigidBody>();
    EXPECT_EQ(hitObject(), &enemy);
    EXPECT_EQ(shield.Bounds(), (Bounds{{0, 0, 0}, {0.5, 0.5, 0.5}}));
}

TEST(PhysicsContent, IsWrittenWithTheObject) {
    Folder folder;
    folder.Write("Hero.Template.yaml", R"(
CharacterController: {centre: [0, 1, 0], radius: 0.4, height: 1.8}
children:
  - {name: Aura, SphereCollider: {radius: 3, trigger: true}}
  - {name: Stone, at: [0, 0, 5], scale: [2, 1, 1], BoxCollider: {size: [1, 4, 1]}, RigidBody: {kinematic: true}}
)");
    TestEngine test({.content = {folder.path}});
    auto& hero = LoadAsset<Template>("Hero")->Copy();
    EXPECT_EQ(hero.Find<Collider>()->Bounds(), (Bounds{{0, 1, 0}, {0.4, 0.9, 0.4}}));
    EXPECT_EQ(hero.FindDeep("Stone")->Find<Collider>()->Bounds(), (Bounds{{0, 0, 5}, {1, 2, 0.5}}));
    EXPECT_THAT(Engine::Physics().OverlapSphere({0, 1, 0}, 1, everything), ElementsAre(hero.Find<Collider>()));
    EXPECT_EQ(&hero.FindDeep("Aura")->Find<Collider>()->Body(), &hero);
}
