/*
 * Moves a saw back and forth along a straight line, and tells where it will be at a later time.
 * OnStart() stores the route's start and moves the saw to its waiting point, from which the first
 * trip to the target begins. PositionIn() calculates the position from the travel times that
 * Play() also uses.
 */
#include "battle/level/hazards/Saw.h"

#include "core/tools/TransformRotator.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"

void Saw::OnStart() {
    glm::vec3 put = Owner().Local().position;
    if (!(speedMul > 0)) throw Error("a saw needs a speedMul above 0");
    if (glm::distance(put, targetPosition) < 0.001f) throw Error("the route of a saw has no length");
    // Set only after both checks, so a saw with an invalid route keeps it empty and never starts.
    startPosition = put;
    Owner().SetLocalPosition(basicPositionPoint);
    if (IsActive()) InternalOnActivate();
}

void Saw::InternalOnActivate() {
    EndRoutines();
    if (startPosition) Run(Play());
}

Routine Saw::Play() {
    for (isOnWayBack = false;; isOnWayBack = !isOnWayBack) {
        // The first trip may begin anywhere, so its time is measured from the current place. The
        // way back is as long as the whole route.
        glm::vec3 from = isOnWayBack ? *startPosition : Owner().Local().position;
        co_await Move(isOnWayBack ? *startPosition : targetPosition, TravelTime(from));
        for (auto* blade : Owner().FindAllInChildren<TransformRotator>()) blade->Reverse();
    }
}

Routine Saw::Move(glm::vec3 end, float duration) {
    glm::vec3 start = Owner().Local().position;
    for (float passed = 0; passed < duration;) {
        Owner().SetLocalPosition(glm::mix(start, end, passed / duration));
        passed += Engine::Time().Delta();
        co_await NextFrame();
    }
    // The last step rarely falls exactly on the duration, so the saw is put on the end point.
    Owner().SetLocalPosition(end);
}

glm::vec3 Saw::PositionIn(float seconds) const {
    if (!IsActive() || !startPosition) return Owner().Position();
    float oneWay = TravelTime(*startPosition), toTarget = TravelTime(Owner().Local().position);
    // This is the time since the saw was last at the target, within a round trip. On a route of 8
    // units at factor 1, one way takes 4 seconds. A saw 2 units before the target has the value 7;
    // in 3 seconds it is 10, which wraps to 2, halfway back.
    float sinceTarget = std::fmod((isOnWayBack ? toTarget : 2 * oneWay - toTarget) + seconds, 2 * oneWay);
    glm::vec3 then = glm::mix(*startPosition, targetPosition, std::abs(sinceTarget / oneWay - 1));
    return Owner().Position() + then - Owner().Local().position;
}

void SawFloor::OnStart() {
    if (!startPart || !middlePart || !endPart) throw Error("a rail needs its three parts");
    // The start wins if a cell is marked as both start and finish, so exactly one part is shown.
    startPart->SetActive(isStart);
    endPart->SetActive(!isStart && isFinish);
    middlePart->SetActive(!isStart && !isFinish);
}
