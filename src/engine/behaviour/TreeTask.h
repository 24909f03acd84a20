#pragma once

#include "engine/behaviour/Shared.h"
#include "engine/flow/Routine.h"

class BehaviourTree;

enum class TaskStatus { Inactive, Failure, Success, Running };

/// A leaf of a behaviour tree: something to do, or a question. Its FIELDS are what the tree's file sets. One instance
/// belongs to one tree for good, so what it remembers is still there when it runs again.
class TreeTask {
public:
    using Family = TreeTask;
    virtual ~TreeTask() = default;

    /// Called when the tree's file is read: throws for parameters that make no sense.
    virtual void Check() const {}
    virtual void OnCreate() {}  ///< once, before its tree first runs
    virtual void OnStart() {}   ///< each time it begins
    virtual TaskStatus OnTick() { return TaskStatus::Success; }
    virtual void OnAbort() {}  ///< a condition of the tree interrupts it; OnEnd follows
    virtual void OnEnd() {}    ///< done, interrupted, or the whole tree stops

    // Contacts of the tree's object, while the task runs
    virtual void OnTriggerEnter(Object&) {}
    virtual void OnTriggerExit(Object&) {}
    virtual void OnCollisionEnter(Object&) {}

protected:
    BehaviourTree& Tree() const { return *tree; }
    Object& Owner() const;
    /// Runs a routine on the tree's component, so that it continues when this task ends or is interrupted.
    RoutineHandle Run(Routine);

private:
    friend class TreeNode;
    BehaviourTree* tree = nullptr;
};
