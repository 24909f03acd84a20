#pragma once

#include "engine/behaviour/Shared.h"
#include "engine/flow/Routine.h"

class BehaviourTree;

enum class TaskStatus { Inactive, Failure, Success, Running };

/// A leaf of a behaviour tree: an action, or a condition to check. Its FIELDS are the parameters in the tree's file.
/// Each tree has its own instance of a task, whose members aren't reset when the task starts again.
class TreeTask {
public:
    using Family = TreeTask;
    virtual ~TreeTask() = default;

    /// Called when the tree's file is read. Throws if the parameters make no sense.
    virtual void Check() const {}
    virtual void OnCreate() {}  ///< called once, before the tree first runs
    virtual void OnStart() {}   ///< called each time the task begins
    virtual TaskStatus OnTick() { return TaskStatus::Success; }
    virtual void OnAbort() {}  ///< called when a condition of the tree interrupts the task; OnEnd follows
    virtual void OnEnd() {}    ///< called when the task is done or interrupted, or the tree stops

    // Called for contacts of the tree's object while the task runs
    virtual void OnTriggerEnter(Object&) {}
    virtual void OnTriggerExit(Object&) {}
    virtual void OnCollisionEnter(Object&) {}

protected:
    BehaviourTree& Tree() const { return *tree; }
    Object& Owner() const;
    /// Runs a routine on the BehaviourTree component, so that it continues when this task ends or is interrupted.
    RoutineHandle Run(Routine);

private:
    friend class TreeNode;
    BehaviourTree* tree = nullptr;
};
