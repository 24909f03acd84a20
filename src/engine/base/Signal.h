#pragma once

#include <functional>
#include <vector>

#include "engine/base/Disposable.h"
#include "engine/base/Log.h"

/// An event. Raise() calls the listeners immediately, in the order in which they subscribed. A listener may subscribe,
/// unsubscribe, raise the signal again or destroy its owner. Listeners that subscribe during Raise() are first called
/// the next time.
template <class... Args>
class Signal {
public:
    Signal() = default;
    Signal(const Signal&) {}  // a copy starts without listeners
    Signal& operator=(const Signal&) { return *this; }

    Handle Subscribe(std::function<void(Args...)> call) {
        if (!list) list = std::make_shared<List>();
        auto listener = std::make_shared<Listener>();
        listener->call = std::move(call);
        listener->list = list;
        list->listeners.push_back(listener);
        return listener;
    }

    void Raise(Args... args) const {
        if (!list || list->listeners.empty()) return;
        auto raised = list;  // keeps the list if a listener destroys the signal
        ++raised->depth;
        for (std::size_t i = 0, count = raised->listeners.size(); i < count; ++i) {
            auto& listener = *raised->listeners[i];
            if (!listener.alive) continue;
            try {
                listener.call(args...);
            } catch (...) {
                Log::Caught("a listener failed");
            }
        }
        if (--raised->depth == 0) raised->RemoveDead();
    }

    /// Drops all listeners.
    void Clear() {
        if (!list) return;
        for (auto& listener : std::vector(list->listeners)) listener->Dispose();
    }
    std::size_t Count() const { return list ? list->listeners.size() : 0; }

private:
    struct Listener;
    struct List {
        std::vector<std::shared_ptr<Listener>> listeners;
        int depth = 0;
        bool hasDead = false;
        void RemoveDead() {
            if (depth == 0 && std::exchange(hasDead, false))
                std::erase_if(listeners, [](auto& listener) { return !listener->alive; });
        }
    };
    struct Listener : IDisposable {
        std::function<void(Args...)> call;
        std::weak_ptr<List> list;
        bool alive = true;
        void Dispose() override {
            if (!std::exchange(alive, false)) return;
            if (auto held = list.lock()) {
                held->hasDead = true;
                held->RemoveDead();
            }
        }
    };
    std::shared_ptr<List> list;
};
