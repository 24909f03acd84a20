#pragma once

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/Engine.h"
#include "engine/base/Random.h"
#include "engine/flow/Tween.h"

/// For TweenOf::Beside: swings the value back and forth by up to `by`, with decreasing strength and ten half swings a
/// second.
template <class T>
std::function<T(float)> PunchBy(T by, float seconds) {
    float halfSwings = float(std::max(2, int(10 * seconds)));
    return [=](float part) { return by * ((1 - part) * std::sin(part * halfSwings * std::numbers::pi_v<float>)); };
}

/// For TweenOf::Beside: a shake that fades out and changes its direction `vibrato` times a second. Its strength
/// varies at random, down to nothing.
template <class T>
std::function<T(float)> ShakeBy(T strength, float seconds, int vibrato = 10) {
    int count = std::max(2, int(float(vibrato) * seconds));
    std::vector<T> throws(std::size_t(count + 1), T{});
    auto thrown = [&](float most, int i) {
        float size = 1 - Engine::Random().Part();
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
