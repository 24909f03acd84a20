#pragma once

#include <memory>
#include <string>

#include "battle/actors/actions/BaseAction.h"

class Ability;
class Clip;

class CallbackAction : public BaseAction {
public:
    explicit CallbackAction(std::function<void()> callback) : callback(std::move(callback)) {}
    void Enter() override;
    void Execute() override {}

private:
    std::function<void()> callback;
};

/// While the action lasts, the animation state `animationClipName` plays another clip.
class ChangeAnimation : public EnemyAction {
public:
    ChangeAnimation(std::string animationClipName, std::shared_ptr<Clip> animationNameClip)
        : animationClipName(std::move(animationClipName)), animationNameClip(std::move(animationNameClip)) {}
    void Enter() override { Replace(animationNameClip); }
    void Exit() override { Replace(nullptr); }
    void Execute() override {}

private:
    void Replace(std::shared_ptr<Clip>) const;
    std::string animationClipName;
    std::shared_ptr<Clip> animationNameClip;
};

/// Plays the animation of an enemy coming out of the ground.
class SpawnAction : public EnemyAction {
public:
    void Enter() override;
    void Execute() override {}
};

/// Enemies can't pick up abilities, so Enter() throws. To give an enemy another attack, use BTAttackAction.
class EquipAbilityAction : public EnemyAction {
public:
    explicit EquipAbilityAction(std::shared_ptr<Ability> ability) : ability(std::move(ability)) {}
    void Enter() override;
    void Execute() override {}

private:
    std::shared_ptr<Ability> ability;
};

class SuicideAction : public EnemyAction {
public:
    void Execute() override;
};
