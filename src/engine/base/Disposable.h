#pragma once

#include <memory>
#include <utility>
#include <vector>

/// Something that can be ended early: a subscription, a timer or a routine.
class IDisposable {
public:
    virtual ~IDisposable() = default;
    virtual void Dispose() = 0;
    /// Called instead of Dispose() when the owner is destroyed. The owner must not be called any more, not even by an
    /// event that is just being published.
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
