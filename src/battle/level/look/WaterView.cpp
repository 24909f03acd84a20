#include "battle/level/look/WaterView.h"

#include "battle/level/layout/MapBuilder.h"
#include "battle/level/layout/WaterIndexCalculator.h"
#include "battle/level/map/MapItems.h"
#include "core/Constants.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/Theme.h"
#include "engine/draw/arena/ArenaView.h"

/// How far a point of a tile is from the nearest bank, in tiles; `at` runs from 0 to 1, y down.
static float WaterDepth(int score, glm::vec2 at) {
    constexpr float round = 0.5f;
    bool left = at.x < 0.5f, above = at.y < 0.5f;
    bool wetBeside = score & (left ? 128 : 8), wetAlong = score & (above ? 2 : 32);
    bool wetCorner = score & (above ? (left ? 1 : 4) : (left ? 64 : 16));
    glm::vec2 in = glm::min(at, 1.f - at);
    if (wetBeside && wetAlong) return wetCorner ? round : std::min(glm::length(in), round);
    if (wetBeside || wetAlong) return wetBeside ? in.y : in.x;
    return round - glm::length(round - in);
}

Colour WaterSheet::DotAt(int score, glm::vec2 at, float side) const {
    float depth = WaterDepth(score, at);
    auto beyond = [&](float line) { return Covered((line - depth) * side); };
    Colour water = Mix(shallow, deep, glm::smoothstep(0.16f, 0.5f, depth));
    glm::vec2 ripple{0.32f + 0.06f * float(score % 5), 0.36f + 0.1f * float(score % 4)};
    float off = glm::distance(at, {std::clamp(at.x, ripple.x - 0.06f, ripple.x + 0.2f), ripple.y});
    if (depth > 0.25f) water = Mix(water, ripples, 0.8f * Covered((off - 0.025f) * side));
    Colour bank = Mix(Fade(rim, beyond(0.01f)), Engine::Theme().ink, beyond(0.1f));
    return Mix(bank, water, beyond(0.15f));
}

std::shared_ptr<Picture> WaterSheet::At(int side) const {
    auto paint = [&] {
        glm::ivec2 size = glm::ivec2(WaterIndexCalculator::columns, 5) * side;
        std::vector<std::uint32_t> dots(std::size_t(size.x * size.y));
        for (auto [score, tile] : Constants::waterSpriteMapping)
            for (int y = 0; y < side; ++y)
                for (int x = 0; x < side; ++x)
                    dots[std::size_t((tile.y * side + y) * size.x + tile.x * side + x)] =
                        Packed(DotAt(score, (glm::vec2(x, y) + 0.5f) / float(side), float(side)));
        return Sprite{Picture::FromDots(dots, size), {}};
    };
    return Engine::Sprites().Get({std::uint64_t(this), std::uint64_t(side)}, paint)->picture;
}

void WaterView::OnStart() {
    cell = Owner().Find<MapItemWater>();
}

/// A tile is a little larger than its cell, so that no floor shows between two.
void WaterView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view || !sheet || !cell) return;
    float side = std::ceil(view->Detail()), stretch = view->PixelsPerUnit() / view->Detail();
    Rect to{view->ToPixels(Owner().Position() + glm::vec3(-0.5f, 0, MapBuilder::zSizeMultiplicator / 2)),
            glm::vec2(side * stretch)};
    if (!view->Sees(to)) return;
    glm::vec2 tile(cell->spriteIndex % WaterIndexCalculator::columns,
                   cell->spriteIndex / WaterIndexCalculator::columns);
    batch.Image(sheet->At(int(side)), to, {}, {tile * side, glm::vec2(side)});
}
