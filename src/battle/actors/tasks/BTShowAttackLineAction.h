#pragma once

#include "battle/actors/tasks/EnemyTask.h"
#include "engine/draw/Colour.h"

class AttackLine;

/// For `duration` seconds, shows where the next attack will go, by one line or a fan of lines. The lines can bounce off
/// the outer walls, and end at obstacles.
class BTShowAttackLineAction : public EnemyTask {
public:
    enum class TargetType { Target, LootOn };  ///< where the lines lead; LootOn: to the point at which the enemy aims

    void OnStart() override;
    TaskStatus OnTick() override;
    void OnEnd() override;

private:
    glm::vec3 AimPoint() const;
    std::vector<glm::vec3> Path(glm::vec3 from, glm::vec3 way) const;

    TargetType targetType = TargetType::Target;
    SharedObject target;
    glm::vec3 rotation{0};  // rotates the point at the end of the lines around the origin of the world
    Colour lineColor{0, 1, 1};
    float lineWidth = 0.1f;
    float duration = 3;
    int count = 1;    // must be odd, so that one line is in the middle
    float angle = 0;  // degrees between two lines
    int bounceCount = 0;
    bool ignoreObstacles = false;  // true: only the outer walls stop the lines
    std::vector<Ref<AttackLine>> lines;

public:
    FIELDS(BTShowAttackLineAction, targetType, target, rotation, lineColor, lineWidth, duration, count, angle,
           bounceCount, ignoreObstacles)
};
NAMES(BTShowAttackLineAction::TargetType, Target, LootOn)
