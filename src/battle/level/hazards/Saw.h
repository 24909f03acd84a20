#pragma once

#include "battle/level/hazards/InteractiveObstacle.h"
#include "engine/data/Forms.h"
#include "engine/world/Object.h"

/// A saw that moves to and fro between its initial position and `targetPosition`, both relative to its parent.
class Saw : public InteractiveObstacle {
public:
    glm::vec3 targetPosition{0};
    glm::vec3 basicPositionPoint{0};  ///< where the saw waits until the hero enters the section
    float speedMul = 1;               ///< a saw with factor 1 moves 2 units per second

    /// Where the saw will be in `seconds`.
    glm::vec3 PositionIn(float seconds) const;
    void OnStart() override;

    FIELDS(Saw, targetPosition, basicPositionPoint, speedMul)

protected:
    void InternalOnActivate() override;
    void InternalOnDeactivate() override { EndRoutines(); }

private:
    float TravelTime(glm::vec3 from) const { return glm::distance(targetPosition, from) * 0.5f / speedMul; }
    Routine Play();
    Routine Move(glm::vec3 end, float duration);

    std::optional<glm::vec3> startPosition;  // empty: the saw has no valid route, and doesn't move
    bool isOnWayBack = false;
};

/// One cell of the rail on which a saw moves.
class SawFloor : public Component {
public:
    bool isStart = false, isFinish = false;
    void OnStart() override;

private:
    Ref<Object> startPart, middlePart, endPart;

public:
    FIELDS(SawFloor, isStart, isFinish, startPart, middlePart, endPart)
};
