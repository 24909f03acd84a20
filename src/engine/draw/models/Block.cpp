#include "engine/draw/models/Block.h"

#include <algorithm>
#include <cmath>

static glm::mat3 Solidified(glm::mat3 halves) {
    for (int i = 0; i < 3; ++i)
        if (glm::length(halves[i]) < 0.01f) halves[i][i] += 0.01f;  // avoids a division by zero for a flat box
    return halves;
}

Block::Block(glm::vec3 middle, const glm::mat3& given) : middle(middle), inner(glm::inverse(Solidified(given))) {
    auto halves = Solidified(given);
    glm::mat3 rows = glm::transpose(inner);
    for (std::size_t i = 0; i < 3; ++i) {
        normals[i] = glm::normalize(rows[int(i)]) * (rows[int(i)].z < 0 ? -1.f : 1.f);
        glm::vec2 edge = halves[int(i)];
        reach += glm::abs(edge);
        if (glm::length(edge) < 0.01f) continue;
        sides[i] = glm::normalize(glm::vec2(-edge.y, edge.x));
        for (int other = 0; other < 3; ++other) widths[i] += std::abs(glm::dot(glm::vec2(halves[other]), sides[i]));
    }
}

float Block::Distance(glm::vec2 point) const {
    float distance = -1e9f;
    for (std::size_t i = 0; i < 3; ++i)
        if (widths[i] > 0)
            distance = std::max(distance, std::abs(glm::dot(point - glm::vec2(middle), sides[i])) - widths[i]);
    return distance;
}

/// Returns where the line of sight at `point` hits the box. That is where it has passed the nearer face of each of the
/// three pairs of opposite faces.
Solid::Hit Block::At(glm::vec2 point) const {
    glm::vec3 start = inner * glm::vec3(point - glm::vec2(middle), 0);
    float first = 1e9f, second = 1e9f;
    std::size_t face = 0, next = 0;
    for (std::size_t i = 0; i < 3; ++i) {
        float slope = inner[2][int(i)];
        if (std::abs(slope) < 1e-6f) continue;
        float depth = ((slope > 0 ? 1.f : -1.f) - start[int(i)]) / slope;
        if (depth < first) {
            second = first, next = face;
            first = depth, face = i;
        } else if (depth < second) {
            second = depth, next = i;
        }
    }
    float edge = std::clamp(1 - (second - first) / 3, 0.f, 1.f);  // makes the edges look slightly rounded
    return {middle.z + first, glm::normalize(glm::mix(normals[face], normals[next], edge * 0.5f))};
}
