#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <limits>
#include <memory>
#include <vector>

#include "engine/base/Disposable.h"
#include "engine/base/Log.h"

/// One kind of event that rooms of the game tell each other. Publishing calls the listeners at once, in the order in
/// which they subscribed, then those who wanted to hear it only once.
///
/// Who leaves while an event is being told still hears it to its end, and who joins hears the next one. A listener that
/// dies with its owner must not be called again: the owner keeps the handle in its `Disposables`.
template <class... Payload>
class Channel {
public:
    using Handler = std::function<void(Payload...)>;

    Handle Subscribe(Handler handler) { return listeners->Add(std::move(handler)); }
    Handle Once(Handler handler) { return onceListeners->Add(std::move(handler)); }

    /// A failing listener ends the round for those after it. With a payload that is logged; without one it reaches the
    /// publisher, and the once-listeners stay for the next time.
    void Publish(Payload... payload) {
        auto ordinary = listeners, once = onceListeners;  // a listener may destroy the channel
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
        std::int64_t lastRound = forGood;  // the newest one that may still call it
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
                auto& listener = *all[i];  // stays where it is, and alive, until the last round is over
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
