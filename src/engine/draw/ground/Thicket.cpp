/*
 * Turns a rectangle of the flattened thicket into an opaque picture: it finds the stretch of
 * ground that can show there, collects its plants and draws those near enough.
 */
#include "engine/draw/ground/Thicket.h"

#include <algorithm>

#include "engine/draw/arena/ArenaView.h"

glm::vec2 Thicket::SizeAt(float unit) const {
    return glm::round(size * glm::vec2(1, slant) * unit);
}

/// Also draws plants outside of the part that extend into it.
std::shared_ptr<Picture> Thicket::Paint(const Rect& part, float unit) const {
    // In a mirrored thicket, x counts from the right: at a width of 1000, a part from 100 to 300
    // starts at 700.
    const glm::vec2 corner(mirrored ? SizeAt(unit).x - part.End().x : part.at.x, part.at.y);
    auto flatten = [&](glm::vec2 place) {
        return glm::vec2(place.x + size.x / 2, (size.y - place.y) * slant) * unit - corner;
    };
    auto alongAt = [&](float y) { return size.y - y / (unit * slant); };
    // The margin is larger on the near side, since plants rooted below the part can reach up into
    // it.
    const float from = std::max(alongAt(part.End().y) - 12, -4.f), to = std::min(alongAt(part.at.y) + 3, size.y);
    std::vector<Strewn::One> all;
    unsigned salt = 70;
    for (auto& kind : growth) std::ranges::copy(kind.Between(from, to, size.x / 2, salt++), std::back_inserter(all));
    std::erase_if(all, [&](auto& one) {
        return std::abs(flatten(one.at).x - part.size.x / 2) > part.size.x / 2 + one.width * unit;
    });

    auto picture = Picture::Collage(part.size, ground, [&](Batch& batch) { DrawStrewn(batch, all, unit, flatten); });
    picture->MakeOpaque();
    return picture;
}
