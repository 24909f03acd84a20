/*
 * Compares the engine's ray casts with those of the Bullet library in the same arena, and times a
 * physics step on its own. Arena only computes positions and sizes; OurArena and BulletArena each
 * build colliders from an Arena of their own. Both draw the same random numbers in the same order,
 * first boxes, then enemies, then shots, so the two ray benchmarks get identical scenes and rays.
 * In each timed iteration Walk() moves the enemies before anything is cast or stepped.
 */
#include <benchmark/benchmark.h>
#include <btBulletCollisionCommon.h>

#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"

namespace {

/// The colliders of a typical battle: three sections of walls and stones, and sixty walking enemies.
struct Arena {
    // `at` is the centre and `size` holds full edge lengths: the floor at y = -0.5 with height 1
    // has its top at y = 0.
    struct Box {
        glm::vec3 at, size;
    };
    std::vector<Box> boxes;
    std::vector<glm::vec3> enemies;
    Random random;

    Arena() {
        random.Seed(1);
        for (float z : {0.f, 20.f, 40.f}) {
            boxes.push_back({{0, -0.5, z}, {11, 1, 20}});
            boxes.push_back({{-6, 1, z}, {1, 2, 20}});
            boxes.push_back({{6, 1, z}, {1, 2, 20}});
            // Somewhere() gives z from 11 to 29, inside the section around 20. Adding z - 20 moves
            // the stone to this section: for z = 40 it lies between 31 and 49.
            for (int i = 0; i < 12; ++i) boxes.push_back({Somewhere() + glm::vec3(0, 0.5, z - 20), {1, 1, 1}});
        }
        for (int i = 0; i < 60; ++i) enemies.push_back(Somewhere());
    }
    // Each call advances `random`, so an additional call changes all positions and shots that are
    // drawn after it.
    glm::vec3 Somewhere() { return {random.Range(-5.f, 5.f), 0, random.Range(11.f, 29.f)}; }
    /// The position of an enemy in this frame: all enemies walk in small circles.
    glm::vec3 Walk(std::size_t enemy, int frame) const {
        // The index shifts the phase, so the enemies do not walk in step. At 0.05 radians per
        // frame a circle takes about 126 frames.
        float angle = float(frame) * 0.05f + float(enemy);
        return enemies[enemy] + glm::vec3(std::sin(angle), 0, std::cos(angle));
    }
    /// The distance that a shot moves in one frame, in any direction.
    struct Shot {
        glm::vec3 from, direction;
        float length;
    };
    std::vector<Shot> Shots(int count, float length) {
        std::vector<Shot> shots;
        for (int i = 0; i < count; ++i) {
            float angle = random.Range(0.f, 6.28f);
            // The direction has length 1, so `length` is the real distance that the ray covers.
            shots.push_back({Somewhere() + glm::vec3(0, 0.5, 0), {std::sin(angle), 0, std::cos(angle)}, length});
        }
        return shots;
    }
};

struct OurArena {
    Engine engine{{}};
    Arena arena;
    std::vector<Object*> enemies;

    OurArena() {
        for (auto& box : arena.boxes) {
            auto& object = Object::Make("wall");
            object.SetPosition(box.at);
            object.Add<BoxCollider>().SetSize(box.size);
        }
        for (auto at : arena.enemies) {
            auto& object = Object::Make("enemy");
            object.SetPosition(at);
            object.Add<CapsuleCollider>().SetCentre({0, 1, 0});
            object.Add<RigidBody>().kinematic = true;
            // The order matches arena.enemies, since Walk() uses one index for both lists.
            enemies.push_back(&object);
        }
    }
    void Walk(int frame) {
        for (std::size_t i = 0; i < enemies.size(); ++i) enemies[i]->SetPosition(arena.Walk(i, frame));
    }
};

struct BulletArena {
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btCollisionWorld world{&dispatcher, &broadphase, &configuration};
    std::vector<std::unique_ptr<btCollisionShape>> shapes;
    std::vector<std::unique_ptr<btCollisionObject>> objects;
    Arena arena;

    BulletArena() {
        for (auto& box : arena.boxes) {
            // Bullet takes half extents: a floor of 11 x 1 x 20 becomes 5.5 x 0.5 x 10.
            shapes.push_back(std::make_unique<btBoxShape>(btVector3(box.size.x, box.size.y, box.size.z) / 2));
            Add(box.at, btCollisionObject::CF_STATIC_OBJECT);
        }
        // Bullet's height leaves out the round ends, so the capsule is 1 + 2 * 0.5 = 2 high and,
        // with its centre raised by 1, stands on the floor. All enemies share it.
        shapes.push_back(std::make_unique<btCapsuleShape>(0.5f, 1.f));
        for (auto at : arena.enemies) Add(at + glm::vec3(0, 1, 0), btCollisionObject::CF_KINEMATIC_OBJECT);
    }
    // Takes the shape that was pushed last, so push the shape before the call. Shape and position
    // must be set before the object enters the world, which computes its bounding box at that
    // moment.
    void Add(glm::vec3 at, int flags) {
        auto& object = *objects.emplace_back(std::make_unique<btCollisionObject>());
        object.setCollisionShape(shapes.back().get());
        object.setCollisionFlags(flags);
        object.getWorldTransform().setOrigin({at.x, at.y, at.z});
        world.addCollisionObject(&object, 2, 1);  // rays hit the objects, but the objects ignore each other
    }
    void Walk(int frame) {
        for (std::size_t i = 0; i < arena.enemies.size(); ++i) {
            // The boxes were added first, 3 * (3 + 12) = 45 of them, so enemy 0 is object 45.
            auto& object = *objects[arena.boxes.size() + i];
            glm::vec3 at = arena.Walk(i, frame);
            object.getWorldTransform().setOrigin({at.x, at.y + 1, at.z});
            // Changing the transform does not tell the broadphase. Without this call, rays would
            // be tested against the enemy's former bounding box.
            world.updateSingleAabb(&object);
        }
    }
    bool Ray(const Arena::Shot& shot) {
        glm::vec3 end = shot.from + shot.direction * shot.length;
        btVector3 from(shot.from.x, shot.from.y, shot.from.z), to(end.x, end.y, end.z);
        btCollisionWorld::ClosestRayResultCallback first(from, to);
        // This admits the objects' group 2. The ray itself keeps Bullet's default group 1, which
        // the objects' mask 1 admits.
        first.m_collisionFilterMask = 2;
        world.rayTest(from, to, first);
        return first.hasHit();
    }
};

}  // namespace

/// In each frame 60 enemies walk, then 500 rays look for obstacles. The rays are as short as the step of a shot, or as
/// long as the arena. Goal: at most 1.2 times the time that the Bullet library needs by itself.
static void FiveHundredRays(benchmark::State& state) {
    OurArena our;
    auto shots = our.arena.Shots(500, float(state.range(0)));
    int frame = 0, hits = 0;
    for (auto _ : state) {
        our.Walk(++frame);
        for (auto& shot : shots) hits += Engine::Physics().Ray(shot.from, shot.direction, shot.length, 1).has_value();
    }
    // The average per frame, since the number of iterations varies between runs. Similar values in
    // both benchmarks show that they do comparable work.
    state.counters["hits"] = double(hits) / frame;
}
// The baseline for FiveHundredRays: the same walk and the same rays, but straight through Bullet's
// collision world.
static void FiveHundredRaysInBulletAlone(benchmark::State& state) {
    BulletArena bullet;
    auto shots = bullet.arena.Shots(500, float(state.range(0)));
    int frame = 0, hits = 0;
    for (auto _ : state) {
        bullet.Walk(++frame);
        for (auto& shot : shots) hits += bullet.Ray(shot);
    }
    state.counters["hits"] = double(hits) / frame;
}
BENCHMARK(FiveHundredRays)->Arg(1)->Arg(50)->Unit(benchmark::kMicrosecond);
BENCHMARK(FiveHundredRaysInBulletAlone)->Arg(1)->Arg(50)->Unit(benchmark::kMicrosecond);

/// One fixed step of physics with sixty walking enemies, a hundred resting ones, a hero and twenty triggers.
static void PhysicsStep(benchmark::State& state) {
    OurArena our;
    for (int i = 0; i < 100; ++i) {
        auto& object = Object::Make("resting");
        // Moves them to z between 31 and 49, away from the walking enemies, and starts them
        // slightly above the floor.
        object.SetPosition(our.arena.Somewhere() + glm::vec3(0, 0.01, 20));
        object.Add<CapsuleCollider>().SetCentre({0, 1, 0});
        object.Add<RigidBody>();
    }
    for (int i = 0; i < 20; ++i) {
        auto& object = Object::Make("trap");
        object.SetPosition(our.arena.Somewhere());
        object.Add<BoxCollider>().SetTrigger(true);
    }
    auto& hero = Object::Make("hero").Add<CharacterController>();
    hero.SetCentre({0, 1, 0});
    // This frame of a whole second runs before the timed loop, so its cost is not measured.
    our.engine.Frame(1.f);
    int frame = 0;
    for (auto _ : state) {
        our.Walk(++frame);
        // The direction flips every 100 frames: frames 1 to 99 go left, 100 to 199 go right. So
        // the hero stays within about 5 units of the start.
        hero.Move({frame / 100 % 2 ? 0.05f : -0.05f, 0, 0});
        Engine::Physics().RunFrame(Physics::stepSeconds);
    }
}
BENCHMARK(PhysicsStep)->Unit(benchmark::kMicrosecond);
