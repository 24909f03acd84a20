/*
 * Runs a state machine in which each state owns its actions and decisions, and the controller
 * passes Update() on to the current state. States are filled through AddState(), AddAction() and
 * AddDecision(), ChangeState() picks one, and Update() enters and executes it. A state refers back
 * to its controller to get the owner with which it initializes its actions and decisions.
 * Listeners of a decision may call ChangeState() while the state executes.
 */
#pragma once

#include <fmt/format.h>

#include <map>
#include <memory>
#include <vector>

#include "battle/actors/actions/BaseAction.h"
#include "battle/actors/decisions/BaseDecision.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"

template <class T>
class BaseState;

template <class T>
class IStateController {
public:
    virtual ~IStateController() = default;
    virtual Component& Owner() const = 0;
    virtual void SetOwner(Component&) = 0;
    virtual BaseState<T>& AddState(T stateName) = 0;
    virtual void ChangeState(T stateName) = 0;
    virtual void Update() = 0;
};

/// One state of a StateController. Each frame it executes its actions and asks its decisions, whose OnSuccess and
/// OnFail can change the state.
template <class T>
class BaseState {
public:
    explicit BaseState(IStateController<T>& controller) : controller(controller) {}

    BaseState& AddAction(std::unique_ptr<BaseAction> action) {
        actions.emplace_back(std::move(action))->Initialize(controller.Owner());
        return *this;
    }
    BaseState& AddDecision(std::unique_ptr<BaseDecision> decision) {
        decisions.emplace_back(std::move(decision))->Initialize(controller.Owner());
        return *this;
    }

    void Enter() {
        for (auto& action : actions) action->Enter();
        for (auto& decision : decisions) decision->Enter();
    }
    void Exit() {
        for (auto& action : actions) action->Exit();
        for (auto& decision : decisions) decision->Exit();
    }
    // Actions come first, so a decision that changes the state does so after this frame's actions.
    // The new state is entered at once, but executes for the first time in the next Update().
    void Execute() {
        for (auto& action : actions) action->Execute();
        for (auto& decision : decisions) decision->Decide();
    }

private:
    std::vector<std::unique_ptr<BaseAction>> actions;
    std::vector<std::unique_ptr<BaseDecision>> decisions;
    IStateController<T>& controller;
};

/// A state machine, simpler than a behaviour tree. No fighter of the game uses it. Its owner calls Update() each frame;
/// the first call enters the state that ChangeState() has chosen.
template <class T>
class StateController : public IStateController<T> {
public:
    explicit StateController(Component& owner) : owner(&owner) {}

    Component& Owner() const override { return *owner; }
    // Reaches just the actions and decisions added from now on; earlier ones were already
    // initialized with the previous owner.
    void SetOwner(Component& next) override { owner = &next; }

    BaseState<T>& AddState(T stateName) override {
        // The state keeps a reference to `*this`, so the controller must stay at its address once
        // it has states.
        auto [state, isNew] = states.try_emplace(stateName, *this);
        if (!isNew) throw Error(fmt::format("There is a state {} already", stateName));
        return state->second;
    }

    void ChangeState(T stateName) override {
        auto next = states.find(stateName);
        if (next == states.end()) return Log::Warning(fmt::format("Please add state: {}", stateName));
        // Choosing the current state again does nothing: it isn't left and entered anew, so a
        // TimerDecision in it runs on.
        if (currentState == &next->second) return;
        // Before the first Update() a change merely replaces the choice. After ChangeState(A) and
        // ChangeState(B), the first Update() enters B, and A is neither entered nor left.
        if (currentState && initialized) currentState->Exit();
        currentState = &next->second;
        if (initialized) currentState->Enter();
    }

    void Update() override {
        // `initialized` is set before Enter() runs, so a ChangeState() called from there already
        // leaves and enters states properly.
        if (!std::exchange(initialized, true) && currentState) currentState->Enter();
        if (currentState) currentState->Execute();
    }

private:
    BaseState<T>* currentState = nullptr;
    // A map doesn't move its elements when others are added, so `currentState` and the references
    // returned by AddState() stay valid.
    std::map<T, BaseState<T>> states;
    bool initialized = false;
    Component* owner;
};
