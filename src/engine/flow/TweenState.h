#pragma once

#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <memory>

#include "engine/base/Signal.h"
#include "engine/flow/Ease.h"
#include "engine/world/Ref.h"

/// The state of a Tween: how far it has run. Derived classes apply the change, to one value or as a sequence.
class TweenState : public IDisposable, public std::enable_shared_from_this<TweenState> {
public:
    static constexpr int Endless = -1;

    /// Shows the tween as it is `time` seconds after its start. Also makes all calls that were due until then.
    void GoTo(double time);
    void Complete();
    /// Ends the tween at its current value.
    void Dispose() override { End(); }
    virtual void End();
    double Length() const;
    bool IsGone() const { return over || !target || !companion; }

    Ref<const Destroyable> target, companion;
    double now = 0, delay = 0, seconds = 0;
    int loops = 1;
    bool yoyo = false, gameTime = false, paused = false;
    bool inSequence = false;  ///< the tween is updated by a sequence and not by Tweens
    bool reached = false;     ///< the end was reached; a sequence that runs backwards may change this again
    bool over = false;        ///< true when the tween has ended for good
    std::int64_t since = 0;   ///< the frame in which the tween was created or resumed; no time passes in it
    Ease ease = Ease::Default;
    std::function<float(float)> curve;  ///< if set, used instead of `ease`
    Signal<> updated, completed, ended;
    Signal<> awaited;  ///< raised whenever the tween ends, even if its target was destroyed

protected:
    virtual void Begin() = 0;
    virtual void Show(float eased) = 0;
    /// Called when a loop has ended and another one follows. The parameter is the eased value at the end of the loop.
    virtual void EndLoop(float /*eased*/) {}
    float Shape(float ofLoop) const;

    bool begun = false;
    int loop = 0;
    float part = 0;     ///< the part of the current loop's duration that has passed, 0 to 1
    float skipped = 0;  ///< the `part` at which AimAt() has changed the end value
};

/// Interpolates between two values; `part` is 0 to 1. Overload this for types that don't support +, - and *.
template <class T>
T Between(const T& from, const T& to, float part) {
    return from + (to - from) * part;
}
/// Rotates by the smaller angle.
inline glm::quat Between(const glm::quat& from, const glm::quat& to, float part) {
    return glm::normalize(glm::slerp(from, to, part));
}

template <class T>
class ValueState : public TweenState {
public:
    std::function<T()> get;
    std::function<void(const T&)> set;
    std::function<T(float)> offset;  ///< if set, added to the starting value, instead of moving the value to `to`
    T from{}, to{};
    bool hasFrom = false;

    void StartFrom(const T& value) {
        from = value;
        hasFrom = true;
        set(from);
    }
    void AimAt(const T& end) {
        if (begun) {
            from = get();
            skipped = part;
        }
        to = end;
    }

protected:
    void Begin() override {
        if (!hasFrom) from = get();
    }
    void Show(float eased) override {
        if constexpr (requires { from + from; })  // for example, colours can't be added
            if (offset) return set(from + offset(eased));
        set(Between(from, to, eased));
    }
};
