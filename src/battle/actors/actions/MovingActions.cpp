/*
 * Moves and turns enemies, mostly by giving destinations to their navigation agent.
 * AngleMovingAction and RandomPositionAction choose a place on `Enter` and then watch over it,
 * while following and fleeing choose anew as the target moves. Actions with a target ask for it
 * each time they need it, because it may change or vanish between frames. FollowOrAwayAction owns
 * three of the other actions, and lets one of them act in a frame, depending on the distance.
 */
#include "battle/actors/actions/MovingActions.h"

#include "battle/actors/enemies/EnemyAttack.h"
#include "core/tools/AITools.h"
#include "engine/navigation/NavAgent.h"
#include "engine/world/Layers.h"

void AngleMovingAction::Enter() {
    direction = Flat(Body().Forward());
    Bounce();
}

void AngleMovingAction::Execute() {
    if (AITools::IsAgentOnDestination(Agent())) Bounce();
}

/// Walks to the wall or enemy ahead, and chooses the direction in which to go on from there. When nothing lies ahead,
/// tries random directions.
void AngleMovingAction::Bounce() {
    // The limit keeps an enemy with nothing around it from searching for ever. If all 16 attempts
    // fail, the last random direction is kept for the next call.
    for (int attempt = 0; attempt < 16; ++attempt) {
        if (auto hit = GoToWall(direction, WallsAndEnemies())) {
            direction = Reflected(direction, hit->normal);
            return;
        }
        direction = AITools::GetRandomDirection();
    }
}

void RandomPositionAction::Enter() {
    auto isGood = [this](glm::vec3 place) { return IsGoodPlace(place); };
    position = AITools::GetReachableRandomPosition(Agent(), minDistance, maxDistance, layerAgentMask, isGood);
    // A zero vector means that no place was found. `Execute` then stops the enemy instead of
    // sending it to the origin.
    if (position != glm::vec3(0)) Agent().SetDestination(position);
}

/// Sets the destination only if somebody else has changed it. If it were set each frame, an agent that has given up on
/// its path would try again for ever.
void RandomPositionAction::Execute() {
    if (position == glm::vec3(0)) return Exit();
    if (Agent().Destination() != position) Agent().SetDestination(position);
}

bool RandomPositionAction::IsGoodPlace(glm::vec3 place) const {
    auto* avoided = target();
    // Without a target or a minimum distance, only the test for walls remains.
    if (minNearDistance > 0 && avoided && glm::distance(place, avoided->Position()) < minNearDistance) return false;
    return !directMovement || !AITools::FindBetween(Position(), place, Walls());
}

void WatchToTargetAction::Execute() {
    auto* seen = target();
    if (!seen) return;
    Object& turned = part ? *part : Body();
    glm::vec3 way = seen->Position() - turned.Position();
    Turn(turned, Turned(way, offset), rotationSpeed);
    // Aims as far away as the target is, but along the direction faced now. While the enemy is
    // still turning, or has an offset, its attacks therefore go beside the target.
    Attack().lookOn = turned.Position() + turned.Forward() * glm::length(way);
}

void FollowTargetAction::Execute() {
    auto* followed = target();
    if (!followed) return;
    glm::vec3 place = followed->Position();
    GoAfter(place);
    // From 3 units on, the enemy only walks, and `lookOn` keeps its last value.
    if (glm::distance(place, Position()) >= meleeRange) return;
    Turn(Body(), place - Position(), rotationSpeed);
    Attack().lookOn = place;
}

void RunAwayAction::Execute() {
    auto* feared = target();
    if (!feared) return;
    glm::vec3 away = Position() - feared->Position();
    if (glm::length(away) >= distanceFromRunAway) return;
    auto edge = Engine::Navigation().ClosestEdge(Position());
    // An enemy counts as cornered if an edge was found and either this edge is less than about
    // 3.46 units away or the target less than 2.
    bool isCornered = edge && (glm::distance(*edge, Position()) < std::sqrt(12.f) || glm::length(away) < 2);
    // With the target 3 units away, the goal lies 6 units further on, so 9 units from the target.
    if (!isCornered) return RunTo(Position() + away * 2.f);
    RunToFarthestWall(feared->Position(), [](int) { return AITools::GetRandomDirection(); });
}

void RunAwayAction::RunAwayIfClosestEdge() {
    // Steps of 22 degrees, from 0 to 330, cover nearly the whole circle. Unlike `Execute`, this
    // doesn't ask how near the target is.
    if (auto* feared = target())
        RunToFarthestWall(feared->Position(), [](int i) { return Turned({0, 0, 1}, float(i) * 22); });
}

void RunAwayAction::RunToFarthestWall(glm::vec3 from, const std::function<glm::vec3(int)>& way) {
    // Starting from the enemy's own position, a wall is chosen only if it is farther from the
    // target than the enemy is now. If there is none, the enemy stays where it is.
    glm::vec3 best = Position();
    for (int i = 0; i < 16; ++i) {
        auto hit = LookForWall(way(i), Layers::Mask({"Wall"}));
        if (hit && glm::distance(from, hit->point) > glm::distance(from, best)) best = hit->point;
    }
    RunTo(best);
}

void RunAwayAction::RunTo(glm::vec3 wanted) {
    glm::vec3 place = Engine::Navigation().NearestPoint(wanted, 7);
    // An infinite coordinate means that no walkable point was found near the wanted one. The agent
    // then keeps its old destination.
    if (!std::isinf(place.x)) Agent().SetDestination(place);
}

// The inner actions have parts of their own, which must be taken from the same owner before their
// `Execute` can run.
void FollowOrAwayAction::Initialize(Component& owner) {
    EnemyAction::Initialize(owner);
    followTargetAction.Initialize(owner);
    runAwayAction.Initialize(owner);
    watchToTargetAction.Initialize(owner);
}

void FollowOrAwayAction::Enter() {
    // Undoes the stop from an earlier `Exit`, without which the agent would not walk.
    Agent().SetStopped(false);
}

void FollowOrAwayAction::Exit() {
    Agent().SetStopped(true);
}

void FollowOrAwayAction::Execute() {
    auto* other = target();
    if (!other) return;
    float apart = glm::distance(Position(), other->Position());
    // With distances of 8 to follow and 4 to flee, the enemy follows at 9, flees at 3, and stands
    // and watches at 6.
    if (apart > followDistance) return followTargetAction.Execute();
    if (apart < awayDistance) return runAwayAction.Execute();
    // Following or fleeing may have left a destination, to which the enemy would otherwise walk
    // on.
    Stop();
    watchToTargetAction.Execute();
}
