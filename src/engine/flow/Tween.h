#pragma once

#include <type_traits>
#include <vector>

#include "engine/flow/Routine.h"
#include "engine/flow/TweenState.h"

class Time;

/// A change over time. This is its handle: the tween continues when the handle is dropped, and ends silently when its
/// target is destroyed. It starts by itself, reads its starting value at its first step and runs on real time:
///
///     MoveTo(door, {0, 2, 0}, 0.5f).Ease(Ease::OutBack).OnComplete([this] { Open(); });
///     co_await TweenTo(*this, alpha, 0.f, 0.2f);
class Tween {
public:
    static constexpr int Endless = TweenState::Endless;

    Tween() = default;
    /// Starts the tween.
    Tween(const Mortal& target, std::shared_ptr<TweenState>, float seconds);

    Tween& Ease(::Ease);
    Tween& Ease(std::function<float(float)> curve);  ///< also takes a Curve
    Tween& Delay(float seconds);
    Tween& Loop(int times = Endless);
    Tween& Yoyo(int times = Endless);  ///< every second time backwards
    Tween& InGameTime();
    /// Also ends the tween when this object or component is destroyed: for callbacks that belong to another one than
    /// the target.
    Tween& BoundTo(const Mortal&);
    Tween& OnUpdate(std::function<void()>);
    Tween& OnComplete(std::function<void()>);
    Tween& OnEnd(std::function<void()>);  ///< when it has completed or was killed

    Tween& Pause();
    Tween& Play();
    void Kill();      ///< ends it where it is now
    void Complete();  ///< jumps to its end, and calls all that was due until then
    bool IsRunning() const { return state && !state->IsGone() && !state->reached; }
    float Length() const { return state ? float(state->Length()) : 0; }  ///< with delay and loops
    operator Handle() const { return state; }

    struct Awaiter;
    /// A routine that awaits a tween continues in the frame in which that ends, for whatever reason.
    Awaiter operator co_await() const;

protected:
    friend class Sequence;
    std::shared_ptr<TweenState> state;
};

/// The tween of one value. Call its own functions first in a chain: those of Tween return a plain Tween.
template <class T>
class TweenOf : public Tween {
public:
    TweenOf() = default;
    TweenOf(const Mortal& target, std::shared_ptr<ValueState<T>> value, float seconds)
        : Tween(target, std::move(value), seconds) {}

    /// Sets the value at once, and starts there.
    TweenOf& From(const T& value) {
        Value().StartFrom(value);
        return *this;
    }
    /// Adds an offset to the starting value instead of moving to an end: see PunchBy(), ShakeBy().
    TweenOf& Beside(std::function<T(float part)> offset) {
        Value().offset = std::move(offset);
        return *this;
    }
    /// Changes the end while the tween runs: the value moves there from where it is now, and arrives on time.
    void AimAt(const T& end) {
        if (IsRunning()) Value().AimAt(end);
    }

private:
    ValueState<T>& Value() { return static_cast<ValueState<T>&>(*state); }
};

template <class Get, class Set, class T = std::remove_cvref_t<std::invoke_result_t<Get>>>
TweenOf<T> TweenTo(const Mortal& target, Get get, Set set, std::type_identity_t<T> end, float seconds) {
    auto value = std::make_shared<ValueState<T>>();
    value->get = std::move(get);
    value->set = std::move(set);
    value->to = std::move(end);
    return {target, std::move(value), seconds};
}

/// Changes a field that lives in the target.
template <class T>
TweenOf<T> TweenTo(const Mortal& target, T& field, std::type_identity_t<T> end, float seconds) {
    return TweenTo(
        target, [&field] { return field; }, [&field](const T& value) { field = value; }, std::move(end), seconds);
}

/// From one value to another, when there is only a setter. It is first called at the first step.
template <class T, class Set>
TweenOf<T> TweenBetween(const Mortal& target, T start, std::type_identity_t<T> end, float seconds, Set set) {
    return TweenTo(
        target, [start] { return start; }, std::move(set), std::move(end), seconds);
}

/// Steps every tween. There is one, the engine's.
class Tweens {
public:
    explicit Tweens(Time& time) : time(time) {}

    void RunFrame();
    /// Ends all tweens whose target is exactly this one.
    void Kill(const Mortal& target);
    void Complete(const Mortal& target);
    std::size_t Count() const { return running.size(); }

private:
    friend class Tween;
    void Step(TweenState&);
    std::vector<std::shared_ptr<TweenState>> Of(const Mortal& target) const;

    Time& time;
    std::vector<std::shared_ptr<TweenState>> running;
};

struct Tween::Awaiter {
    std::shared_ptr<TweenState> state;
    bool await_ready() { return !state || state->IsGone() || state->reached; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> sleeper) {
        auto& strand = flow::StrandOf(sleeper);
        strand.Sleep(sleeper, {.what = Wait::For::Strand});
        state->awaited.Subscribe([waiting = strand.weak_from_this(), sleeper] {
            if (auto held = waiting.lock()) held->Step(sleeper);
        });
    }
    void await_resume() {}
};

inline Tween::Awaiter Tween::operator co_await() const {
    return {state};
}
