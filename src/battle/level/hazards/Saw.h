#pragma once

#include "battle/level/hazards/InteractiveObstacle.h"
#include "engine/data/Forms.h"
#include "engine/world/Object.h"

/// A saw that runs to and fro between the place where it was put and its target, both inside its parent.
class Saw : public InteractiveObstacle {
public:
    glm::vec3 targetPosition{0};
    glm::vec3 basicPositionPoint{0};  ///< where it waits until the hero comes
    float speedMul = 1;               ///< times 2 units a second

    /// Where it will be in so many seconds.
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

    std::optional<glm::vec3> startPosition;  // none: it has no route to run
    bool isOnWayBack = false;
};

/// One cell of a saw's rail.
class SawFloor : public Component {
public:
    bool isStart = false, isFinish = false;
    void OnStart() override;

private:
    Ref<Object> startPart, middlePart, endPart;

public:
    FIELDS(SawFloor, isStart, isFinish, startPart, middlePart, endPart)
};
