#pragma once

#include <memory>
#include <utility>
#include <vector>

/// Something that can be ended early: a subscription, a timer or a routine.
class IDisposable {
public:
    virtual ~IDisposable() = default;
    virtual void Dispose() = 0;
    /// Called when the owner is destroyed. From now on nothing may call the owner, not even a signal that is being
    /// raised.
    virtual void DisposeWithOwner() { Dispose(); }
};

/// Refers to a subscription, timer or routine. Dropping the handle doesn't end it. Functions that take a handle accept
/// an empty one.
using Handle = std::shared_ptr<IDisposable>;

/// Keeps handles, and ends what they refer to when it is destroyed with its owner.
class Disposables {
public:
    Disposables() = default;
    Disposables(const Disposables&) = delete;
    Disposables& operator=(const Disposables&) = delete;
    ~Disposables() { Dispose(); }

    void operator+=(Handle handle) {
        if (handle) handles.push_back(std::move(handle));
    }
    void Dispose() {
        auto ending = std::exchange(handles, {});
        for (auto& handle : ending) handle->DisposeWithOwner();
    }

private:
    std::vector<Handle> handles;
};
