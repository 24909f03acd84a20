#pragma once

#include <functional>

#include "engine/base/Disposable.h"
#include "engine/base/Log.h"

/// A handle whose end does something, once: for lists of what is to be undone.
class AtEnd : public IDisposable {
public:
    explicit AtEnd(std::function<void()> work) : work(std::move(work)) {}
    void Dispose() override {
        if (!work) return;
        try {
            std::exchange(work, nullptr)();
        } catch (...) {
            Log::Caught("undoing an ability");
        }
    }

private:
    std::function<void()> work;
};
