#pragma once

#include <functional>

#include "engine/base/Disposable.h"
#include "engine/base/Log.h"

/// A handle that calls a function when it is disposed. In `Disposables`, it makes sure that an ability's changes are
/// undone.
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
