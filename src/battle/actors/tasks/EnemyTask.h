#pragma once

#include "battle/actors/enemies/EnemyParts.h"
#include "engine/behaviour/TreeTask.h"

/// A task of a behaviour tree that uses the components of its enemy.
class EnemyTask : public TreeTask, protected EnemyParts {
public:
    void OnCreate() override;

protected:
    /// Returns a function that reads the variable each time it is called.
    static TargetSource ObjectIn(const SharedObject& variable) {
        return [&variable] { return variable->Get(); };
    }
    /// Sets `durationComplete` after `seconds`. A timer from an earlier run of the task no longer counts.
    void StartTimer(float seconds);
    bool durationComplete = false;

    Component& Runner() const;

private:
    Routine Complete(float seconds, int timer);
    int lastTimer = 0;
};

inline TaskStatus Answer(bool yes) {
    return yes ? TaskStatus::Success : TaskStatus::Failure;
}
/// The status of a task that runs until something is done.
inline TaskStatus DoneWhen(bool done) {
    return done ? TaskStatus::Success : TaskStatus::Running;
}

/// A task that only runs an action or a decision, its `rule`. Each subclass creates the rule in OnCreate(), by calling
/// Wrap().
template <class Rule>
class WrappingTask : public EnemyTask {
public:
    void OnStart() override { rule->Enter(); }
    void OnEnd() override { rule->Exit(); }

protected:
    template <class... Arguments>
    void Wrap(Arguments... arguments) {
        EnemyTask::OnCreate();
        rule.emplace(std::move(arguments)...).Initialize(Runner());
    }
    std::optional<Rule> rule;
};

/// Executes an action each frame, until the tree ends the task or IsDone() is true.
template <class Action>
class ActionTask : public WrappingTask<Action> {
public:
    TaskStatus OnTick() override {
        this->rule->Execute();
        return DoneWhen(IsDone());
    }

protected:
    virtual bool IsDone() const { return false; }
};

template <class Decision>
class DecisionTask : public WrappingTask<Decision> {
public:
    TaskStatus OnTick() override { return Answer(this->rule->Decide()); }
};
