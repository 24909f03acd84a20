#pragma once

#include <functional>
#include <memory>

#include "engine/base/Disposable.h"

/// Ends something by an action of its own, each time it is disposed.
class Unsubcriber : public IDisposable {
public:
    explicit Unsubcriber(std::function<void()> unsubscribe = {}) : m_unsubscribe(std::move(unsubscribe)) {}
    void SetAction(std::function<void()> unsubscribe) { m_unsubscribe = std::move(unsubscribe); }
    void Dispose() override {
        auto call = m_unsubscribe;  // it may let go of this very handle
        if (call) call();
    }

private:
    std::function<void()> m_unsubscribe;
};
