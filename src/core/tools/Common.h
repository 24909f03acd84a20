#pragma once

#include <glm/glm.hpp>

#include <string>

#include "engine/Engine.h"
#include "engine/base/Random.h"

/// Small calculations that game rules share.
struct Common {
    /// Returns true with a probability of `percent`: never for 0, always for 100.
    static bool IsRandom(float percent) { return float(Engine::Random().Range(0, 100)) < percent; }
    /// By how many percent `currentValue` is below `initialValue`, rounded down.
    static float PercentChange(float initialValue, float currentValue) {
        return std::floor((initialValue - currentValue) / initialValue * 100);
    }
    static float ValueMinusPercent(float initialValue, float percent) {
        return initialValue - initialValue / 100 * percent;
    }
    /// Keeps the direction and limits the length to between `min` and `max`. A zero vector stays zero.
    static glm::vec3 ClampMagnitude(glm::vec3, float max, float min);
    /// Names a column as spreadsheets do: 0 is A, 25 is Z, 26 is AA.
    static std::string numberToAlpha(int number, bool isLower);
};

/// Returns a random element, whose probability is proportional to its weight; nullptr if there are none.
template <class Sequence, class Weight>
auto RandomElementByWeight(Sequence& sequence, Weight weightSelector) -> decltype(&*std::begin(sequence)) {
    float total = 0, sum = 0;
    for (auto& element : sequence) total += weightSelector(element);
    const float target = total * Engine::Random().Part();
    for (auto& element : sequence)
        if ((sum += weightSelector(element)) >= target) return &element;
    return nullptr;
}
