#include "engine/behaviour/TreeNode.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/behaviour/BehaviourTree.h"
#include "engine/world/Types.h"

using enum TaskStatus;

const TreeNode::Rule* TreeNode::FindRule(std::string_view name) {
    static constexpr Rule rules[] = {
        {"sequence", Sequence, false}, {"selector", Selector, false}, {"random", Random, false},
        {"shuffle", Shuffle, false},   {"parallel", Parallel, false}, {"repeat", Repeat, true},
        {"invert", Invert, true},      {"succeed", Succeed, true},
    };
    for (auto& rule : rules)
        if (rule.name == name) return &rule;
    return nullptr;
}

// ---- running

TaskStatus TreeNode::Tick() {
    if (condition && !(held = ConditionHolds())) {
        Stop(true);
        return Failure;
    }
    bool started = true;
    if (!running) {
        running = true;
        at = 0;
        rounds = 0;
        for (auto& child : children) child.result = Running;
        if (task) started = Call(&TreeTask::OnStart);
    }
    auto status = !running ? Inactive : !started ? Failure : task ? TickTask() : rule->step(*this);
    if (!running) return Inactive;  // the task has stopped its own tree
    if (status != Running) Stop();
    return status;
}

void TreeNode::Stop(bool aborted) {
    if (!std::exchange(running, false)) return;
    for (auto& child : children) child.Stop(aborted);
    if (!task) return;
    if (aborted) Call(&TreeTask::OnAbort);
    Call(&TreeTask::OnEnd);
}

bool TreeNode::ConditionHolds() {
    auto status = condition->Tick();
    condition->Stop();
    return status == Success;
}

/// Logs the exception that a task has thrown, but only the first time. The task then fails.
void TreeNode::LogFailure() {
    if (!std::exchange(failureLogged, true)) Log::Caught(task->Tree().Describe() + ", " + taskName);
}

bool TreeNode::Call(void (TreeTask::*hook)()) {
    try {
        (task.get()->*hook)();
        return true;
    } catch (...) {
        LogFailure();
        return false;
    }
}

TaskStatus TreeNode::TickTask() {
    try {
        return task->OnTick();
    } catch (...) {
        LogFailure();
        return Failure;
    }
}

void TreeNode::TellRunning(const std::function<void(TreeTask&)>& tell) {
    if (!running) return;
    if (task) tell(*task);
    for (auto& child : children) child.TellRunning(tell);
}

// ---- rules

/// Runs the children one after the other, until one fails.
TaskStatus TreeNode::Sequence(TreeNode& node) {
    for (; node.at < node.children.size(); ++node.at) {
        auto status = node.children[node.at].Tick();
        if (status != Success) return status;
    }
    return Success;
}

/// Runs the first child that doesn't fail. A child with a condition interrupts the children after it as soon as its
/// condition holds.
TaskStatus TreeNode::Selector(TreeNode& node) {
    for (std::size_t i = 0; i < node.at; ++i) {
        auto& above = node.children[i];
        if (!above.condition || std::exchange(above.held, above.ConditionHolds()) || !above.held) continue;
        if (node.at < node.children.size()) node.children[node.at].Stop(true);
        node.at = i;
    }
    for (; node.at < node.children.size(); ++node.at) {
        auto status = node.children[node.at].Tick();
        if (status != Failure) return status;
    }
    return Failure;
}

/// Runs one random child.
TaskStatus TreeNode::Random(TreeNode& node) {
    if (node.children.empty()) return Failure;
    if (node.rounds++ == 0) node.at = std::size_t(Engine::Random().Range(0, int(node.children.size())));
    return node.children[node.at].Tick();
}

/// Runs the children in random order, until one fails. Each time, another one than the last comes first. So none runs
/// twice in a row, and the last child of the file never begins.
TaskStatus TreeNode::Shuffle(TreeNode& node) {
    const int count = int(node.children.size());
    if (node.rounds++ == 0)
        for (int i = 0; i < count; ++i) {
            int below = i == 0 ? count - 1 : count;
            std::swap(node.children[std::size_t(i)], node.children[std::size_t(Engine::Random().Range(i, below))]);
        }
    return Sequence(node);
}

/// Runs all children at once, until all have succeeded or one has failed. With `until: any`, one success is enough;
/// with `until: first`, only the first child counts.
TaskStatus TreeNode::Parallel(TreeNode& node) {
    for (auto& child : node.children)
        if (child.result == Running) {
            child.result = child.Tick();
            if (child.result == Inactive) return Inactive;
        }
    if (node.children.empty()) return Success;
    if (node.until == "first") return node.children.front().result;
    auto decides = node.until == "any" ? Success : Failure, otherwise = node.until == "any" ? Failure : Success;
    bool someRun = false;
    for (auto& child : node.children) {
        if (child.result == decides) return decides;
        someRun |= child.result == Running;
    }
    return someRun ? Running : otherwise;
}

/// Repeats its child: endlessly, a number of `times`, or until it succeeds or fails. Each round starts in a new tick.
TaskStatus TreeNode::Repeat(TreeNode& node) {
    auto status = node.children.front().Tick();
    if (status == Running || status == Inactive) return status;
    if (node.until == (status == Success ? "success" : "failure")) return Success;
    return node.times > 0 && ++node.rounds >= node.times ? status : Running;
}

TaskStatus TreeNode::Invert(TreeNode& node) {
    auto status = node.children.front().Tick();
    return status == Success ? Failure : status == Failure ? Success : status;
}

TaskStatus TreeNode::Succeed(TreeNode& node) {
    auto status = node.children.front().Tick();
    return status == Failure ? Success : status;
}

// ---- copies

void TreeNode::EachShared(const std::function<void(SharedParameter&)>& visit) {
    if (condition) condition->EachShared(visit);
    for (auto& child : children) child.EachShared(visit);
    if (task)
        type->EachField(self, [&](const Field& field, void* place) {
            if (field.type().name == SharedParameter::TypeName) visit(*static_cast<SharedParameter*>(place));
        });
}

TreeNode TreeNode::CopyFor(BehaviourTree& tree) const {
    TreeNode copy;
    copy.rule = rule;
    copy.until = until;
    copy.times = times;
    if (condition) copy.condition = std::make_unique<TreeNode>(condition->CopyFor(tree));
    for (auto& child : children) copy.children.push_back(child.CopyFor(tree));
    if (!task) return copy;
    auto made = Engine::Types().Make<TreeTask>(taskName);
    copy.taskName = taskName;
    copy.task = std::move(made.thing);
    copy.self = made.self;
    copy.type = made.type;
    copy.task->tree = &tree;
    CopyFields(copy.self, self, *type);
    copy.EachShared([&](SharedParameter& parameter) { parameter.BindTo(tree.variables, Engine::TreeVariables()); });
    copy.Call(&TreeTask::OnCreate);
    return copy;
}
