#pragma once

#include <optional>

#include "engine/behaviour/TreeTask.h"
#include "engine/physics/Physics.h"

class Enemy;
class EnemyAttack;
class NavAgent;

/// What the tasks of an enemy's tree have at hand: the enemy, its legs, its weapon.
class EnemyTask : public TreeTask {
public:
    void OnCreate() override;

protected:
    Enemy& Self() const { return *enemy; }
    NavAgent& Agent() const { return *agent; }
    EnemyAttack& Attack() const { return *attack; }
    glm::vec3 Position() const { return Owner().Position(); }

    /// Follows what moves; it looks for a new way only now and then.
    void GoAfter(glm::vec3 point) const;
    /// As far as the ground reaches before whatever stands that way; returns that.
    std::optional<Hit> GoToWall(glm::vec3 direction, unsigned layers) const;
    void Stop() const;

    /// Each frame a part of the way that is left: the faster, the larger the speed.
    static void Turn(Object&, glm::vec3 towards, float speed);

    /// Sets durationComplete after so many seconds. It isn't stopped with the task, so it may end the next run early.
    void StartTimer(float seconds);
    bool durationComplete = false;

private:
    Routine Complete(float seconds);

    // On the same object, and gone with it
    Enemy* enemy = nullptr;
    NavAgent* agent = nullptr;
    EnemyAttack* attack = nullptr;
};

inline TaskStatus Answer(bool yes) {
    return yes ? TaskStatus::Success : TaskStatus::Failure;
}
/// Of something to be done.
inline TaskStatus DoneWhen(bool done) {
    return done ? TaskStatus::Success : TaskStatus::Running;
}
