#include "battle/level/look/Shoreline.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

/// To round the corners of the water, the step from land (0) to water (1) is blurred over one cell to each side of the
/// bank. Returns the blurred value at a point `inside` cells away from a straight bank; on land, `inside` is negative.
static float WetnessBeside(float inside) {
    inside = std::clamp(inside, -1.f, 1.f);
    return 0.5f + inside / 2 + std::sin(glm::pi<float>() * inside) / glm::two_pi<float>();
}

static float SlopeBeside(float inside) {
    return std::abs(inside) < 1 ? (1 + std::cos(glm::pi<float>() * inside)) / 2 : 0;
}

/// The inverse of WetnessBeside(): how far from the bank a point with this value lies.
static float DistanceOf(float wetness) {
    static const auto known = [] {
        std::array<float, 257> table{};
        float inside = -1;
        for (std::size_t i = 0; i < table.size(); ++i) {
            while (inside < 1 && WetnessBeside(inside) < float(i) / 256) inside += 0.001f;
            table[i] = inside;
        }
        return table;
    }();
    float at = std::clamp(wetness, 0.f, 1.f) * 256;
    auto i = std::min(std::size_t(at), std::size_t(255));
    return glm::mix(known[i], known[i + 1], at - float(i));
}

Shoreline::Line::Line(float at, int cell) : at(at), cell(cell), waves{std::sin(at * 2.3f), std::cos(at * 1.3f)} {
    for (std::size_t i = 0; i < 3; ++i) {
        float from = at - float(cell) + 1 - float(i), to = from - 1;
        share[i] = WetnessBeside(from) - WetnessBeside(to);
        slope[i] = SlopeBeside(from) - SlopeBeside(to);
    }
}

Shoreline::Cell::Cell(const Shoreline& shore, glm::ivec2 cell) {
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x) wet[y][x] = shore.IsWet(cell + glm::ivec2(x - 1, y - 1)) ? 1.f : 0.f;
}

Shoreline::Point Shoreline::Cell::At(const Line& across, const Line& down) const {
    float wetness = 0;
    glm::vec2 rise{0};
    for (std::size_t y = 0; y < 3; ++y) {
        float share = 0, slope = 0;
        for (std::size_t x = 0; x < 3; ++x) {
            share += wet[y][x] * across.share[x];
            slope += wet[y][x] * across.slope[x];
        }
        wetness += share * down.share[y];
        rise += glm::vec2(slope * down.share[y], share * down.slope[y]);
    }
    float sway = (across.waves[0] * down.waves[1] + across.waves[1] * down.waves[0]) / 2, steep = glm::length(rise);
    // The blur shrinks the water at its corners. Moving the bank a little outwards makes up for it.
    return {{across.at, down.at},
            DistanceOf(wetness + 0.04f + 0.035f * sway),
            steep > 0.01f ? -rise / steep : glm::vec2(0),
            sway};
}

Shoreline::Point Shoreline::At(glm::vec2 at) const {
    glm::ivec2 cell = glm::floor(at);
    return Cell(*this, cell).At(Line(at.x, cell.x), Line(at.y, cell.y));
}
