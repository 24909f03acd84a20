#pragma once

#include "engine/flow/Tween.h"

/// Runs tweens, other sequences, waits and calls, one after another or at the same time. It ends when its owner is
/// destroyed. Set all properties of a tween before adding it, since the sequence then controls its time.
///
///     Sequence(*this).Append(ScaleTo(icon, 1.2f, 0.1f)).Append(ScaleTo(icon, 1, 0.1f)).Call([this] { Show(); });
class Sequence : public Tween {
public:
    Sequence() = default;
    explicit Sequence(const Mortal& owner);

    Sequence& Append(const Tween&);            ///< starts after all parts so far
    Sequence& Join(const Tween&);              ///< starts together with the part that was appended last
    Sequence& Insert(float at, const Tween&);  ///< starts `at` seconds after the start of the sequence
    Sequence& Wait(float seconds);             ///< delays the part that is appended next
    Sequence& Call(std::function<void()>);     ///< calls the function after all parts so far
    Sequence& CallAt(float at, std::function<void()>);
};
