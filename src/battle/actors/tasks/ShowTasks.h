#pragma once

#include "battle/actors/tasks/EnemyTask.h"
#include "core/events/GameEvent.h"
#include "engine/sound/SoundEvent.h"

// Tasks that change how an enemy looks, or that raise events and play sounds.

/// The base of tasks that change the opacity of an enemy's body. An invisible enemy has
/// neither a shadow nor a health bar.
class FadingTask : public EnemyTask {
protected:
    void Show(float opacity, bool isSolid, bool isAttackable) const;

    float alpha = 0.5f;
    bool attackable = true;

public:
    FIELDS(FadingTask, alpha, attackable)
};

/// Makes the enemy transparent and untouchable, for `duration` seconds or, at 0, until the tree ends the task.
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

/// Changes the enemy's opacity until another task changes it again. After a stun, a tree restarts at its root. So a
/// tree that hides its enemy by this task must begin with a task that shows the enemy.
class BTVisibilityAction : public FadingTask {
public:
    void OnStart() override { Show(alpha, alpha >= 0.05f, attackable); }
    FIELDS_WITH_BASE(BTVisibilityAction, FadingTask)
};

/// Sets a trigger of the Animator. A trigger that makes the enemy disappear also publishes the start of a teleport.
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
