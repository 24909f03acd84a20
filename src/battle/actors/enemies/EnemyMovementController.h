#pragma once

#include "engine/world/Component.h"

class Enemy;
class EnemyAnimationController;
class NavAgent;

/// Shows how an enemy moves, and tells the others when it sets out and when it comes to rest.
class EnemyMovementController : public Component {
public:
    bool IsRunning() const;  ///< as its body shows it
    bool IsFlying() const;
    void SetIsRunning(bool);
    void SetIsFlying(bool);

    void OnCreate() override;
    void OnLateFrame() override;

private:
    // On the same object, and gone with it
    Enemy* enemy = nullptr;
    NavAgent* agent = nullptr;
    EnemyAnimationController* animation = nullptr;

    bool canFly = false;  // it leaves the ground now and then
    bool prevIsRunning = false, prevIsFlying = false;

public:
    FIELDS(EnemyMovementController, canFly)
};
