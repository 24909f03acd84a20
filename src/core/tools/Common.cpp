#include "core/tools/Common.h"

glm::vec3 Common::ClampMagnitude(glm::vec3 v, float max, float min) {
    const float length = glm::length(v);
    if (length == 0) return v;
    return v * (std::clamp(length, min, max) / length);
}

std::string Common::numberToAlpha(int number, bool isLower) {
    std::string text;
    for (; number >= 0; number = number / 26 - 1) text.insert(text.begin(), char((isLower ? 'a' : 'A') + number % 26));
    return text;
}
