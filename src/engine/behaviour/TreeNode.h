#pragma once

#include <functional>
#include <memory>

#include "engine/behaviour/TreeTask.h"

/// A node of a behaviour tree: a task, or a rule that decides which of its child nodes run. Each tick continues where
/// the last one stopped.
class TreeNode {
public:
    struct Rule {
        std::string_view name;
        TaskStatus (*step)(TreeNode&);
        bool oneChild;
    };
    /// Finds a rule by its name, such as "sequence" or "repeat"; nullptr if there is none.
    static const Rule* FindRule(std::string_view name);

    /// Returns `Inactive` if a task of this node has stopped the tree.
    TaskStatus Tick();
    void Stop(bool aborted = false);
    void TellRunning(const std::function<void(TreeTask&)>&);
    /// Copies the node for one tree. The copy has its own tasks, which use the variables of this tree.
    TreeNode CopyFor(BehaviourTree&) const;
    void EachShared(const std::function<void(SharedParameter&)>&);

    const Rule* rule = nullptr;  ///< nullptr if the node is a task
    std::vector<TreeNode> children;
    std::unique_ptr<TreeNode> condition;  ///< the node runs only as long as this condition holds
    std::string until;
    int times = 0;

    std::string taskName;
    std::unique_ptr<TreeTask> task;
    void* self = nullptr;  // points to the same task as `task`, but as the class that `type` describes
    const Type* type = nullptr;

private:
    static TaskStatus Sequence(TreeNode&);
    static TaskStatus Selector(TreeNode&);
    static TaskStatus Random(TreeNode&);
    static TaskStatus Shuffle(TreeNode&);
    static TaskStatus Parallel(TreeNode&);
    static TaskStatus Repeat(TreeNode&);
    static TaskStatus Invert(TreeNode&);
    static TaskStatus Succeed(TreeNode&);

    bool ConditionHolds();
    bool Call(void (TreeTask::*hook)());
    TaskStatus TickTask();
    void LogFailure();

    bool running = false, held = false, failureLogged = false;
    std::size_t at = 0;
    int rounds = 0;
    TaskStatus result = TaskStatus::Running;  // for a child of a `parallel` node: how it has ended, or Running
};
