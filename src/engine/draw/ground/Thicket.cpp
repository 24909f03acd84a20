#include "engine/draw/ground/Thicket.h"

#include <algorithm>

#include "engine/draw/ArenaView.h"

std::shared_ptr<Picture> Thicket::At(float unit) const {
    auto paint = [&] { return Sprite{Paint(unit), {}}; };
    return Engine::Sprites().Get({std::uint64_t(this), std::uint64_t(unit * 16)}, paint)->picture;
}

std::shared_ptr<Picture> Thicket::Paint(float unit) const {
    glm::vec2 pixels = glm::round(size * glm::vec2(1, slant) * unit);
    std::vector<Strewn::One> all;
    unsigned salt = 70;
    for (auto& kind : growth) std::ranges::copy(kind.Between(-4, size.y, size.x / 2, salt++), std::back_inserter(all));
    auto picture = Picture::Paint(pixels, ground, [&](Batch& batch) {
        DrawStrewn(batch, all, unit,
                   [&](glm::vec2 place) { return glm::vec2(place.x + size.x / 2, (size.y - place.y) * slant) * unit; });
    });
    if (mirrored) {
        auto dots = picture->Read();
        for (auto row = dots.begin(); row != dots.end(); row += int(pixels.x)) std::reverse(row, row + int(pixels.x));
        picture = Picture::FromDots(dots, pixels);
    }
    picture->Cover();
    return picture;
}
