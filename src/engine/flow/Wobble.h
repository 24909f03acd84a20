#pragma once

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/flow/Tween.h"

/// A swing that fades out. The value goes from 0 to one side, then back and forth with decreasing strength, and ends at
/// 0.
float Swing(float part, int halfSwings, float elasticity);

/// For TweenOf::Beside: swings the value back and forth by up to `by`, with decreasing strength and `vibrato` half
/// swings a second. If `elasticity` is 0, the value never swings to the other side.
template <class T>
std::function<T(float)> PunchBy(T by, float seconds, int vibrato = 10, float elasticity = 1) {
    int halfSwings = std::max(2, int(float(vibrato) * seconds));
    return [=](float part) { return by * Swing(part, halfSwings, elasticity); };
}

/// For TweenOf::Beside: a shake that fades out and changes its direction `vibrato` times a second. `randomness` is how
/// much its strength varies: 0 is not at all, 90 is down to nothing.
template <class T>
std::function<T(float)> ShakeBy(T strength, float seconds, int vibrato = 10, float randomness = 90) {
    int count = std::max(2, int(float(vibrato) * seconds));
    std::vector<T> throws(std::size_t(count + 1), T{});
    auto thrown = [&](float most, int i) {
        float size = 1 - Engine::Random().Part() * std::min(randomness / 90, 1.f);
        return most * size * float(count - i) / float(count) * (i % 2 ? 1.f : -1.f);
    };
    for (int i = 1; i < count; ++i)
        if constexpr (std::is_arithmetic_v<T>)
            throws[std::size_t(i)] = thrown(strength, i);
        else
            for (int axis = 0; axis < T::length(); ++axis) throws[std::size_t(i)][axis] = thrown(strength[axis], i);
    return [throws = std::move(throws)](float part) {
        float at = std::clamp(part, 0.f, 1.f) * float(throws.size() - 1);
        auto i = std::min(std::size_t(at), throws.size() - 2);
        return Between(throws[i], throws[i + 1], at - float(i));
    };
}
