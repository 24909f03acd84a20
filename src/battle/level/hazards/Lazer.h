#pragma once

#include "abilities/owners/ObstacleAbilityEnemy.h"
#include "battle/level/hazards/InteractiveObstacle.h"

class AttackLine;

/// A laser that turns all the time. In a loop, it waits, shows where its beams will go, and fires them.
class Lazer : public InteractiveObstacle {
public:
    int count = 1;  ///< number of beams

    /// Whether the laser's beams are announced or being fired.
    bool IsThreatening() const { return isFiring || !lines.empty(); }
    /// The direction that a beam will have in `seconds`, along the ground.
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
    int damage = 0;           // damage of each hit; 0 or less: the same as a saw's
    float rotationSpeed = 0;  // degrees per second

    std::shared_ptr<Ability> completeAbility;  // fired as the beams; nullptr until OnStart() has succeeded
    std::vector<std::unique_ptr<ObstacleAbilityEnemy>> abilityEnemy;
    float currentRotationAngle = 0;
    Ref<Object> markerAttackSpawn;
    std::vector<Ref<AttackLine>> lines;
    bool isFiring = false;

public:
    FIELDS(Lazer, timeDisabled, timeActive, timePrepareActive, damage, count, rotationSpeed)
};
