#include "engine/behaviour/BehaviourTree.h"

#include "engine/base/Guarded.h"
#include "engine/behaviour/FlagTasks.h"
#include "engine/world/HiddenScene.h"
#include "engine/world/Types.h"

void RegisterBehaviour(Types& types) {
    types.Add<Behaviour>();
    types.Add<BehaviourTree>();
    types.Add<FlagIs>();
    types.Add<SetFlag>();
}

Object& TreeTask::Owner() const {
    return tree->Owner();
}

RoutineHandle TreeTask::Run(Routine routine) {
    return tree->Run(std::move(routine));
}

void BehaviourTree::Start() {
    running = behaviour && IsWorking();
}

void BehaviourTree::Stop() {
    running = false;
    if (root) root->Stop();
}

void BehaviourTree::SetBehaviour(std::shared_ptr<Behaviour> next) {
    Stop();
    EndRoutines();
    if (root) retired.push_back(std::move(root));
    behaviour = std::move(next);
}

void BehaviourTree::OnEnable() {
    if (startWhenEnabled) Start();
}

void BehaviourTree::OnDisable() {
    Stop();
    // The routines of a hidden scene continue when it is shown again. Those of this tree must not, as their tasks end.
    if (HiddenScene::Holds(Owner())) EndRoutines();
}

void BehaviourTree::OnFrame() {
    retired.clear();
    if (!running) return;
    if (!root) {
        variables.Take(behaviour->variables);
        root = std::make_unique<TreeNode>(behaviour->root.CopyFor(*this));
    }
    auto status = root->Tick();
    if (status == TaskStatus::Success || status == TaskStatus::Failure) running = false;
}

void BehaviourTree::Tell(void (TreeTask::*hook)(Object&), Object& other) {
    if (!root) return;
    root->TellRunning([&](TreeTask& task) { Guarded(*this, [&] { (task.*hook)(other); }); });
}

void BehaviourTree::OnTriggerEnter(Object& other) {
    Tell(&TreeTask::OnTriggerEnter, other);
}
void BehaviourTree::OnTriggerExit(Object& other) {
    Tell(&TreeTask::OnTriggerExit, other);
}
void BehaviourTree::OnCollisionEnter(Object& other) {
    Tell(&TreeTask::OnCollisionEnter, other);
}
