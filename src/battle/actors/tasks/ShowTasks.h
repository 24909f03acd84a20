#pragma once

#include "battle/actors/tasks/EnemyTask.h"
#include "core/events/GameEvent.h"
#include "engine/sound/SoundEvent.h"

// How an enemy looks, and what it lets the others know.

/// Fades the body. One that can't be seen at all has neither shadow nor bar.
class FadingTask : public EnemyTask {
protected:
    void Show(float opacity, bool isSolid, bool isAttackable) const;

    float alpha = 0.5f;
    bool attackable = true;

public:
    FIELDS(FadingTask, alpha, attackable)
};

/// Nothing touches it for so many seconds or, at 0, until the tree ends this.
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

/// It stays so. A tree starts from its top after a stun, so one that hides like this must begin by showing itself.
class BTVisibilityAction : public FadingTask {
public:
    void OnStart() override { Show(alpha, alpha >= 0.05f, attackable); }
    FIELDS_WITH_BASE(BTVisibilityAction, FadingTask)
};

/// The triggers that make it vanish are also heard as a teleport.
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
