/*
 * Builds a sequence that enlarges a label, counts its whole number from one value to another, and
 * brings it back to scale 1.
 */
#pragma once

#include <string>

#include "engine/base/Number.h"
#include "engine/flow/Moves.h"
#include "engine/flow/Sequence.h"
#include "engine/ui/graphics/Text.h"

struct TextValueAnimator {
    /// The label grows, counts, and shrinks again; each of the three takes `duration`.
    static Sequence CountInt(int from, int target, Text& label, float duration, float scaleFactor) {
        // Holds the label by reference, so the label has to outlive the sequence.
        auto write = [&label](double value) { label.SetValue(std::to_string(RoundToInt(value))); };
        // From 10 to 20, a part of 0.3 gives 13. Widening to double first keeps the difference
        // from overflowing an int.
        auto count = [=](float part) { write(from + (double(target) - from) * part); };
        return Sequence(label)
            .Append(ScaleTo(label.Owner(), scaleFactor, duration))
            .Append(TweenBetween(label, 0.f, 1, duration, count))
            .Append(ScaleTo(label.Owner(), 1, duration));
    }
};
