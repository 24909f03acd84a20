/*
 * Computes a sine swing that fades out linearly, with its negative half swings scaled by
 * `elasticity`.
 */
#include "engine/flow/Wobble.h"

#include <cmath>
#include <numbers>

float Swing(float part, int halfSwings, float elasticity) {
    float swing = (1 - part) * std::sin(part * float(halfSwings) * std::numbers::pi_v<float>);
    return swing < 0 ? swing * elasticity : swing;
}
