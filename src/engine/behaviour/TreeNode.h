#pragma once

#include <functional>
#include <memory>

#include "engine/behaviour/TreeTask.h"

/// A node of a behaviour tree: a task, or a rule for the nodes below it. Each tick continues where the last one
/// stopped.
class TreeNode {
public:
    struct Rule {
        std::string_view name;
        TaskStatus (*step)(TreeNode&);
        bool oneChild;
    };
    /// Finds "sequence", "selector", "repeat" ...; nullptr when there is no rule of that name.
    static const Rule* FindRule(std::string_view name);

    /// Returns `Inactive` when one of its tasks has stopped the tree.
    TaskStatus Tick();
    void Stop(bool aborted = false);
    void TellRunning(const std::function<void(TreeTask&)>&);
    /// A copy of the node for one tree, with tasks of its own that are bound to the tree's variables.
    TreeNode CopyFor(BehaviourTree&) const;
    void EachShared(const std::function<void(SharedParameter&)>&);

    const Rule* rule = nullptr;  ///< nullptr when the node is a task
    std::vector<TreeNode> children;
    std::unique_ptr<TreeNode> condition;  ///< the node runs only as long as this holds
    std::string until;
    int times = 0;

    std::string taskName;
    std::unique_ptr<TreeTask> task;
    void* self = nullptr;  // the address of `task` as its own class, which `type` describes
    const Type* type = nullptr;

private:
    static TaskStatus Sequence(TreeNode&);
    static TaskStatus Selector(TreeNode&);
    static TaskStatus Random(TreeNode&);
    static TaskStatus Parallel(TreeNode&);
    static TaskStatus Repeat(TreeNode&);
    static TaskStatus Invert(TreeNode&);
    static TaskStatus Succeed(TreeNode&);
    static TaskStatus Fail(TreeNode&);

    bool ConditionHolds();
    bool Call(void (TreeTask::*hook)());
    TaskStatus TickTask();
    void LogFailure();

    bool running = false, held = false, failureLogged = false;
    std::size_t at = 0;
    int rounds = 0;
    TaskStatus result = TaskStatus::Running;  // below a `parallel` node: how this one ended
};
