#pragma once

#include "battle/actors/tasks/EnemyTask.h"
#include "core/events/GameEvent.h"
#include "engine/sound/SoundEvent.h"
#include "engine/world/Template.h"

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

/// For `duration` seconds, shows an effect on the ground where the enemy's attack begins, to warn of a blow all around
/// it.
class BTShowMarkAction : public EnemyTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override { return DoneWhen(durationComplete); }
    void OnEnd() override;

private:
    std::shared_ptr<Template> mark;
    float duration = 0.5f;
    Ref<Object> shown;

public:
    FIELDS(BTShowMarkAction, mark, duration)
};

/// Announces the second half of a fight with a boss: he roars, strikes the ground so that it shakes, and his RageLook
/// begins. This happens only once. While he has more than `maxHPPercent` of his health, the task does nothing. A boss
/// whose fight can go on in several ways has a RageLook for each, and `look` is the name of the one to begin.
class BTRageAction : public EnemyTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override;

private:
    float maxHPPercent = 50;
    std::string look = "Rage";
    float strikesAfter = 0.72f;  // seconds; by default, when the clip "Roar" brings his fists down
    SoundEvent roar;
    enum class Stage { Roars, Strikes, Over } stage = Stage::Over;

public:
    FIELDS(BTRageAction, maxHPPercent, look, strikesAfter, roar)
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
