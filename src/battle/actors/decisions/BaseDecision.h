#pragma once

#include <functional>

class Component;

/// A yes-or-no question about a fighter, as a plain object that behaviour trees and StateControllers share.
class BaseDecision {
public:
    virtual ~BaseDecision() = default;

    virtual void Initialize(Component& /* owner */) {}
    virtual void Enter() {}
    virtual void Exit() {}
    virtual bool Decide() = 0;

    std::function<void()> OnSuccess, OnFail;  ///< Decide() calls one of them, depending on its answer

protected:
    bool Tell(bool answer) const {
        if (auto& listener = answer ? OnSuccess : OnFail) listener();
        return answer;
    }
};
