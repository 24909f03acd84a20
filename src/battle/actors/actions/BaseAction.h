#pragma once

#include "battle/actors/enemies/EnemyParts.h"

/// Something that a fighter does, as a plain object: tasks of a behaviour tree wrap it, and states of a StateController
/// hold it.
class BaseAction {
public:
    virtual ~BaseAction() = default;

    virtual void Initialize(Component& /* owner */) {}
    virtual void Enter() {}
    virtual void Exit() {}
    virtual void Execute() = 0;  ///< called each frame
};

/// An action that uses the components of an enemy.
class EnemyAction : public BaseAction, protected EnemyParts {
public:
    void Initialize(Component& owner) override { TakeParts(owner); }
};
