#pragma once

#include "battle/actors/tasks/EnemyTask.h"
#include "core/events/GameEvent.h"
#include "engine/sound/SoundEvent.h"

// Tasks that change how an enemy looks, or raise events and sounds.

/// The base of tasks that fade an enemy's body. An invisible enemy has neither shadow nor health bar.
class FadingTask : public EnemyTask {
protected:
    void Show(float opacity, bool isSolid, bool isAttackable) const;

    float alpha = 0.5f;
    bool attackable = true;

public:
    FIELDS(FadingTask, alpha, attackable)
};

/// Fades the enemy, and nothing can touch it, for `duration` seconds or, at 0, until the tree ends the task.
class BTMakeInvisibleAction : public FadingTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override { return DoneWhen(durationComplete && duration > 0); }
    void OnEnd() override { Show(1, true, true); }

private:
    float duration = 1;

public:
    FIELDS_WITH_BASE(BTMakeInvisibleAction, FadingTask, duration)
};

/// Fades the enemy until another task changes that. A tree starts from its top after a stun, so one that hides its
/// enemy like this must begin by showing it.
class BTVisibilityAction : public FadingTask {
public:
    void OnStart() override { Show(alpha, alpha >= 0.05f, attackable); }
    FIELDS_WITH_BASE(BTVisibilityAction, FadingTask)
};

/// Sets a trigger of the Animator. One that makes the enemy vanish also publishes the start of a teleport.
class BTTriggerAnimation : public EnemyTask {
public:
    void OnStart() override;

private:
    std::string triggerName;

public:
    FIELDS(BTTriggerAnimation, triggerName)
};

class BTRaiseEvent : public TreeTask {
public:
    void OnStart() override;

private:
    std::shared_ptr<GameEvent> eventToRaise;

public:
    FIELDS(BTRaiseEvent, eventToRaise)
};

class BTSoundEvent : public TreeTask {
public:
    void OnStart() override;

private:
    SoundEvent soundEventName;

public:
    FIELDS(BTSoundEvent, soundEventName)
};
