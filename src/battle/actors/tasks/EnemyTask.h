#pragma once

#include "battle/actors/enemies/EnemyParts.h"
#include "engine/behaviour/TreeTask.h"

/// A task with the parts of its fighter at hand.
class EnemyTask : public TreeTask, protected EnemyParts {
public:
    void OnCreate() override;

protected:
    /// Whoever the variable holds when it is asked.
    static TargetSource Whoever(const SharedObject& variable) {
        return [&variable] { return variable->Get(); };
    }
    /// Sets durationComplete after so many seconds. It isn't stopped with the task, so it may end the next run early.
    void StartTimer(float seconds);
    bool durationComplete = false;

    Component& Runner() const;

private:
    Routine Complete(float seconds);
};

inline TaskStatus Answer(bool yes) {
    return yes ? TaskStatus::Success : TaskStatus::Failure;
}
/// Of something to be done.
inline TaskStatus DoneWhen(bool done) {
    return done ? TaskStatus::Success : TaskStatus::Running;
}

/// A task whose rule stands in an action or a decision, which it makes with `Wrap` when it is created.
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

/// Goes on until the tree ends it, unless the task knows when it is done.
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
