#pragma once

#include "battle/actors/tasks/EnemyTask.h"
#include "battle/actors/tasks/SpecialTasks.h"

class Combat;

/// Stops, and after `delay` seconds breathes in for `duration` seconds. That draws the hero and other enemies to this
/// one, the heavier the slower, unless there is a wall between them. The hero's shots turn towards it, too.
class BTInhaleAction : public EnemyTask {
public:
    void OnStart() override;
    TaskStatus OnTick() override;

private:
    void Draw(Combat&) const;

    float delay = 0, duration = 2, reach = 8;
    float speed = 2.4f;    // of somebody as heavy as the hero, who does nothing against it
    float nearest = 1.2f;  // nobody is drawn nearer than this
    double startsAt = 0;

public:
    FIELDS(BTInhaleAction, delay, duration, reach, speed, nearest)
};

/// Executes an ability where this enemy is, but in the hero's name: so it hits other enemies, and neither the hero nor
/// this one.
class BTStrikeFriendsAction : public BTExecuteAbilityAction {
public:
    void OnStart() override;
    FIELDS_WITH_BASE(BTStrikeFriendsAction, BTExecuteAbilityAction)
};
