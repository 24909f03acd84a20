#pragma once

#include <memory>
#include <utility>
#include <vector>

/// Something under way that can be ended early: a subscription, a timer, a routine.
class IDisposable {
public:
    virtual ~IDisposable() = default;
    virtual void Dispose() = 0;
    /// Its owner is going: nothing of it may be called any more, not even by an event that is being told right now.
    virtual void DisposeWithOwner() { Dispose(); }
};

/// Knows something under way. Dropping the handle ends nothing; an empty one is fine wherever handles are kept.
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
