/*
 * Converts the time since the start into a loop, a part of that loop and an eased value, and
 * raises the signals that are due. GoTo() does this for running tweens and for Complete(), which
 * then calls End().
 */
#include "engine/flow/TweenState.h"

#include <algorithm>
#include <limits>

double TweenState::Length() const {
    return loops == Endless ? std::numeric_limits<double>::infinity() : delay + seconds * loops;
}

float TweenState::Shape(float ofLoop) const {
    float way = yoyo && loop % 2 ? 1 - ofLoop : ofLoop;
    // If AimAt() was called at part 0.5, part 0.75 gives (0.75 - 0.5) / (1 - 0.5) = 0.5: the new
    // change starts at 0 and still arrives on time.
    if (skipped > 0) way = skipped < 1 ? (way - skipped) / (1 - skipped) : 1;
    return curve ? curve(way) : Eased(ease, way);
}

void TweenState::GoTo(double time) {
    if (IsGone()) return;
    now = time;
    if (!begun && time < delay) return;
    if (!std::exchange(begun, true)) Begin();
    double endless = seconds > 0 ? std::numeric_limits<int>::max() : 0;  // loops without a duration end at once
    double last = loops == Endless ? endless : loops - 1;
    double passed = time < delay ? 0 : seconds > 0 ? (time - delay) / seconds : last + 1;
    // With 3 loops of 2 seconds and no delay, time 5 gives loop 2, part 0.5. At time 6 the loop
    // stays 2 and the part becomes 1.
    int wanted = int(std::min(passed, last));
    for (; loop < wanted && !over; skipped = 0, ++loop) EndLoop(Shape(1));
    loop = wanted;
    part = float(std::min(passed - loop, 1.0));
    if (!over) Show(Shape(part));
    if (!over) updated.Raise();
    bool atEnd = time >= Length();
    if (!std::exchange(reached, atEnd) && atEnd && !over) completed.Raise();
}

void TweenState::Complete() {
    if (IsGone()) return;
    auto self = shared_from_this();
    if (loops == Endless) loops = loop + 1;
    GoTo(Length());
    End();
}

void TweenState::End() {
    // Must be read before `over` is set, because IsGone() is true from then on.
    bool silent = IsGone();
    if (std::exchange(over, true)) return;
    auto self = shared_from_this();
    if (!silent) ended.Raise();
    awaited.Raise();
}
