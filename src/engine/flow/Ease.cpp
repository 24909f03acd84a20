#include "engine/flow/Ease.h"

#include <cmath>
#include <numbers>

static constexpr float pi = std::numbers::pi_v<float>;

static float Bounce(float left) {
    float t = 1 - left;
    constexpr float height = 7.5625f, width = 2.75f;
    for (auto [until, middle, floor] :
         {std::array{1 / width, 0.f, 0.f}, {2 / width, 1.5f / width, 0.75f}, {2.5f / width, 2.25f / width, 0.9375f}})
        if (t < until) return 1 - (height * (t - middle) * (t - middle) + floor);
    t -= 2.625f / width;
    return 1 - (height * t * t + 0.984375f);
}

/// Computes the "In" form of an ease. `family` is 0 for Quad, 1 for Cubic and so on, in the order of the enumerators.
/// `doubled` is set for an "InOut" form, in which Elastic swings more slowly and Back goes further.
static float In(int family, float t, bool doubled) {
    switch (family) {
        case 0:
        case 1:
        case 2:
        case 3:
            return std::pow(t, float(family + 2));
        case 4:
            return 1 - std::cos(t * pi / 2);
        case 5:
            return 1 - std::sqrt(1 - t * t);
        case 6:
            return t <= 0 ? 0 : std::exp2(10 * (t - 1));
        case 7: {
            float period = doubled ? 0.45f : 0.3f;
            return t <= 0 || t >= 1 ? t : -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * pi / period);
        }
        case 8: {
            float swing = doubled ? 1.70158f * 1.525f : 1.70158f;
            return t * t * ((swing + 1) * t - swing);
        }
        default:
            return Bounce(t);
    }
}

float Eased(Ease ease, float part) {
    if (ease == Ease::Linear) return part;
    int family = (int(ease) - 1) / 3;
    switch ((int(ease) - 1) % 3) {
        case 0:
            return In(family, part, false);
        case 1:
            return 1 - In(family, 1 - part, false);
        default:
            return part < 0.5f ? In(family, part * 2, true) / 2 : 1 - In(family, 2 - part * 2, true) / 2;
    }
}
