#include "battle/level/look/WaterView.h"

#include "battle/level/layout/MapBuilder.h"
#include "battle/level/map/MapItems.h"
#include "engine/Engine.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/Theme.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/draw/ground/GroundLook.h"

// ---- The colour of each point

/// Lava has a surface of cooled plates with cracks between them. Returns the distance of a point from the nearest
/// crack, and a random number that is the same for the whole plate.
static std::pair<float, float> PlateAt(glm::vec2 at) {
    constexpr float width = 0.85f;
    at /= width;
    struct Plate {
        glm::vec2 middle;
        float number;
    };
    static thread_local std::array<Plate, 9> around;
    static thread_local glm::ivec2 known{INT_MAX};
    glm::ivec2 cell = glm::floor(at);
    if (cell != known) {
        known = cell;
        for (int i = 0; i < 9; ++i) {
            glm::ivec2 one = cell + glm::ivec2(i % 3 - 1, i / 3 - 1);
            glm::vec2 aside{ChanceAt(one.x, one.y, 1), ChanceAt(one.x, one.y, 2)};
            around[std::size_t(i)] = {glm::vec2(one) + 0.18f + 0.64f * aside, ChanceAt(one.x, one.y, 3)};
        }
    }
    float nearest = 9, next = 9, number = 0;
    for (auto& plate : around) {
        float far = glm::dot(at - plate.middle, at - plate.middle);
        next = std::min(next, std::max(far, nearest));
        if (far < nearest) nearest = far, number = plate.number;
    }
    return {(std::sqrt(next) - std::sqrt(nearest)) / 2 * width, number};
}

Colour WaterSheet::Surface(const Shoreline::Point& point, float detail) const {
    auto beyond = [&](float line) { return Covered((line - point.inside) * detail); };
    if (cracks) {
        auto [off, number] = PlateAt(point.at);
        Colour plate = Mix(shallow, deep, glm::clamp(point.inside * 0.8f - 0.25f + 0.7f * number, 0.f, 1.f));
        return Mix(*cracks, plate, Covered((0.06f - off) * detail));
    }
    // The water gets darker in steps, as if made of layers of paper.
    float sway = 0.05f * point.sway;
    return Mix(shallow, deep, (beyond(0.24f + sway) + beyond(0.45f - sway) + beyond(0.72f + sway)) / 3);
}

Colour WaterSheet::At(const Shoreline::Point& point, float detail) const {
    constexpr float bank = 0.26f, ink = 0.03f;
    auto beyond = [&](float line) { return Covered((line - point.inside) * detail); };
    if (point.inside < -bank - 0.05f) return Fade(glow, glm::smoothstep(-0.5f, -bank, point.inside));
    if (point.inside < 0) {
        // The bank is a little higher than the floor, and its lower edge is in the shade.
        float below = std::max(0.f, point.outward.y) * 0.08f;
        Colour shaded = Mix(rim, Engine::Theme().shade, 0.3f), top = Mix(shaded, rim, beyond(below - bank));
        Colour around = glow.a > 0 ? Fade(glow, glm::smoothstep(-0.5f, -bank, point.inside)) : Fade(shaded, 0);
        return Mix(Mix(around, top, beyond(-bank)), Engine::Theme().ink, beyond(-ink));
    }
    float above = std::max(0.f, -point.outward.y) * 0.17f;
    Colour water = Mix(wall, Surface(point, detail), beyond(ink + above));
    return Mix(Engine::Theme().ink, water, beyond(ink));
}

// ---- Filling the cells with water

void WaterView::Fill(std::shared_ptr<WaterSheet> with) {
    sheet = std::move(with);
    shore = {};
    stretches.clear();
    things.clear();
    auto cells = Owner().FindAllInChildren<MapItemWater>(Object::Look::All);
    if (cells.empty() || !sheet) return;
    constexpr glm::vec3 cell{MapBuilder::xSizeMultiplicator, 0, MapBuilder::zSizeMultiplicator};
    glm::vec3 first = cells[0]->Owner().Position();
    corner = first - Owner().Position() + glm::vec3(-cell.x, 0, cell.z) / 2.f;
    std::set<std::pair<int, int>> touched;
    for (auto* one : cells) {
        glm::vec3 off = one->Owner().Position() - first;
        glm::ivec2 at = glm::round(glm::vec2(off.x / cell.x, -off.z / cell.z));
        shore.AddWater(at);
        for (int y = -1; y <= 1; ++y)
            for (int x = -1; x <= 1; ++x) touched.emplace(at.y + y, at.x + x);
    }
    for (auto [y, x] : touched) {
        if (!stretches.empty() && stretches.back().first.y == y &&
            stretches.back().first.x + stretches.back().count == x)
            ++stretches.back().count;
        else
            stretches.push_back({{x, y}, 1, nullptr});
        if (shore.IsWet({x, y})) Scatter({x, y});
    }
}

/// Places floating things and ripples in a cell of water, and things on its banks, at random.
void WaterView::Scatter(glm::ivec2 cell) {
    auto chance = [&](int what) { return ChanceAt(cell.x, cell.y, what); };
    auto any = [&](const std::vector<std::shared_ptr<Icon>>& icons) {
        return icons[std::min(std::size_t(chance(4) * float(icons.size())), icons.size() - 1)];
    };
    glm::vec2 middle = glm::vec2(cell) + 0.5f, aside = glm::vec2(chance(5), chance(6)) - 0.5f;
    auto point = shore.At(middle + aside * 0.5f);
    if (point.inside > 0.45f && chance(7) < 0.3f && !sheet->floats.empty())
        things.push_back({any(sheet->floats), point.at, 0.5f + 0.2f * chance(8)});
    else if (point.inside > 0.3f && chance(7) < 0.8f && !sheet->ripples.empty())
        things.push_back({any(sheet->ripples), point.at, 0.34f + 0.16f * chance(8)});
    static constexpr glm::ivec2 sides[]{{-1, 0}, {1, 0}, {0, -1}, {0, 1}};
    for (auto side : sides) {
        if (shore.IsWet(cell + side) || chance(9 + side.x + 2 * side.y) > 0.34f || sheet->banks.empty()) continue;
        glm::vec2 at = middle + glm::vec2(side.y, side.x) * aside * 0.6f;
        while (shore.At(at).inside > -0.16f) at += glm::vec2(side) * 0.03f;
        things.push_back({any(sheet->banks), at, 0.4f + 0.14f * chance(8)});
    }
}

// ---- Drawing the water

/// The area of some cells in one row, in pixels from the corner of cell 0, 0. It is rounded so that there are
/// no gaps between neighbour cells. `detail` is the number of pixels in a unit.
static Rect AreaOfCells(glm::ivec2 first, int count, float detail) {
    glm::vec2 from = glm::floor(glm::vec2(first) * detail),
              to = glm::floor(glm::vec2(first + glm::ivec2(count, 1)) * detail);
    return {from, to - from};
}

std::shared_ptr<Picture> WaterView::Paint(const Stretch& stretch, float detail) const {
    Rect area = AreaOfCells(stretch.first, stretch.count, detail);
    // Pixels at either end may lie partly outside of the stretch. They are treated as part of its first or last cell.
    auto lines = [&](int axis, int cells) {
        std::vector<Shoreline::Line> all;
        int first = stretch.first[axis], last = first + cells - 1;
        for (float i = area.at[axis] + 0.5f; i < area.End()[axis]; ++i)
            all.emplace_back(i / detail, std::clamp(int(std::floor(i / detail)), first, last));
        return all;
    };
    const auto columns = lines(0, stretch.count), rows = lines(1, 1);
    std::vector<std::uint32_t> dots(columns.size() * rows.size());
    std::vector<Shoreline::Cell> cells;
    for (int i = 0; i < stretch.count; ++i) cells.emplace_back(shore, stretch.first + glm::ivec2(i, 0));
    auto* dot = dots.data();
    for (auto& row : rows)
        for (auto& column : columns) {
            auto& cell = cells[std::size_t(column.cell - stretch.first.x)];
            *dot++ = Packed(sheet->At(cell.At(column, row), detail));
        }
    return Picture::FromDots(dots, area.size);
}

void WaterView::OnCreate() {
    disposables += Engine::Screen().changed.Subscribe([this] {
        for (auto& stretch : stretches) stretch.picture = nullptr;
    });
}

void WaterView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view) return;
    glm::vec2 origin = view->ToPixels(Owner().Position() + corner);
    float unit = view->PixelsPerUnit();
    bool hasPainted = false;
    for (auto& stretch : stretches) {
        Rect at{origin + glm::vec2(stretch.first) * unit, glm::vec2(stretch.count, 1) * unit};
        bool isSeen = view->Sees(at);
        if (!isSeen && !view->Sees(at.Grown(3 * unit))) {
            stretch.picture = nullptr;
            continue;
        }
        // Stretches just outside of the view are painted in advance, but only one per frame.
        const bool isWanted = !stretch.picture || stretch.detail != view->Detail();
        if (isWanted && (isSeen ? Engine::Screen().MayPaint() : !stretch.picture && !hasPainted)) {
            hasPainted = true;
            stretch.detail = view->Detail();
            stretch.picture = Paint(stretch, stretch.detail);
        }
        if (!isSeen || !stretch.picture) continue;
        // While the camera is zooming, the picture is stretched to whole pixels, too.
        Rect area = AreaOfCells(stretch.first, stretch.count, unit);
        batch.Image(stretch.picture, {glm::round(origin) + area.at, area.size});
    }
    for (auto& thing : things) {
        glm::vec2 at = origin + thing.at * unit;
        if (!view->Sees(Rect{at, {1, 1}}.Grown(unit))) continue;
        if (auto sprite = thing.icon->Turned(thing.icon->Box().Centre(), thing.width * view->Detail(), 0))
            sprite->Draw(batch, at, glm::vec2(unit / view->Detail()));
    }
}
