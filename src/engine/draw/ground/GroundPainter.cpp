#include "engine/draw/ground/GroundPainter.h"

#include "engine/draw/Theme.h"
#include "engine/draw/arena/ArenaView.h"

/// Like ChanceAt, but the number changes smoothly from one position to the next.
static float Flow(glm::vec2 place, unsigned what) {
    glm::vec2 corner = glm::floor(place), part = glm::smoothstep(glm::vec2(0), glm::vec2(1), place - corner);
    int x = int(corner.x), z = int(corner.y);
    return glm::mix(glm::mix(ChanceAt(x, z, what), ChanceAt(x + 1, z, what), part.x),
                    glm::mix(ChanceAt(x, z + 1, what), ChanceAt(x + 1, z + 1, what), part.x), part.y);
}

Rect GroundPainter::AreaOf(const GroundView& ground, float unit) {
    glm::vec2 half = glm::ceil((ground.size * 0.5f + glm::vec2(ground.border, 0)) * glm::vec2(unit, unit * slant));
    return {-half, half * 2.f};
}

GroundPainter::GroundPainter(const GroundView& ground, glm::vec3 centre, float unit, const Rect& band)
    : theme(Engine::Theme()),
      ground(ground),
      look(*ground.look),
      centre(centre.x, centre.z),
      unit(unit),
      px(Engine::Screen().Scale()),
      from(centre.x - ground.size.x / 2 - ground.border, centre.z - band.End().y / (unit * slant) - 0.1f),
      to(centre.x + ground.size.x / 2 + ground.border, centre.z - band.at.y / (unit * slant) + 0.1f),
      pixels(band) {}

glm::vec2 GroundPainter::Flatten(glm::vec2 place) const {
    return (place - centre) * glm::vec2(unit, -unit * slant);
}

/// Changes a colour to the look's colour `far`, the more the nearer the place is to the edges of the section.
Colour GroundPainter::Lit(Colour colour, glm::vec2 place) const {
    glm::vec2 off = (place - centre) / ground.size * glm::vec2(0.82f, 1.2f);
    return Mix(colour, look.far, std::min(glm::dot(off, off), 0.75f));
}

std::shared_ptr<Picture> GroundPainter::Paint() {
    PaintFloor();
    if (look.tiles == GroundLook::Tiles::Combs) PaintHoneycombs();
    if (ground.border > 0)
        for (float side : {-1.f, 1.f}) PaintBank(side);
    auto bare = pixels.Finish();
    bare->MakeOpaque();
    auto picture = Picture::Collage(bare->Size(), look.floor, [&](Batch& batch) {
        batch.Image(bare, {{0, 0}, bare->Size()});
        Strew(batch, look.marks, 10);
        if (ground.border > 0) Strew(batch, look.border, 40);
    });
    picture->MakeOpaque();
    return picture;
}

/// Paints the tiles. The light is computed at the corners of each tile, and interpolated between them.
void GroundPainter::PaintFloor() {
    bool chequer = look.tiles == GroundLook::Tiles::Chequer;
    for (int z = int(std::floor(from.y)); float(z) < to.y; ++z)
        for (int x = int(std::floor(from.x)); float(x) < to.x; ++x) {
            Colour tile = chequer && (x + z) & 1 ? Mix(look.floor, look.pattern, 0.1f) : look.floor;
            auto corner = [&](int right, int far) {
                glm::vec2 place(x + right, z + far);
                return Lit(Mix(tile, look.pattern, 0.16f * Flow(place * 0.35f, 10)), place);
            };
            Colour nearLeft = corner(0, 0), nearRight = corner(1, 0), farLeft = corner(0, 1), farRight = corner(1, 1);
            glm::vec2 first = glm::round(Flatten({x, z + 1})), last = glm::round(Flatten({x + 1, z}));
            pixels.Paint({first, last - first}, [&](glm::vec2 at) {
                glm::vec2 part = (at - first) / (last - first);
                return Mix(Mix(farLeft, farRight, part.x), Mix(nearLeft, nearRight, part.x), part.y);
            });
        }
}

/// Paints the joints between six-sided tiles, with light on the edges beside them. Only three sides of each tile are
/// painted, since its neighbours add the others. Near the banks, more and more joints have the colour of the banks.
void GroundPainter::PaintHoneycombs() {
    const float half = 0.75f, side = 1;
    for (int row = int(std::floor(from.y / (1.5f * side))) - 1; float(row - 1) * 1.5f * side < to.y; ++row)
        for (int column = int(std::floor(from.x / (2 * half))); float(column - 1) * 2 * half < to.x; ++column) {
            glm::vec2 middle{float(2 * column + (row & 1)) * half, float(row) * 1.5f * side};
            glm::vec2 corners[]{{-half, -side / 2}, {-half, side / 2}, {0, side}, {half, side / 2}};
            glm::vec2 slab = glm::vec2(half, side * slant) * unit;
            pixels.Glow(Flatten(middle) - slab * 0.15f, slab, Fade(theme.light, 0.1f * ChanceAt(column, row, 13)));
            for (int i = 0; i < 3; ++i) {
                glm::vec2 a = Flatten(middle + corners[i]), b = Flatten(middle + corners[i + 1]),
                          in = glm::vec2(2 * px);
                glm::vec2 place = middle + (corners[i] + corners[i + 1]) * 0.5f;
                float outwards = std::abs(place.x - centre.x) / (ground.size.x / 2);
                float heat = std::clamp((Flow(place * 0.45f, 14) * 0.8f + outwards * 0.6f - 0.78f) * 4, 0.f, 1.f);
                pixels.Capsule(a + in, 0.6f * px, b + in, 0.6f * px, Fade(theme.light, 0.1f));
                pixels.Capsule(a, 1.3f * px, b, 1.3f * px, Fade(look.pattern, 0.6f));
                if (heat <= 0) continue;
                pixels.Glow((a + b) * 0.5f, glm::abs(b - a) * 0.5f + 11 * px, Fade(look.glow, heat * 0.8f));
                pixels.Capsule(a, 1.1f * px, b, 1.1f * px, Fade(Mix(look.beyond, look.bank, heat * heat * 0.7f), heat));
            }
        }
}

/// Paints a bank. Its edge is slightly curved, but never covers the floor.
void GroundPainter::PaintBank(float side) {
    const float glows = 1.5f * unit;
    Rect area = pixels.Area();
    for (float y = area.at.y; y < area.End().y; ++y) {
        float z = centre.y - y / (unit * slant);
        float edge = (ground.size.x / 2 + 0.3f * Flow({side * 9, z * 0.45f}, 12)) * unit,
              width = area.End().x - edge + glows;
        pixels.Paint({{side > 0 ? edge - glows : area.at.x, y}, {width, 1}}, [&](glm::vec2 at) {
            float out = at.x * side - edge, near = std::max(1 + out / glows, 0.f);
            Colour bank = Mix(look.bank, look.beyond, std::clamp(out / (0.7f * unit), 0.f, 1.f));
            Colour floor = Mix(Fade(look.glow, near * near), theme.ink, Covered(-out - 2 * px));
            return out < 0 ? floor : Mix(theme.ink, bank, std::min(out, 1.f));
        });
    }
}

/// Draws the scattered pictures, including those outside of the area that extend into it, but none that lie wholly
/// beyond the banks.
void GroundPainter::Strew(Batch& batch, const std::vector<Strewn>& kinds, unsigned salt) const {
    std::vector<Strewn::One> all;
    for (auto& kind : kinds)
        std::ranges::copy(kind.Between(from.y - 5, to.y + 3, ground.size.x / 2, salt++), std::back_inserter(all));
    std::erase_if(
        all, [half = ground.size.x / 2 + ground.border](auto& one) { return std::abs(one.at.x) - one.width > half; });
    glm::vec2 corner = pixels.Area().at;
    DrawStrewn(batch, all, unit, [&](glm::vec2 place) { return Flatten({centre.x + place.x, place.y}) - corner; });
}
