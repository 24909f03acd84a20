#pragma once

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Time.h"

/// The opacity that something has in the next frame if it becomes translucent at times, so that the player sees what
/// matters more. `least` is its opacity then, and `seconds` how long the change takes.
inline float NextOpacity(float opacity, bool isTranslucent, float least, float seconds) {
    float step = (1 - least) * Engine::Time().Delta() / seconds;
    return std::clamp(opacity + (isTranslucent ? -step : step), least, 1.f);
}
