#pragma once

#include <type_traits>
#include <vector>

#include "engine/flow/Routine.h"
#include "engine/flow/TweenState.h"

class Time;

/// Something that changes over a time. This is its handle: it goes on when the handle is dropped, and ends silently
/// with its target. It starts by itself, reads its starting value at its first step and runs on real time:
///
///     MoveTo(door, {0, 2, 0}, 0.5f).Ease(Ease::OutBack).OnComplete([this] { Open(); });
///     co_await TweenTo(*this, alpha, 0.f, 0.2f);
class Tween {
public:
    static constexpr int Endless = TweenState::Endless;

    Tween() = default;
    /// Starts it.
    Tween(const Mortal& target, std::shared_ptr<TweenState>, float seconds);

    Tween& Ease(::Ease);
    Tween& Ease(std::function<float(float)> curve);  ///< a Curve, too
    Tween& Delay(float seconds);
    Tween& Loop(int times = Endless);
    Tween& Yoyo(int times = Endless);  ///< every second time backwards
    Tween& InGameTime();
    /// Ends with this one as well: with whoever its callbacks belong to, when that isn't the target.
    Tween& BoundTo(const Mortal&);
    Tween& OnUpdate(std::function<void()>);
    Tween& OnComplete(std::function<void()>);
    Tween& OnEnd(std::function<void()>);  ///< complete or killed

    Tween& Pause();
    Tween& Play();
    void Kill();      ///< everything stays where it is
    void Complete();  ///< everything jumps to its end, and all that was due until then is called
    bool IsRunning() const { return state && !state->IsGone() && !state->reached; }
    float Length() const { return state ? float(state->Length()) : 0; }  ///< with delay and loops
    operator Handle() const { return state; }

    struct Awaiter;
    /// Goes on in the frame in which the tween ends, for whatever reason.
    Awaiter operator co_await() const;

protected:
    friend class Sequence;
    std::shared_ptr<TweenState> state;
};

/// The tween of one value. What only this one can do comes first in the line: the other calls give a plain Tween.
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
    /// Swings beside its start instead of going to an end: PunchBy(), ShakeBy().
    TweenOf& Beside(std::function<T(float part)> offset) {
        Value().offset = std::move(offset);
        return *this;
    }
    /// Goes to another end from where it is now, and arrives when it would have.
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

/// Of a field that lives in the target.
template <class T>
TweenOf<T> TweenTo(const Mortal& target, T& field, std::type_identity_t<T> end, float seconds) {
    return TweenTo(
        target, [&field] { return field; }, [&field](const T& value) { field = value; }, std::move(end), seconds);
}

/// From one value to another, for a setter alone. It is first called at the first step.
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
    /// All that were made for exactly this target.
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
