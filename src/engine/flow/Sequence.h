#pragma once

#include "engine/flow/Tween.h"

/// Runs tweens, other sequences, waits and calls, one after another or side by side. It ends with its owner. Set up a
/// part before adding it; from then on the sequence controls its time.
///
///     Sequence(*this).Append(ScaleTo(icon, 1.2f, 0.1f)).Append(ScaleTo(icon, 1, 0.1f)).Call([this] { Show(); });
class Sequence : public Tween {
public:
    Sequence() = default;
    explicit Sequence(const Mortal& owner);

    Sequence& Append(const Tween&);            ///< after all parts so far
    Sequence& Join(const Tween&);              ///< together with what was appended last
    Sequence& Insert(float at, const Tween&);  ///< seconds from the start
    Sequence& Wait(float seconds);             ///< before what is appended next
    Sequence& Call(std::function<void()>);     ///< after all parts so far
    Sequence& CallAt(float at, std::function<void()>);
};
