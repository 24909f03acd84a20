#pragma once

#include <type_traits>
#include <vector>

#include "engine/flow/Routine.h"
#include "engine/flow/TweenState.h"

class Time;

/// Changes a value over time. A Tween is only a handle: the change continues when the handle is dropped, and ends
/// without calling OnComplete when its target is destroyed. It starts by itself, reads the starting value at its first
/// update, and uses real time:
///
///     MoveTo(door, {0, 2, 0}, 0.5f).Ease(Ease::OutBack).OnComplete([this] { Open(); });
///     co_await TweenTo(*this, alpha, 0.f, 0.2f);
class Tween {
public:
    static constexpr int Endless = TweenState::Endless;

    Tween() = default;
    /// Starts the tween.
    Tween(const Destroyable& target, std::shared_ptr<TweenState>, float seconds);

    Tween& Ease(::Ease);
    Tween& Ease(std::function<float(float)> curve);  ///< `curve` can be a Curve
    Tween& Delay(float seconds);
    Tween& Loop(int times = Endless);
    Tween& Yoyo(int times = Endless);  ///< every second repetition runs backwards
    Tween& InGameTime();
    /// Also ends the tween when this object or component is destroyed. Needed if the callbacks use another object than
    /// the target.
    Tween& BoundTo(const Destroyable&);
    Tween& OnUpdate(std::function<void()>);
    Tween& OnComplete(std::function<void()>);
    Tween& OnEnd(std::function<void()>);  ///< called when the tween has completed or was killed

    Tween& Pause();
    Tween& Play();
    void Kill();      ///< ends the tween at its current value
    void Complete();  ///< jumps to the end, and calls OnComplete and all remaining functions of a Sequence
    bool IsRunning() const { return state && !state->IsGone() && !state->reached; }
    float Length() const { return state ? float(state->Length()) : 0; }  ///< in seconds, with delay and repetitions
    operator Handle() const { return state; }

    struct Awaiter;
    /// A routine that awaits a tween continues in the frame in which the tween ends, even if it was killed.
    Awaiter operator co_await() const;

protected:
    friend class Sequence;
    std::shared_ptr<TweenState> state;
};

/// A tween of a value. In a chain of calls, call the functions of this class first, since those of Tween return a
/// Tween.
template <class T>
class TweenOf : public Tween {
public:
    TweenOf() = default;
    TweenOf(const Destroyable& target, std::shared_ptr<ValueState<T>> value, float seconds)
        : Tween(target, std::move(value), seconds) {}

    /// Sets the value at once, and starts from there.
    TweenOf& From(const T& value) {
        Value().StartFrom(value);
        return *this;
    }
    /// Adds an offset to the starting value instead of changing it to an end value: see PunchBy(), ShakeBy().
    TweenOf& Beside(std::function<T(float part)> offset) {
        Value().offset = std::move(offset);
        return *this;
    }
    /// Changes the end value while the tween runs. The value continues from its current state and arrives at the same
    /// time.
    void AimAt(const T& end) {
        if (IsRunning()) Value().AimAt(end);
    }

private:
    ValueState<T>& Value() { return static_cast<ValueState<T>&>(*state); }
};

template <class Get, class Set, class T = std::remove_cvref_t<std::invoke_result_t<Get>>>
TweenOf<T> TweenTo(const Destroyable& target, Get get, Set set, std::type_identity_t<T> end, float seconds) {
    auto value = std::make_shared<ValueState<T>>();
    value->get = std::move(get);
    value->set = std::move(set);
    value->to = std::move(end);
    return {target, std::move(value), seconds};
}

/// Changes a field of the target.
template <class T>
TweenOf<T> TweenTo(const Destroyable& target, T& field, std::type_identity_t<T> end, float seconds) {
    return TweenTo(
        target, [&field] { return field; }, [&field](const T& value) { field = value; }, std::move(end), seconds);
}

/// Changes a value that has only a setter, which is first called when the tween is first updated.
template <class T, class Set>
TweenOf<T> TweenBetween(const Destroyable& target, T start, std::type_identity_t<T> end, float seconds, Set set) {
    return TweenTo(
        target, [start] { return start; }, std::move(set), std::move(end), seconds);
}

/// Runs all tweens. Only the engine has one.
class Tweens {
public:
    explicit Tweens(Time& time) : time(time) {}

    void RunFrame();
    /// Ends all tweens of this target, but not those of its children.
    void Kill(const Destroyable& target);
    void Complete(const Destroyable& target);
    std::size_t Count() const { return running.size(); }

private:
    friend class Tween;
    void Step(TweenState&);
    std::vector<std::shared_ptr<TweenState>> Of(const Destroyable& target) const;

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
