/*
 * Moves an enemy by jumps and teleports, written as routines that run over several frames. OnStart
 * picks a destination and passes a routine to Begin, which wraps it in Complete, so that
 * isComplete turns true when the routine ends and OnTick can report it. If an earlier leap is
 * still under way, OnStart leaves it alone and the task waits for that one. A zero vector stands
 * for "no place to go to" throughout. The routines stop the agent before the enemy leaves the
 * ground or vanishes, and Arrive releases it at the destination.
 */
#include "battle/actors/tasks/LeapTasks.h"

#include "abilities/effects/LookOfFriends.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAnimationController.h"
#include "core/events/BattleEvents.h"
#include "core/tools/AITools.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/navigation/NavAgent.h"

namespace {

/// Shows an effect, and destroys it when the routine that owns this object ends for any reason.
class HeldEffect {
public:
    HeldEffect(const BattleSide& side, const std::shared_ptr<Template>& effect, glm::vec3 place)
        : shown(effect ? &ShowMark(side, effect, place) : nullptr) {}
    // A copy would destroy the same effect a second time.
    HeldEffect(const HeldEffect&) = delete;
    ~HeldEffect() {
        if (shown) shown->Destroy();
    }

private:
    Ref<Object> shown;
};

Routine ShowFor(float seconds, const BattleSide& side, std::shared_ptr<Template> effect, glm::vec3 place) {
    HeldEffect shown(side, effect, place);
    co_await Seconds(seconds);
}

// NearestPoint answers with infinite coordinates when it finds no ground within `radius`. Zero
// replaces them, because the callers test for that.
glm::vec3 GroundOrZero(glm::vec3 near, float radius) {
    glm::vec3 ground = Engine::Navigation().NearestPoint(near, radius);
    return std::isinf(ground.x) ? glm::vec3(0) : ground;
}

}  // namespace

bool LeapTask::IsHeld() const {
    return Self().movementSpeed.Value() <= 0;
}

void LeapTask::Begin(Routine way) {
    // Cleared before the routine starts, so that the result of a routine that ends at once isn't
    // overwritten.
    isComplete = false;
    leap = Run(Complete(std::move(way)));
}

Routine LeapTask::Complete(Routine way) {
    co_await std::move(way);
    isComplete = true;
}

Routine LeapTask::Pause(float seconds) {
    co_await Seconds(seconds);
}

void LeapTask::Arrive(glm::vec3 place) const {
    Agent().Warp(place);
    Agent().SetStopped(false);
}

// ---- Jumps

void JumpTask::Check() const {
    if (jumpSpeed <= 0) throw Error("jumpSpeed must be above 0");
}

Routine JumpTask::Jump(glm::vec3 destination) {
    HeldEffect mark(Self().BattleSide(), landingMark, destination);
    Agent().SetStopped(true);
    glm::vec3 origin = Position();
    for (float part = 0; part < 1;) {
        // An enemy that dies in the air drops to the height from which it jumped. Arrive and
        // OnLanded are skipped, and the mark goes with the routine.
        if (Self().isDie) co_return Owner().SetPosition({Position().x, origin.y, Position().z});
        // At a pace of 2, the jump takes half a second. The cap at 1 makes the last step end
        // exactly at the destination.
        part = std::min(part + Pace() * Engine::Time().Delta(), 1.f);
        // The factor 4 * part * (1 - part) is 0 at both ends and 1 halfway. With a maxHeight of
        // 10, the enemy is 7.5 above the straight line at a quarter of the way and 10 at half.
        Owner().SetPosition(glm::mix(origin, destination, part) + glm::vec3(0, maxHeight * 4 * part * (1 - part), 0));
        co_await NextFrame();
    }
    Arrive(destination);
    OnLanded();
}

void BTJumpRandomAction::OnStart() {
    if (IsUnderWay()) return;
    if (IsHeld()) return StayInPlace(jumpSpeed);
    glm::vec3 destination = AITools::GetReachableRandomPosition(Agent(), minDistance, maxDistance, 0);
    isComplete = destination == glm::vec3(0);
    if (!isComplete) Begin(Jump(destination));
}

/// An enemy jumps with at least a quarter of `jumpSpeed`, so that one that is slowed down doesn't hang in the air.
float BTJumpRandomAction::Pace() const {
    return jumpSpeed * std::max(AttackSpeedFactor(), 0.25f);
}

void BTJumpToTargetAction::OnStart() {
    if (IsUnderWay()) return;
    if (!*target) return StayInPlace(jumpSpeed);
    glm::vec3 way = (*target)->Position() - Position();
    // Caps both limits, so that the jump ends short of the target. With the target 8 away, a
    // stopping distance of 2 and limits of 5 and 10, the jump covers 5 to 6.
    float left = glm::length(way) - Agent().stoppingDistance;
    glm::vec3 destination = AITools::GetReachableRandomDirectionPosition(Agent(), way, std::min(minDistance, left),
                                                                         std::min(maxDistance, left), 0);
    isComplete = destination == glm::vec3(0);
    if (!isComplete) IsHeld() ? StayInPlace(jumpSpeed) : Begin(Jump(destination));
}

void BTJumpToTargetAction::OnLanded() const {
    BattleEvents().EnemyJumpEnd.Publish(Self());
}

// ---- Teleports

void BTTeleportationMoveAction::OnStart() {
    if (IsUnderWay()) return;
    auto destination = IsHeld() ? glm::vec3(0) : Destination();
    if (destination) *destination == glm::vec3(0) ? StayInPlace(1) : Begin(Teleport(*destination));
}

std::optional<glm::vec3> BTTeleportationMoveAction::Destination() const {
    if (targetType == TargetType::Random)
        return AITools::GetReachableRandomPosition(Agent(), minDistance, maxDistance, 0);
    // A zero point is passed on without a search, which might otherwise find ground near the
    // origin.
    if (targetType == TargetType::Point) return *point == glm::vec3(0) ? *point : GroundOrZero(*point, 7);
    if (!*target) return glm::vec3(0);
    if (targetType == TargetType::Player) return AroundTarget();
    glm::vec3 way = Turned((*target)->Position() - Position(), Engine::Random().Range(minAngle, maxAngle));
    auto hit = LookForWall(way, WallsAndEnemies());
    return hit ? std::optional(GroundOrZero(hit->point, 7)) : std::nullopt;
}

glm::vec3 BTTeleportationMoveAction::AroundTarget() const {
    float angle = Engine::Random().Range(-180.f, 180.f);
    // Ten steps of 36 degrees go once around the target from a random start, each with a new
    // distance.
    for (int attempt = 0; attempt < 10; ++attempt, angle += 36) {
        float apart = Engine::Random().Range(minDistance, maxDistance);
        // The search radius shrinks as `apart` grows. With a maxDistance of 5 and an `apart` of 3
        // it is 3, so the place is at most 6 from the target.
        glm::vec3 place = GroundOrZero((*target)->Position() + Turned({0, 0, apart}, angle), maxDistance - apart + 1);
        if (place != glm::vec3(0)) return place;
    }
    return glm::vec3(0);
}

void BTTeleportationMoveAction::ShowEffect() {
    auto* centre = Owner().FindDeep("marker-center");
    const glm::vec3 place = (centre ? centre->Position() : Position()) + fxOffset;
    // The effect runs as a routine of its own at the place that the enemy leaves, so it lasts for
    // clipDuration even if the teleport doesn't wait.
    if (prefFX) Run(ShowFor(clipDuration, Self().BattleSide(), prefFX, place));
}

Routine BTTeleportationMoveAction::Teleport(glm::vec3 destination) {
    Agent().SetStopped(true);
    ShowEffect();
    if (!muteStartTeleportAnim && Animation()) Animation()->StartTeleportAction();
    if (clipDuration > 0 && !notWaitAnim) co_await Seconds(clipDuration);
    // An enemy that dies during the wait stays where it is, with its agent stopped.
    if (Self().isDie) co_return;
    Self().ShowBars(false);
    Arrive(destination);
    Self().attackable = false;
    if (Animation()) Animation()->StopTeleportAction();
    co_await Seconds(0.5);
    Self().attackable = true;
    Self().ShowBars(true);
}
