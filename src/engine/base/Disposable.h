#pragma once

#include <memory>
#include <utility>
#include <vector>

/// Something under way that can be ended early: a subscription, a timer, a routine.
class IDisposable {
public:
    virtual ~IDisposable() = default;
    virtual void Dispose() = 0;
    /// Called when the owner is being destroyed: from now on nothing may call it, not even a signal that is being
    /// raised.
    virtual void DisposeWithOwner() { Dispose(); }
};

/// Refers to something under way. Dropping the handle doesn't end it; an empty handle is accepted wherever handles are.
using Handle = std::shared_ptr<IDisposable>;

/// Keeps handles and ends them all with its owner.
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
