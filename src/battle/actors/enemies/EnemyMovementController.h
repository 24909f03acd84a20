#pragma once

#include "engine/world/Component.h"

class Enemy;
class EnemyAnimationController;
class NavAgent;

/// Animates how an enemy moves, and publishes when it begins and stops to run or fly.
class EnemyMovementController : public Component {
public:
    bool IsRunning() const;  ///< as the animation shows it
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

    bool canFly = false;  // whether to show it flying when it is off the ground
    bool prevIsRunning = false, prevIsFlying = false;

public:
    FIELDS(EnemyMovementController, canFly)
};
