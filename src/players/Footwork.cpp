/*
 * Chooses the hero's direction anew in each call of `Steer`. `DesiredDirection` sets the goal:
 * first a drop, then a line of fire, then the exit. `Cost` weighs it against `Danger`, which
 * simulates the next one and a half seconds. `Steer` first updates `hero`, `speed`, the counters
 * and `hazards`, on which the other private methods rely. The counters count calls, not seconds,
 * so their limits depend on how often `Steer` is called.
 */
#include "players/Footwork.h"

#include <algorithm>
#include <limits>
#include <utility>

#include "abilities/IAbilityEnemy.h"
#include "abilities/bullets/BulletWorld.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/hero/PlayerMovement.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "core/tools/AITools.h"
#include "engine/physics/Physics.h"
#include "engine/world/Layers.h"

glm::vec3 Footwork::Steer(bool dodges) {
    hero = level.Player()->Owner().Position();
    speed = level.Player()->Movement()->speed.Value();
    // A hero who was told to stand still isn't stuck. After a random direction, the next call
    // returns to normal steering even if that didn't help.
    isStuck = !isStuck && last != glm::vec3(0) && glm::distance(hero, before) < 0.05f;
    before = hero;
    CountVainShots();
    if (isStuck) {
        route.Forget();
        return last = AITools::GetRandomDirection();
    }
    hazards.emplace(*level.GetCurrentSectionData());
    alone = Enemies().empty() ? alone + 1 : 0;
    if (IsInAHurry() || !dodges) return last = DesiredDirection();
    glm::vec3 desired = DesiredDirection(), best{0};
    float least = std::numeric_limits<float>::max();
    for (int step = -1; step < 16; ++step) {
        glm::vec3 way{0};  // the first direction to compare is none: the hero stands still
        // 0.3927 is a sixteenth of a full turn in radians. Step 0 leads along z, step 4 (1.571)
        // along x.
        if (step >= 0) way = {std::sin(float(step) * 0.3927f), 0, std::cos(float(step) * 0.3927f)};
        float cost = Cost(way, desired);
        // On equal costs the earlier candidate stays, so standing still wins a tie.
        if (cost < least) least = cost, best = way;
    }
    return last = best;
}

bool Footwork::IsInAHurry() const {
    return alone > 150;
}

bool Footwork::ShootsInVain() const {
    return inVain > 50;
}

void Footwork::CountVainShots() {
    float health = 0;
    for (auto* enemy : Enemies()) health += enemy->hp.Value();
    int added = 1;
    // `enemyHealth` still contains the sum of the last call here.
    if (health < enemyHealth) added = -25;
    if (std::exchange(heroHealth, level.Player()->hp.Value()) > heroHealth) added = 25;
    // The upper limit keeps boldness reversible: from 200, four hits in successive calls lead back
    // to 100, where it is 0.
    callsWithoutHit = health == 0 ? 0 : std::clamp(callsWithoutHit + added, 0, 200);
    // New enemies change the sum too, and so restart the count. At 51 the hero starts to approach,
    // and the count then goes on although the hero moves. After 56 it restarts, so an approach
    // lasts six calls.
    if (std::exchange(enemyHealth, health) != health || inVain > 55)
        inVain = 0;
    else if (last == glm::vec3(0) || ShootsInVain())
        ++inVain;
}

float Footwork::Boldness() const {
    // 0 up to 100 calls, 3 at 150 and at most 6 at 200.
    return 0.06f * float(std::max(callsWithoutHit - 100, 0));
}

// Takes the first suitable drop in the level's order, not the nearest. Each call counts against
// the patience for that drop, so this must be called just once per step.
std::optional<glm::vec3> Footwork::DropToFetch() {
    constexpr int patience = 50;  // the hero gives up a drop after so many calls
    for (auto& drop : level.GetDrop()) {
        auto* object = drop ? drop->GetTransform() : nullptr;
        auto* ability = object ? object->Find<AbilityDrop>() : nullptr;
        // Skipped before the counting, so that waiting for the section to be cleared doesn't use
        // up the patience.
        if (ability && ability->nextGenAbility->pickableOnlyOnSectionClean && !Enemies().empty()) continue;
        if (object && object->IsActive() && ++fetching[object->Id()] < patience) return Flat(object->Position());
    }
    return {};
}

std::vector<Combat*> Footwork::Enemies() const {
    auto enemies = level.GetEnemies(BattleSide::Enemy());
    std::erase_if(enemies, [](auto* enemy) { return enemy->isDie || !enemy->Owner().IsActive(); });
    return enemies;
}

// For a hero who stands and should stand, moving costs 0.1 + 0.15 = 0.25, so only a greater saving
// in danger makes him dodge. With a boldness of 3, a step of length 1 costs 3.25.
float Footwork::Cost(glm::vec3 way, glm::vec3 desired) const {
    float turningCost = way == last ? 0 : 0.1f;  // a hero who keeps changing direction can neither shoot nor escape
    float movingCost = desired == glm::vec3(0) && way != desired ? 0.15f : 0;
    return turningCost + Danger(way) - 0.6f * glm::dot(way, desired) + movingCost +
           Boldness() * glm::distance(way, desired);
}

glm::vec3 Footwork::DesiredDirection() {
    if (auto drop = DropToFetch()) return WayTo(*drop);
    if (!Enemies().empty()) return NearerToTarget();
    // The hero waits for the next wave, whose enemies exist already, but haven't appeared.
    if (!std::ranges::all_of(level.GetEnemies(BattleSide::Enemy()), &Combat::isDie)) return {};
    auto& bounds = level.GetCurrentSectionData()->bounds;
    glm::vec3 exit{bounds.centre.x, 0, bounds.Max().z - 0.8f};
    // If the section ends at z = 20, the goal is 19.2. From 18.6 on, the hero walks straight
    // ahead, so that he passes the goal instead of stopping there.
    if (hero.z > exit.z - 0.6f) return {0, 0, 1};
    return WayTo(exit);
}

glm::vec3 Footwork::WayTo(glm::vec3 goal) {
    return route.Towards(goal, hero, IsInAHurry());
}

// Needs at least one living enemy, otherwise the goal would be the origin. A free line to one of
// them is enough to stand still, even if it isn't the nearest.
glm::vec3 Footwork::NearerToTarget() {
    glm::vec3 nearest{0};
    float least = std::numeric_limits<float>::max();
    for (auto* enemy : Enemies()) {
        glm::vec3 place = enemy->Owner().Position();
        if (!ShootsInVain() && !AITools::FindBetween(hero, place, Walls())) return glm::vec3(0);
        float apart = glm::length(Flat(place - hero));
        if (apart < least) least = apart, nearest = place;
    }
    return WayTo(nearest);
}

unsigned Footwork::Walls() {
    return BattleSide::Enemy().AbilityTargetLayerMask & ~BattleSide::Enemy().CollisionLayerMaskTarget;
}

float Footwork::Danger(glm::vec3 way) const {
    glm::vec3 eye = hero;
    eye.y = 0.4f;
    float room = speed;
    unsigned obstacles = Walls() | Layers::Mask({"Water"});
    // A hero who hasn't hurt anybody for long may be hemmed in by enemies. So they count as obstacles, like walls.
    if (Boldness() > 0) obstacles |= Layers::Mask({"Enemy"});
    if (way != glm::vec3(0))
        if (auto wall = Engine::Physics().SphereCast(eye, 0.3f, way, speed, obstacles))
            room = std::max(0.f, wall->distance - 0.3f);
    const auto enemies = Enemies();
    float cost = 0;
    glm::vec3 there = hero;
    for (float time = 0.1f; time < 1.5f; time += 0.15f) {
        // With a speed of 4 and a wall at 1.5, `room` is 1.2: the hero gets there after 0.3
        // seconds and stays there for the rest of the simulation.
        there = hero + way * std::min(speed * time, room);
        if (time < 0.6f) cost += hazards->At(there, time) * (1 - time);
        for (auto& bullet : Runtime::OnBattle().BulletWorld->Bullets())
            if (time < 1) cost += Near(bullet, there, time) * (1.3f - time);
        for (auto* enemy : enemies) {
            // The enemies may come nearer meanwhile: their distance is reduced by 1.8 for each second.
            glm::vec3 apart = Flat(there - enemy->Owner().Position());
            // An enemy 4 away counts as 2.2 away after one second, which adds (2.6 - 2.2) * 0.2 =
            // 0.08.
            cost += std::max(0.f, 2.6f - std::max(0.f, glm::length(apart) - 1.8f * time)) * 0.2f;
        }
    }
    // Only the last simulated place counts here, so passing a corner costs nothing extra.
    return cost + (enemies.empty() ? 0 : Cornered(there));
}

// A place 1 away from one border costs 0.15 * 1.5 * 1.5 = 0.34, and one that is 1 away from two
// borders costs twice that.
float Footwork::Cornered(glm::vec3 place) const {
    auto& bounds = level.GetCurrentSectionData()->bounds;
    glm::vec3 room = bounds.extents - glm::abs(place - bounds.centre);
    float across = std::max(0.f, 2.5f - room.x), along = std::max(0.f, 2.5f - room.z);
    return 0.15f * (across * across + along * along);
}

float Footwork::Near(const Bullet& bullet, glm::vec3 there, float time) {
    auto* owner = bullet.emission->run.Owner.Get();
    if (owner && owner->BattleSide() == BattleSide::Player1()) return 0;
    bool lands = bullet.FliesToPoint();
    glm::vec3 then = lands ? bullet.destinationPoint : bullet.position + bullet.velocity * time;
    return std::max(0.f, (lands ? 1.8f : 1.1f) - glm::distance(Flat(then), Flat(there)));
}
