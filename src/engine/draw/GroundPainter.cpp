/*
 * Paints one section of ground into a pixel buffer and returns it as a picture. Places are chosen
 * in world units, then flattened to pixels around the middle of the section. Chance and Flow
 * replace a random generator: they compute their numbers from world coordinates, so painting again
 * gives the same result. Grass goes down first, then plants, then hedges, each over the one
 * before.
 */
#include "engine/draw/GroundPainter.h"

#include "engine/draw/ArenaView.h"
#include "engine/draw/Theme.h"

/// From 0 to 1, always the same for the same place.
static float Chance(int x, int z, unsigned what) {
    // Unsigned arithmetic wraps around, so negative coordinates work as well. `what` gives one
    // place several unrelated numbers.
    unsigned mixed = unsigned(x) * 2654435761u ^ unsigned(z) * 2246822519u ^ what * 3266489917u;
    mixed = (mixed ^ mixed >> 15) * 2246822519u;
    mixed = (mixed ^ mixed >> 13) * 3266489917u;
    return float((mixed ^ mixed >> 16) & 0xffff) / 65535;
}

/// The same, flowing from place to place.
static float Flow(glm::vec2 place, unsigned what) {
    // floor also rounds down below 0, so -0.5 lies between the corners -1 and 0. At a whole
    // coordinate the result is exactly the Chance of that corner.
    glm::vec2 corner = glm::floor(place), part = glm::smoothstep(glm::vec2(0), glm::vec2(1), place - corner);
    int x = int(corner.x), z = int(corner.y);
    return glm::mix(glm::mix(Chance(x, z, what), Chance(x + 1, z, what), part.x),
                    glm::mix(Chance(x, z + 1, what), Chance(x + 1, z + 1, what), part.x), part.y);
}

static Rect AreaOf(glm::vec2 size, float border, float unit) {
    // The border widens only x. A size of 10 by 26 with a border of 2 reaches 7 units to each side
    // and 13 to each end.
    glm::vec2 half = (size * 0.5f + glm::vec2(border, 0)) * glm::vec2(unit, unit * slant);
    return {-half, half * 2.f};
}

// The painter keeps a reference to `ground`, which must outlive it. `from` and `to` need
// `this->centre`, because the parameter of that name is the 3D point; the member is declared
// before them and so is already set.
GroundPainter::GroundPainter(const GroundView& ground, glm::vec3 centre, float unit)
    : theme(Engine::Theme()),
      ground(ground),
      centre(centre.x, centre.z),
      unit(unit),
      px(Engine::Screen().Scale()),
      from(this->centre - ground.size * 0.5f - glm::vec2(ground.border, 0)),
      to(this->centre + ground.size * 0.5f + glm::vec2(ground.border, 0)),
      pixels(AreaOf(ground.size, ground.border, unit)) {}

glm::vec2 GroundPainter::Flatten(glm::vec2 place) const {
    // z grows away from the viewer but y grows downwards in the picture, hence the minus.
    return (place - centre) * glm::vec2(unit, -unit * slant);
}

/// The sun stands over the middle of a section.
Colour GroundPainter::Lit(Colour colour, glm::vec2 place) const {
    // At the middle of an end, off is (0, 0.73), so 0.53 of `far` is mixed in. As the offset is
    // squared, opposite ends fade alike, and sections with the same settings match where they
    // meet.
    glm::vec2 off = (place - centre) / ground.size * glm::vec2(0.82f, 1.46f);
    return Mix(Mix(colour, theme.light, 0.16f), ground.far, std::min(glm::dot(off, off), 0.75f));
}

std::shared_ptr<Picture> GroundPainter::Paint() {
    PaintGrass();
    PaintPlants();
    if (ground.border > 0) PaintHedges();
    auto picture = pixels.Finish();
    picture->Cover();
    return picture;
}

/// A pale chequer. Within a tile the light only runs from corner to corner.
void GroundPainter::PaintGrass() {
    // Tiles lie on whole world coordinates, not on the section's own edge, so the chequer
    // continues into the next section.
    for (int z = int(std::floor(from.y)); float(z) < to.y; ++z)
        for (int x = int(std::floor(from.x)); float(x) < to.x; ++x) {
            Colour tile = (x + z) & 1 ? ground.floor : Mix(ground.floor, ground.hedge, 0.1f);
            tile = Mix(tile, theme.light, 0.05f * Chance(x, z, 1));
            auto corner = [&](int right, int far) {
                glm::vec2 place(x + right, z + far);
                // This light depends on the corner alone, so tiles that share a corner agree on
                // it; only the chequer separates them.
                return Lit(Mix(tile, theme.light, 0.14f * Flow(place * 0.35f, 10)), place);
            };
            Colour nearLeft = corner(0, 0), nearRight = corner(1, 0), farLeft = corner(0, 1), farRight = corner(1, 1);
            // The far edge is the upper one, so the top left pixel comes from z + 1. Neighbours
            // round the same edge to the same pixel, which leaves no gap or overlap.
            glm::vec2 first = glm::round(Flatten({x, z + 1})), last = glm::round(Flatten({x + 1, z}));
            pixels.Paint({first, last - first}, [&](glm::vec2 at) {
                glm::vec2 part = (at - first) / (last - first);
                return Mix(Mix(farLeft, farRight, part.x), Mix(nearLeft, nearRight, part.x), part.y);
            });
        }
}

/// They stand in groups, with open grass between them.
void GroundPainter::PaintPlants() {
    // One more row at each end, because plants rooted just outside still reach into the picture.
    for (int z = int(std::floor(from.y)) - 1; float(z) < to.y + 1; ++z)
        for (int x = int(std::floor(from.x)); float(x) < to.x; ++x)
            for (unsigned i = 0; i < 3; ++i) {
                glm::vec2 place{float(x) + Chance(x, z, 3 + 8 * i), float(z) + Chance(x, z, 4 + 8 * i)},
                    at = Flatten(place);
                // `room` runs from -0.36 to 0.64. Where it is negative nothing grows; at 0.64,
                // values up to 0.64 grow and those below 0.18 become flowers.
                float grows = Chance(x, z, 2 + 8 * i), room = Flow(place * 0.4f, 11) - 0.36f;
                if (grows > room) continue;
                if (grows < room * 0.28f && !ground.flowers.empty())
                    PaintFlower(at, ground.flowers[std::size_t(Flow(place * 0.3f, 5) * 99) % ground.flowers.size()]);
                else
                    PaintTuft(at, Fade(Mix(ground.floor, ground.hedge, 0.65f), 0.8f));
            }
}

void GroundPainter::PaintTuft(glm::vec2 at, Colour colour) {
    for (int blade = -1; blade <= 1; ++blade) {
        auto side = float(blade);
        // The middle blade rises 7 pixels, the outer ones 5 while leaning outwards.
        glm::vec2 foot = at + glm::vec2(3 * side, 0) * px, tip = at + glm::vec2(5 * side, 2 * std::abs(side) - 7) * px;
        pixels.Capsule(foot, 1.6f * px, tip, 0.6f * px, colour);
    }
}

void GroundPainter::PaintFlower(glm::vec2 at, Colour colour) {
    for (int petal = 0; petal < 5; ++petal) {
        float angle = float(petal) * 1.2566f;
        pixels.Circle(at + glm::vec2(3 * std::cos(angle), 2.3f * std::sin(angle)) * px, 2.2f * px, colour);
    }
    pixels.Circle(at, 1.8f * px, theme["sun"]);
}

/// From far to near.
std::vector<GroundPainter::Bush> GroundPainter::Bushes() const {
    std::vector<Bush> bushes;
    const float apart = 1.12f;
    // Rows count from the world's zero and start 2 units beyond the ends, so bushes of the next
    // section that hang over the edge are painted here too.
    for (int row = int(std::ceil((to.y + 2) / apart)); float(row) * apart > from.y - 2; --row)
        for (int side : {-1, 1})
            for (int line = int(ground.border * 0.8f); line >= 0; --line) {
                int place = side * (line + 1);
                float out = ground.size.x / 2 + 0.5f + 0.9f * float(line) + 0.5f * Chance(place, row, 6);
                float z = (float(row) + 0.45f * Chance(place, row, 7)) * apart;
                float radius = (0.62f + 0.42f * Chance(place, row, 8)) * unit;
                Colour colour = Mix(ground.hedge, ground.far, 0.7f * Chance(place, row, 9));
                bushes.push_back({Flatten({centre.x + float(side) * out, z + 0.35f}), radius, colour});
            }
    return bushes;
}

void GroundPainter::PaintHedges() {
    auto bushes = Bushes();
    // Shadows, outlines and bodies are separate passes. Bodies cover the outlines between
    // overlapping bushes, so ink remains only around the hedge as a whole.
    for (auto& bush : bushes)
        pixels.Glow(bush.at + glm::vec2(7, 14) * px, glm::vec2(bush.radius * 1.5f), {0.11f, 0.23f, 0.29f, 0.45f});
    for (auto& bush : bushes) pixels.Circle(bush.at, bush.radius + 2.4f * px, theme.ink);
    for (auto& bush : bushes) PaintBush(bush);
}

void GroundPainter::PaintBush(const Bush& bush) {
    pixels.Paint(Rect{bush.at - bush.radius, glm::vec2(bush.radius * 2)}.Grown(1), [&](glm::vec2 at) {
        glm::vec2 out = (at - bush.at) / bush.radius;
        float square = glm::dot(out, out);
        // Shades the disc like a ball lit from the upper left; the root is the height of its
        // surface. In the middle `lit` is 0.55, just on the bright side.
        float lit = -out.x * 0.5f - out.y * 0.68f + std::sqrt(std::max(1 - square, 0.f)) * 0.55f;
        Colour colour = lit > 0.5f ? Mix(bush.colour, theme.light, (lit - 0.5f) * 0.9f)
                                   : Mix(bush.colour, theme.shade, (0.5f - lit) * 0.5f);
        return Fade(colour, Covered((std::sqrt(square) - 1) * bush.radius));
    });
    Colour leaf = Mix(bush.colour, theme.light, 0.5f);
    for (int i = 0; i < 3 && bush.radius > 28 * px; ++i) {
        glm::vec2 at = bush.at + glm::vec2(-0.3f, -0.2f) * bush.radius + glm::vec2(8 * i, i % 2 * 9) * px;
        pixels.Capsule(at, 2.6f * px, at + glm::vec2(5, 2) * px, px, leaf);
    }
}
