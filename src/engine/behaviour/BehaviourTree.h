#pragma once

#include "engine/behaviour/Behaviour.h"
#include "engine/world/Component.h"

/// Runs a behaviour on its object, one tick a frame.
class BehaviourTree : public Component {
public:
    /// Starts the tree from its beginning, unless it is running.
    void Start();
    /// Stops the tree and its running tasks.
    void Stop();
    /// Whether the tree is running. False once it has succeeded or failed as a whole.
    bool IsRunning() const { return running; }

    const std::shared_ptr<Behaviour>& Current() const { return behaviour; }
    void SetBehaviour(std::shared_ptr<Behaviour>);

    TreeVariables variables;
    bool startWhenEnabled = true;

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
    // Replaced trees. They are deleted in the next frame, since a task may call SetBehaviour() for its own tree.
    std::vector<std::unique_ptr<TreeNode>> retired;
    bool running = false;

public:
    FIELDS(BehaviourTree, behaviour, startWhenEnabled)
};

class Types;
void RegisterBehaviour(Types&);
