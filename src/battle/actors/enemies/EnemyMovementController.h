#pragma once

#include "engine/world/Component.h"

class Enemy;
class EnemyAnimationController;
class NavAgent;

/// Shows how an enemy moves, and tells the others when it sets out and when it comes to rest.
class EnemyMovementController : public Component {
public:
    void OnCreate() override;
    void OnLateFrame() override;

private:
    void SetRunning(bool);
    void SetFlying(bool);

    // On the same object, and gone with it
    Enemy* enemy = nullptr;
    NavAgent* agent = nullptr;
    EnemyAnimationController* animation = nullptr;

    bool canFly = false;  // it leaves the ground now and then
    bool isRunning = false, isFlying = false;

public:
    FIELDS(EnemyMovementController, canFly)
};
