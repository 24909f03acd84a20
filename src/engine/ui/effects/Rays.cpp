#include "engine/ui/effects/Rays.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"

/// Canvas units for each pixel of the picture. It is painted small and then stretched, since the beams have soft edges.
/// Drawing triangles instead would take ten times as long.
static const float unitsPerRayDot = 5;

/// Like std::atan2, but several times as fast. The error is less than a hundredth of a degree.
static float RoughAngle(float y, float x) {
    const float across = std::abs(x), up = std::abs(y);
    const float slope = std::min(across, up) / std::max(std::max(across, up), 1e-6f), square = slope * slope;
    float angle = slope * (0.9992150f + square * (-0.3211819f + square * (0.1462766f - square * 0.0389929f)));
    if (up > across) angle = glm::half_pi<float>() - angle;
    return std::copysign(x < 0 ? glm::pi<float>() - angle : angle, y);
}

void Rays::OnCreate() {
    disposables += Engine::Screen().changed.Subscribe([this] { picture = nullptr; });
}

void Rays::OnFrame() {
    angle = std::fmod(angle + speed * Engine::Time().RealDelta(), 360.f);
}

void Rays::Draw(Batch& batch, const Rect& box, float opacity) {
    if (box.IsEmpty() || colour.a <= 0) return;
    glm::ivec2 size = glm::clamp(glm::ceil(box.size / unitsPerRayDot), 2.f, 512.f);
    std::tuple shape{size, centre, count, reach, glow};
    bool isNew = std::exchange(measured, shape) != shape;
    if (isNew) Measure(size);
    std::pair look{std::uint16_t(std::lround(angle / 360 * float(count) * 65536)),
                   Packed(Fade(Saturated(colour, batch.effects.saturation), opacity))};
    if (std::exchange(painted, look) != look || isNew || !picture) Paint(size, look.first, look.second);
    batch.effects = {};
    batch.Image(picture, box.Grown(0.1f));
}

void Rays::Measure(glm::ivec2 size) {
    const float circle = glm::two_pi<float>(), beams = float(std::max(count, 1));
    const float far = std::max(reach * float(std::max(size.x, size.y)), 1.f);
    plan.clear();
    plan.reserve(std::size_t(size.x * size.y));
    for (int row = 0; row < size.y; ++row)
        for (int column = 0; column < size.x; ++column) {
            float x = float(column) + 0.5f - centre.x * float(size.x),
                  y = float(row) + 0.5f - (1 - centre.y) * float(size.y);
            float out = std::sqrt(x * x + y * y), beam = std::max(1 - out / far, 0.f);
            float between = glow > 0 ? std::max(1 - out / (far * glow), 0.f) : 0;
            plan.push_back({std::uint16_t(int(RoughAngle(y, x) / circle * beams * 65536)),
                            std::uint16_t(out * circle / beams + 1), std::uint8_t(beam * 255),
                            std::uint8_t(beam * between * 255)});
        }
}

void Rays::Paint(glm::ivec2 size, std::uint16_t turned, std::uint32_t light) {
    static std::vector<std::uint32_t> dots;  // shared by all Rays, since allocating memory takes longer than painting
    dots.resize(plan.size());
    const std::uint32_t strength = (light >> 24) + 1, hue = light & 0xffffff;
    auto* to = dots.data();
    for (auto *dot = plan.data(), *end = dot + plan.size(); dot != end; ++dot) {
        int off = std::int16_t(dot->phase - turned);  // distance from the middle of the nearest beam
        int lit = 128 + (((16384 - (off < 0 ? -off : off)) * dot->sharpness) >> 8);
        lit = lit < 0 ? 0 : lit > 256 ? 256 : lit;
        auto opacity = std::uint32_t(dot->between + ((dot->beam - dot->between) * lit >> 8));
        *to++ = (opacity * strength >> 8) << 24 | hue;
    }
    Picture::Renew(picture, dots, size);
}
