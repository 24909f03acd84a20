#pragma once

#include "engine/world/Component.h"

class Enemy;
class EnemyAnimationController;
class NavAgent;

/// Animates an enemy's movement, and publishes events when the enemy starts or stops running or flying.
class EnemyMovementController : public Component {
public:
    bool IsRunning() const;  ///< whether the running animation is on
    bool IsFlying() const;
    void SetIsRunning(bool);
    void SetIsFlying(bool);

    void OnCreate() override;
    void OnLateFrame() override;

private:
    // Components of the same object, which live as long as this one
    Enemy* enemy = nullptr;
    NavAgent* agent = nullptr;
    EnemyAnimationController* animation = nullptr;

    bool canFly = false;  // whether the enemy is shown flying while it is above the ground
    bool prevIsRunning = false, prevIsFlying = false;

public:
    FIELDS(EnemyMovementController, canFly)
};
