/*
 * Connects a task with its enemy's components and gives it a restartable timer.
 */
#include "battle/actors/tasks/EnemyTask.h"

#include "engine/behaviour/BehaviourTree.h"

void EnemyTask::OnCreate() {
    TakeParts(Tree());
}

Component& EnemyTask::Runner() const {
    return Tree();
}

void EnemyTask::StartTimer(float seconds) {
    durationComplete = false;
    // The new number outdates earlier timers: they still wake up, but no longer match `lastTimer`.
    Run(Complete(seconds, ++lastTimer));
}

Routine EnemyTask::Complete(float seconds, int timer) {
    co_await Seconds(seconds);
    if (timer == lastTimer) durationComplete = true;
}
