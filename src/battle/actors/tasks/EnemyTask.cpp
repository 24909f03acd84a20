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
    Run(Complete(seconds));
}

Routine EnemyTask::Complete(float seconds) {
    co_await Seconds(seconds);
    durationComplete = true;
}
