#pragma once

#include "battle/actors/enemies/EnemyParts.h"

/// Something that a fighter does, as a plain object: a task of a tree hands on to it, or a state holds it.
class BaseAction {
public:
    virtual ~BaseAction() = default;

    virtual void Initialize(Component& /* owner */) {}
    virtual void Enter() {}
    virtual void Exit() {}
    virtual void Execute() = 0;  ///< each frame
};

/// One that needs the fighter's parts.
class EnemyAction : public BaseAction, protected EnemyParts {
public:
    void Initialize(Component& owner) override { TakeParts(owner); }
};
