/*
 * Projects the parts of a 3D model onto a flat picture and paints them with light and ink lines.
 * The constructor does the geometry: it places, colours and sorts the parts, then sizes the pixels
 * and the depth buffer to fit them. Paint() lays down the common outline, then the parts from far
 * to near. PaintShape() tests each pixel against `depths`, which the parts share, so parts that
 * cross each other hide one another correctly.
 */
#include "engine/draw/models/ModelPainter.h"

#include "engine/Engine.h"
#include "engine/draw/Theme.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/world/Placement.h"

// Depth of a pixel that no part has covered yet, so far back that the first part there passes the
// depth test.
static const float nothing = -1e9f;

static Colour Toned(const Theme& theme, Colour colour, float tone) {
    return tone < 0 ? Mix(colour, Fade(theme.shade, colour.a), -tone) : Mix(colour, Fade(theme.light, colour.a), tone);
}

std::vector<ModelPainter::Part> ModelPainter::PartsOf(const Model& model, const Stance& stance, float unit) {
    glm::mat4 turned = glm::mat4_cast(FromAngles(stance.turn));
    // In the picture, y points down and z towards the viewer. The points (0, 1, 0) and (0, 0, 1)
    // land on the same pixel, but the first is nearer and hides the second.
    auto seen = [&](glm::vec3 p) { return glm::vec3(p.x, -(p.z + p.y) * slant, (p.y - p.z) * slant) * unit; };
    auto& theme = Engine::Theme();
    std::vector<Part> parts;
    for (auto& part : model.parts) {
        glm::mat4 place = turned * model.PlaceOf(*stance.pose, part.on);
        // The cube root of the determinant is the average scale: scales of 1, 2 and 4 give 8, so
        // radii double.
        float size = std::cbrt(std::abs(glm::determinant(glm::mat3(place)))) * unit;
        glm::vec3 from = seen(place * glm::vec4(part.from, 1)),
                  to = seen(place * glm::vec4(part.to.value_or(part.from), 1));
        Colour colour = Toned(theme, part.colour.value_or(stance.main), part.tone);
        // The tint's opacity is the strength of the mix, so it is divided out of the tint itself.
        // The lower limit avoids a division by zero for the default tint.
        colour = Mix(colour, Fade(stance.tint, colour.a / std::max(stance.tint.a, 1e-3f)), stance.tint.a);
        std::variant<Solid, Block> shape = Solid(from, part.radius * size, to, part.end.value_or(part.radius) * size);
        if (part.box) {
            auto side = [&](int i) { return seen(glm::mat3(place)[i] * (*part.box)[i] * 0.5f); };
            shape = Block(from, {side(0), side(1), side(2)});
        }
        // A glow counts as the farthest part, so it is painted first and the others cover it.
        parts.push_back(
            {part.finish, colour, shape, part.finish == Model::Finish::Glow ? nothing : (from.z + to.z) / 2});
    }
    std::ranges::stable_sort(parts, {}, &Part::middle);
    return parts;
}

Rect ModelPainter::BoundsOf(const Part& part) {
    return std::visit([](auto& shape) { return shape.Bounds(); }, part.shape);
}

Rect ModelPainter::Around(const std::vector<Part>& parts, float line) {
    glm::vec2 from{0}, to{0};
    for (auto& part : parts) {
        Rect bounds = BoundsOf(part);
        from = glm::min(from, bounds.at);
        to = glm::max(to, bounds.End());
    }
    return Rect{from, to - from}.Grown(line + 1);
}

// The order of the members in the class matters: `pixels` is computed from `parts`, so it must
// come after it.
ModelPainter::ModelPainter(const Model& model, const Stance& stance, float unit, float line)
    : theme(Engine::Theme()),
      unit(unit),
      line(line),
      ink(model.outline.value_or(theme.ink)),
      parts(PartsOf(model, stance, unit)),
      pixels(Around(parts, line)) {
    auto size = pixels.Area().size;
    depths.resize(std::size_t(size.x * size.y), nothing);
}

std::shared_ptr<Picture> ModelPainter::Paint() {
    PaintOutline();
    for (auto& part : parts) PaintPart(part);
    return pixels.Finish();
}

/// Paints one outline around all parts together.
void ModelPainter::PaintOutline() {
    std::vector<float> distances(depths.size(), line + 1);
    for (auto& part : parts) {
        if (part.finish != Model::Finish::Solid && part.finish != Model::Finish::Smooth) continue;
        std::visit(
            [&](auto& shape) {
                pixels.EachIn(shape.Bounds().Grown(line + 1), [&](glm::vec2 at, std::size_t i) {
                    bool isCovered = distances[i] <= line - 0.5f;
                    if (!isCovered) distances[i] = std::min(distances[i], shape.Distance(at));
                });
            },
            part.shape);
    }
    for (std::size_t i = 0; i < distances.size(); ++i)
        if (distances[i] < line + 0.5f) pixels.Over(i, Fade(ink, Covered(distances[i] - line)));
}

void ModelPainter::PaintPart(const Part& part) {
    if (part.finish != Model::Finish::Glow)
        return std::visit([&](auto& shape) { PaintShape(part, shape); }, part.shape);
    Rect bounds = BoundsOf(part);
    pixels.Glow(bounds.Centre(), bounds.size * 0.5f, part.colour);
}

template <class Shape>
void ModelPainter::PaintShape(const Part& part, const Shape& shape) {
    bool outlined = part.finish == Model::Finish::Solid;
    bool isMark = part.finish == Model::Finish::Mark;
    float bias = isMark ? unit * 0.05f : 0;  // moves a mark forwards, so that the part below doesn't hide it
    float reach = outlined ? std::min(line, line * 0.55f + 0.5f) : 0.5f;  // the part's own outline ends this far away
    pixels.EachIn(shape.Bounds().Grown(line), [&](glm::vec2 at, std::size_t i) {
        float distance = shape.Distance(at);
        // A mark only shows on parts that were painted before it, not beside them.
        if (distance > reach || (isMark && depths[i] == nothing)) return;
        if (distance > 0.5f && depths[i] == nothing) return;  // PaintOutline() has painted this pixel
        auto [depth, normal] = shape.At(at);
        depth += bias;
        float before = depth - depths[i];
        if (outlined && distance > -0.5f && depths[i] > nothing) {
            // The line grows with the gap in depth: none up to 0.08 units, full from about 0.25.
            // Parts that merge get no line between them.
            float apart = std::clamp((before / unit - 0.08f) * 6, 0.f, 1.f);
            pixels.Over(i, Fade(ink, 0.75f * apart * Covered(distance - line * 0.55f)));
        }
        // Where surfaces cross, this blends them: half a pixel behind gives 0, level gives 0.5,
        // half a pixel in front gives 1.
        float cover = Covered(distance) * std::clamp(before + 0.5f, 0.f, 1.f);
        if (cover <= 0) return;
        pixels.Over(i, Fade(Lit(part, normal), cover));
        // Pixels covered by half or less keep the old depth, so a soft edge doesn't hide what is
        // painted later.
        if (cover > 0.5f) depths[i] = depth;
    });
}

/// Rises smoothly from 0 to 1 between `from` and `to`. If both are constants, this needs no division.
static float Rising(float from, float to, float value) {
    // Also works downwards, as both differences change their sign: Rising(0.55, -0.6, lit) is 0 at
    // 0.55, 0.5 at -0.025 and 1 at -0.6.
    float part = std::min(std::max((value - from) * (1 / (to - from)), 0.f), 1.f);
    return part * part * (3 - 2 * part);
}

/// Returns the colour of a surface in the light from the upper left, a little of which is reflected by the ground.
Colour ModelPainter::Lit(const Part& part, glm::vec3 normal) const {
    if (part.finish == Model::Finish::Flat || part.finish == Model::Finish::Mark) return part.colour;
    static const glm::vec3 light = glm::normalize(glm::vec3(-0.5f, -0.68f, 0.62f)),
                           shining = glm::normalize(light + glm::vec3(0, 0, 1));
    float lit = glm::dot(normal, light), soft = part.finish == Model::Finish::Smooth ? 0.5f : 1;
    float bright = Rising(0.35f, 1, lit) * 0.4f, dark = Rising(0.55f, -0.6f, lit) * 0.62f * soft;
    // Light from the ground reaches surfaces that face down and away from the viewer: a normal of
    // (0, 1, 0) gets the full 0.3, one of (0, 0, 1) nothing.
    float away = 1 - normal.z, back = away * away * away * std::max(normal.y, 0.f) * 0.3f;
    float shine = Rising(0.975f, 0.99f, glm::dot(normal, shining)) * 0.55f * soft;
    Colour colour =
        Mix(Mix(Mix(Mix(part.colour, theme.light, bright), theme.shade, dark), theme.light, back), {}, shine);
    return {colour.r, colour.g, colour.b, part.colour.a};
}
