#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <limits>
#include <memory>
#include <vector>

#include "engine/base/Disposable.h"
#include "engine/base/Log.h"

/// One kind of event that modules of the game send each other. Publishing calls the listeners at once, in the order in
/// which they subscribed, then those that subscribed for one time only.
///
/// A listener that unsubscribes during an event still receives this event. A listener that subscribes during an event
/// receives only later ones. The listener's owner must keep the handle in its `Disposables`, so that the listener isn't
/// called after the owner was destroyed.
template <class... Payload>
class Channel {
public:
    using Handler = std::function<void(Payload...)>;

    Handle Subscribe(Handler handler) { return listeners->Add(std::move(handler)); }
    Handle Once(Handler handler) { return onceListeners->Add(std::move(handler)); }

    /// If a listener throws, the listeners after it aren't called. If the event has a payload, the error is logged and
    /// the one-time listeners are still called. If not, Publish() throws the error, and the one-time listeners stay
    /// subscribed.
    void Publish(Payload... payload) {
        auto ordinary = listeners, once = onceListeners;  // keeps the lists if a listener destroys the channel
        if constexpr (sizeof...(Payload) == 0) {
            ordinary->Call();
        } else {
            try {
                ordinary->Call(payload...);
            } catch (...) {
                Log::Caught("a listener failed");
            }
        }
        once->Call(payload...);
        once->Clear();
    }

private:
    static constexpr std::int64_t forGood = std::numeric_limits<std::int64_t>::max();

    struct List;
    struct Listener : IDisposable {
        Handler handler;
        std::weak_ptr<List> list;
        std::int64_t lastRound = forGood;  // the number of the last Call() that may still reach this listener
        void Dispose() override {
            auto held = list.lock();
            if (!held || lastRound != forGood) return;
            lastRound = held->rounds;
            held->RemoveGone();
        }
        void DisposeWithOwner() override {
            Dispose();
            lastRound = 0;
        }
    };

    struct List : std::enable_shared_from_this<List> {
        std::vector<std::shared_ptr<Listener>> all;
        std::int64_t rounds = 0;
        int running = 0;

        Handle Add(Handler handler) {
            auto listener = std::make_shared<Listener>();
            listener->handler = std::move(handler);
            listener->list = this->weak_from_this();
            all.push_back(listener);
            return listener;
        }
        void Call(Payload... payload) {
            if (all.empty()) return;
            struct Round {
                List& list;
                std::int64_t number = ++list.rounds;
                explicit Round(List& list) : list(list) { ++list.running; }
                ~Round() {
                    --list.running;
                    list.RemoveGone();
                }
            } round(*this);
            for (std::size_t i = 0, count = all.size(); i < count; ++i) {
                auto& listener = *all[i];  // stays valid: RemoveGone() waits until no Call() is running
                if (listener.lastRound >= round.number) listener.handler(payload...);
            }
        }
        void Clear() {
            for (auto& listener : all) listener->lastRound = std::min(listener->lastRound, rounds);
            RemoveGone();
        }
        void RemoveGone() {
            if (running == 0) std::erase_if(all, [](auto& listener) { return listener->lastRound != forGood; });
        }
    };

    std::shared_ptr<List> listeners = std::make_shared<List>(), onceListeners = std::make_shared<List>();
};
