/*
 * Scatters icons over a grid in the world and draws them back to front. The random choices come
 * from a hash of column, row and purpose, so with the same salt a place gets the same icon on each
 * call.
 */
#include "engine/draw/ground/GroundLook.h"

#include <algorithm>
#include <cmath>

float ChanceAt(int x, int z, unsigned what) {
    unsigned mixed = unsigned(x) * 2654435761u ^ unsigned(z) * 2246822519u ^ what * 3266489917u;
    mixed = (mixed ^ mixed >> 15) * 2246822519u;
    mixed = (mixed ^ mixed >> 13) * 3266489917u;
    return float((mixed ^ mixed >> 16) & 0xffff) / 65535;
}

std::vector<Strewn::One> Strewn::Between(float from, float to, float edge, unsigned salt) const {
    std::vector<One> found;
    if (icons.empty() || apart.x <= 0 || apart.y <= 0) return found;
    // Inside, both limits stop 0.6 before the edge: with an edge of 5, 0 to 100 becomes 0 to 4.4.
    // Outside, 0 to 3 becomes 5 to 8.
    glm::vec2 reach = outside ? across + edge : glm::min(across, edge - 0.6f);
    auto add = [&](int column, int row, float x) {
        auto chance = [&](unsigned what) { return ChanceAt(column, row, salt * 8 + what); };
        if (chance(0) > share) return;
        glm::vec2 off = (glm::vec2(chance(1), chance(2)) - 0.5f) * loose * apart;
        auto& icon = icons[std::size_t(chance(3) * 997) % icons.size()];
        float size = glm::mix(width.x, width.y, std::round(chance(4) * 3) / 3);  // only four sizes, to reuse pictures
        if (icon) found.push_back({icon.get(), glm::vec2(x, float(row) * apart.y) + off, size, opacity});
    };
    for (int row = int(std::floor(from / apart.y)); float(row) * apart.y < to; ++row)
        for (int column = 0; reach.x + float(column) * apart.x <= reach.y; ++column) {
            float x = reach.x + float(column) * apart.x;
            // Columns count up from 1 on the right and down from -1 on the left, so the two sides
            // get different chances. At x = 0, a mirrored icon would belong to the same position,
            // so it is left out.
            add(column + 1, row, x);
            if (x > 0) add(-column - 1, row, -x);
        }
    return found;
}

void DrawStrewn(Batch& batch, std::vector<Strewn::One> all, float unit,
                const std::function<glm::vec2(glm::vec2)>& flatten) {
    std::ranges::stable_sort(all, std::greater(), [](auto& one) { return one.at.y; });
    for (auto& one : all)
        if (auto sprite = one.icon->Turned({0, 0}, one.width * unit, 0))
            sprite->Draw(batch, flatten(one.at), {1, 1}, one.opacity);
}
