#pragma once

#include "abilities/owners/ObstacleAbilityEnemy.h"
#include "battle/level/hazards/InteractiveObstacle.h"
#include "engine/world/Template.h"

class AttackLine;

/// Turns all the time. After a quiet while it shows where its beams will be, and then they burn.
class Lazer : public InteractiveObstacle {
public:
    int count = 1;  ///< of its beams

    /// Whether it aims or burns.
    bool IsThreatening() const { return isFiring || !lines.empty(); }
    /// Along the ground, in so many seconds.
    glm::vec3 Direction(int beam, float seconds = 0) const;

    void OnStart() override;

protected:
    void InternalOnActivate() override;
    void InternalOnDeactivate() override;

private:
    glm::vec3 LookOn(int beam) const;
    Routine Play();
    Routine Turn(float seconds, float aimsFrom);
    void ShowLines();
    void RemoveLines();

    float timeDisabled = 2, timeActive = 2, timePrepareActive = 1;
    int damage = 0;           // of each burn; not above 0: as much as a saw of the level
    float rotationSpeed = 0;  // degrees a second

    std::shared_ptr<Ability> completeAbility;  // none: it can't work
    std::vector<std::unique_ptr<ObstacleAbilityEnemy>> abilityEnemy;
    float currentRotationAngle = 0;
    Ref<Object> markerAttackSpawn;
    std::vector<Ref<AttackLine>> lines;
    bool isFiring = false;

public:
    FIELDS(Lazer, timeDisabled, timeActive, timePrepareActive, damage, count, rotationSpeed)
};
