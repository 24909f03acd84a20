#pragma once

#include <functional>
#include <glm/gtc/quaternion.hpp>
#include <memory>

#include "engine/base/Signal.h"
#include "engine/flow/Ease.h"
#include "engine/world/Ref.h"

/// The state behind a Tween: its position in time. Derived classes show what changes: one value, or a sequence.
class TweenState : public IDisposable, public std::enable_shared_from_this<TweenState> {
public:
    static constexpr int Endless = -1;

    /// Shows the tween as it is so many seconds after its start, and makes the calls that were due on the way.
    void GoTo(double time);
    void Complete();
    /// Ends the tween where it is now.
    void Dispose() override { End(); }
    virtual void End();
    double Length() const;
    bool IsGone() const { return over || !target || !companion; }

    Ref<const Mortal> target, companion;
    double now = 0, delay = 0, seconds = 0;
    int loops = 1;
    bool yoyo = false, gameTime = false, paused = false;
    bool inSequence = false;  ///< a sequence steps it, not the frame
    bool reached = false;     ///< it is at its end; a sequence may take it back from there
    bool over = false;        ///< ended for good
    std::int64_t since = 0;   ///< the frame in which it was made or resumed
    Ease ease = Ease::Default;
    std::function<float(float)> curve;  ///< replaces `ease`
    Signal<> updated, completed, ended;
    Signal<> awaited;  ///< raised however it ends, also with its target

protected:
    virtual void Begin() = 0;
    virtual void Show(float eased) = 0;
    /// Called when a loop is over and another follows, with the eased part at its end.
    virtual void EndLoop(float /*eased*/) {}
    float Shape(float ofLoop) const;

    bool begun = false;
    int loop = 0;
    float part = 0;     ///< how much of the loop's time has passed, 0 to 1
    float skipped = 0;  ///< the `part` at which the end was changed by AimAt
};

/// The value at a part of the way between two. Overload it for a type that is more than numbers.
template <class T>
T Between(const T& from, const T& to, float part) {
    return from + (to - from) * part;
}
/// Turns the short way round.
inline glm::quat Between(const glm::quat& from, const glm::quat& to, float part) {
    return glm::normalize(glm::slerp(from, to, part));
}

template <class T>
class ValueState : public TweenState {
public:
    std::function<T()> get;
    std::function<void(const T&)> set;
    std::function<T(float)> offset;  ///< added to the start, instead of moving to an end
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
        if constexpr (requires { from + from; })  // colours can't be added
            if (offset) return set(from + offset(eased));
        set(Between(from, to, eased));
    }
};
