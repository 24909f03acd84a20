/*
 * Rolls an amount between the two bounds; the whole-number form rounds the fractional roll.
 */
#include "settings/schema/RangeProperty.h"

#include "engine/Engine.h"
#include "engine/base/Number.h"
#include "engine/base/Random.h"

float RangeProperty::Random() const {
    return Engine::Random().Range(min, max);
}

int RangeProperty::RandomInt() const {
    return RoundToInt(Random());
}
