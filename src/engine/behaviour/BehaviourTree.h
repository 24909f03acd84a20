#pragma once

#include "engine/behaviour/Behaviour.h"
#include "engine/world/Component.h"

/// Runs a behaviour on its object, one tick a frame.
class BehaviourTree : public Component {
public:
    /// From its beginning; while it runs, nothing happens.
    void Start();
    /// The tasks that run are ended.
    void Stop();
    /// A tree that came to its end doesn't run any more.
    bool IsRunning() const { return running; }

    const std::shared_ptr<Behaviour>& Current() const { return behaviour; }
    void SetBehaviour(std::shared_ptr<Behaviour>);

    TreeVariables variables;
    bool startWhenEnabled = true, restartWhenComplete = false;

    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;
    void OnTriggerEnter(Object& other) override;
    void OnTriggerExit(Object& other) override;
    void OnCollisionEnter(Object& other) override;

private:
    void Tell(void (TreeTask::*hook)(Object&), Object& other);

    std::shared_ptr<Behaviour> behaviour;
    std::unique_ptr<TreeNode> root;
    std::vector<std::unique_ptr<TreeNode>> retired;  // a task may have changed the behaviour that it belongs to
    bool running = false;

public:
    FIELDS(BehaviourTree, behaviour, startWhenEnabled, restartWhenComplete)
};

class Types;
void RegisterBehaviour(Types&);
