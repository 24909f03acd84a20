#pragma once

#include <functional>

class Component;

/// A question about a fighter, as a plain object: trees and states ask the same ones.
class BaseDecision {
public:
    virtual ~BaseDecision() = default;

    virtual void Initialize(Component& /* owner */) {}
    virtual void Enter() {}
    virtual void Exit() {}
    virtual bool Decide() = 0;

    std::function<void()> OnSuccess, OnFail;  ///< one of them hears each answer

protected:
    bool Tell(bool answer) const {
        if (auto& listener = answer ? OnSuccess : OnFail) listener();
        return answer;
    }
};
