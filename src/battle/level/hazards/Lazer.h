#pragma once

#include "abilities/owners/ObstacleAbilityEnemy.h"
#include "battle/level/hazards/InteractiveObstacle.h"
#include "engine/world/Template.h"

class AttackLine;

/// A laser that turns all the time. After a pause it shows where its beams will be, and then fires them.
class Lazer : public InteractiveObstacle {
public:
    int count = 1;  ///< number of beams

    /// Whether its beams are shown or fired.
    bool IsThreatening() const { return isFiring || !lines.empty(); }
    /// The direction of a beam along the ground, `seconds` from now.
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
    int damage = 0;           // of each hit; 0 or less: as much as the level's saws
    float rotationSpeed = 0;  // degrees a second

    std::shared_ptr<Ability> completeAbility;  // none: the laser doesn't work
    std::vector<std::unique_ptr<ObstacleAbilityEnemy>> abilityEnemy;
    float currentRotationAngle = 0;
    Ref<Object> markerAttackSpawn;
    std::vector<Ref<AttackLine>> lines;
    bool isFiring = false;

public:
    FIELDS(Lazer, timeDisabled, timeActive, timePrepareActive, damage, count, rotationSpeed)
};
