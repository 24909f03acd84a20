/*
 * Turns shapes and pictures into triangles with pixel positions and hands them over in groups that
 * share one picture. Shapes add their corners directly, while Image and Sliced work out a Patch
 * and pass it through Show, which layers the colour effects, to Put and PutBand. Flush sends the
 * group to the current Raster if there is one, otherwise to the SDL renderer. Use has to come
 * before Add, because a change of picture flushes and empties `vertices`, and indices taken
 * earlier would then point to the wrong corners.
 */
#include "engine/draw/Batch.h"

#include <SDL.h>

#include <algorithm>
#include <cmath>

#include "engine/draw/Picture.h"
#include "engine/draw/Textures.h"
#include "engine/draw/raster/Raster.h"

static std::array<std::uint8_t, 4> Bytes(Colour colour) {
    // Adding 0.5 rounds to the nearest step instead of down: 0.5 becomes 128, and 1 stays at 255.
    auto byte = [](float part) { return std::uint8_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); };
    return {byte(colour.r), byte(colour.g), byte(colour.b), byte(colour.a)};
}

float Batch::PixelsPerUnit() const {
    // The longer axis counts: a transform that stretches x by 2 and y by 3 gives 3.
    return std::max(glm::length(transform[0]), glm::length(transform[1]));
}

void Batch::Use(const std::shared_ptr<Picture>& now) {
    if (picture == now) return;
    // The collected triangles are drawn with a single texture, so they must go out before
    // `picture` changes.
    Flush();
    picture = now;
}

int Batch::Add(glm::vec2 pixel, Colour colour, glm::vec2 onPicture) {
    if (effects.saturation < 1) colour = Saturated(colour, effects.saturation);
    // Pictures are left out here, since Show whitens them with a white copy drawn on top.
    // Multiplying by a vertex colour couldn't make them lighter.
    if (effects.white > 0 && !picture) colour = Mix(colour, {1, 1, 1, colour.a}, effects.white);
    vertices.push_back({pixel, Bytes(colour), onPicture});
    return int(vertices.size()) - 1;
}

void Batch::Shape(const Outline& outline, glm::vec2 heart, Colour middle, const Shading& edge) {
    if (outline.size() < 3) return;
    Use(nullptr);
    // The corners follow the centre in `vertices`, and the triangles form a fan around it. With
    // four corners and the centre at 0, they are 0-1-2, 0-2-3, 0-3-4 and 0-4-1; the modulo closes
    // the ring.
    int centre = Add(ToPixels(heart), middle), first = centre + 1, corners = int(outline.size());
    for (auto corner : outline) Add(ToPixels(corner), edge(corner));
    for (int i = 0; i < corners; ++i) Triangle(centre, first + i, first + (i + 1) % corners);
    SoftenRim(first, corners);
}

/// Smooths the edges of a shape: adds a border of one pixel that fades out, since the renderer has no anti-aliasing.
void Batch::SoftenRim(int first, int corners) {
    // Accepts indices from -1 to `corners`, so that the first and last corner find their
    // neighbours. It returns a copy, which stays valid when `vertices` grows below.
    auto at = [&](int i) { return vertices[std::size_t(first + (i + corners) % corners)].at; };
    float area = 0;
    // This sum is twice the signed area. Its sign tells in which direction the corners run, which
    // a mirroring transform reverses, and so which side is outside.
    for (int i = 0; i < corners; ++i) area += at(i).x * at(i + 1).y - at(i).y * at(i + 1).x;
    int rim = int(vertices.size());
    for (int i = 0; i < corners; ++i) {
        glm::vec2 along = at(i + 1) - at(i - 1);
        // Perpendicular to the line between both neighbours, and about one pixel long. The small
        // addend prevents a division by zero if the neighbours coincide.
        glm::vec2 out = glm::vec2(along.y, -along.x) / (glm::length(along) + 1e-6f) * (area < 0 ? -1.f : 1.f);
        Vertex vertex = vertices[std::size_t(first + i)];
        vertex.at += out;
        // The colour itself stays, so that only the opacity changes across the border.
        vertex.colour[3] = 0;
        vertices.push_back(vertex);
    }
    for (int i = 0; i < corners; ++i) {
        int next = (i + 1) % corners;
        Triangle(first + i, rim + i, rim + next);
        Triangle(first + i, rim + next, first + next);
    }
}

void Batch::Shape(const Outline& outline, Colour colour) {
    // With a single colour, it doesn't matter where the fan starts, so the first corner serves as
    // its centre.
    if (!outline.empty()) Shape(outline, outline[0], colour, [&](glm::vec2) { return colour; });
}

void Batch::Panel(const Rect& rect, float radius, Colour top, Colour bottom) {
    if (rect.IsEmpty()) return;
    // The colour at a corner depends on its height alone: in a panel from y = 10 with a height of
    // 40, a corner at y = 20 is a quarter of the way from `top` to `bottom`.
    Shape(RoundedRect(rect, radius, PixelsPerUnit()), rect.Centre(), Mix(top, bottom, 0.5f),
          [&](glm::vec2 corner) { return Mix(top, bottom, (corner.y - rect.at.y) / rect.size.y); });
}

void Batch::Circle(glm::vec2 centre, float radius, Colour colour) {
    Shape(Ellipse(centre, glm::vec2(radius), PixelsPerUnit()), colour);
}

void Batch::Glow(glm::vec2 centre, glm::vec2 radii, Colour colour) {
    Use(nullptr);
    auto outline = Ellipse(centre, radii, PixelsPerUnit() * 0.6f);
    int middle = Add(ToPixels(centre), colour), first = middle + 1, corners = int(outline.size());
    // The edge is already transparent, so it needs no SoftenRim.
    for (auto corner : outline) Add(ToPixels(corner), Fade(colour, 0));
    for (int i = 0; i < corners; ++i) Triangle(middle, first + i, first + (i + 1) % corners);
}

void Batch::Quad(const std::array<glm::vec2, 4>& corners, const std::array<Colour, 4>& colours) {
    Use(nullptr);
    int first = int(vertices.size());
    for (std::size_t i = 0; i < 4; ++i) Add(ToPixels(corners[i]), colours[i]);
    Triangle(first, first + 1, first + 2);
    Triangle(first, first + 2, first + 3);
}

void Batch::Image(const std::shared_ptr<Picture>& shown, const Rect& to, Colour tint) {
    Image(shown, to, tint, {{0, 0}, shown->Size()});
}

void Batch::Image(const std::shared_ptr<Picture>& shown, const Rect& to, Colour tint, const Rect& part) {
    // The edges are transformed with 0 as third component, which leaves out the translation.
    glm::vec2 from = ToPixels(to.at), across = transform * glm::vec3(to.size.x, 0, 0),
              down = transform * glm::vec3(0, to.size.y, 0);
    glm::vec2 ownAcross(across.x < 0 ? -part.size.x : part.size.x, 0);  // original width; negative if it is mirrored
    // Applies only to an unrotated picture that isn't flipped vertically. A part 64 pixels wide
    // that would start at 10.4 and be 64.004 wide is drawn from 10 with exactly 64.
    if (glm::distance(across, ownAcross) < 0.01f && glm::distance(down, {0, part.size.y}) < 0.01f) {
        from = glm::round(from);
        across = ownAcross;
        down = {0, part.size.y};
    }
    Show(shown, {from, across, down, part.at / shown->Size(), part.End() / shown->Size()}, tint);
}

void Batch::Centred(const std::shared_ptr<Picture>& shown, glm::vec2 middle, Colour tint) {
    // Divided by `detail`, because `to` is in units: with a detail of 2, a picture of 100 pixels
    // fills 50 units.
    glm::vec2 size = shown->Size() / detail;
    Image(shown, {middle - size * 0.5f, size}, tint);
}

void Batch::Sliced(const std::shared_ptr<Picture>& shown, const Rect& to, glm::vec2 corner, Colour tint) {
    glm::vec2 size = shown->Size();
    const glm::vec2 cuts[] = {{0, 0}, corner, size - corner, size};
    const glm::vec2 places[] = {to.at, to.at + corner / detail, to.End() - corner / detail, to.End()};
    bool upright = transform[0].y == 0 && transform[1].x == 0;  // only then can rounding avoid gaps between the parts
    auto at = [&](int x, int y) {
        glm::vec2 pixel = ToPixels({places[x].x, places[y].y});
        // The small addend makes positions that differ only by a calculation error round alike:
        // 10.4999 and 10.5 both give 11.
        return upright ? glm::round(pixel + 0.01f) : pixel;
    };
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x) {
            // Neighbouring parts take their common edge from the same call of `at`, so they meet
            // exactly.
            glm::vec2 begin{cuts[x].x, cuts[y].y}, end{cuts[x + 1].x, cuts[y + 1].y}, from = at(x, y);
            // A part without pixels is skipped, such as the middle one if a picture of 20 pixels
            // has corners of 10.
            if (end.x <= begin.x || end.y <= begin.y) continue;
            Show(shown, {from, at(x + 1, y) - from, at(x, y + 1) - from, begin / size, end / size}, tint);
        }
}

/// Draws a picture with the batch's effects. The renderer can only multiply colours, so a grey and a white copy of the
/// picture are drawn over it: the stronger the effect, the more opaque they are.
void Batch::Show(const std::shared_ptr<Picture>& shown, const Patch& patch, Colour tint) {
    // With a saturation of 0.3, the picture is drawn first and its grey copy over it with an
    // opacity of 0.7. Layers that would be hidden completely are skipped: the original at
    // saturation 0, and both at full white.
    if (effects.white < 1 && effects.saturation > 0) Put(shown, patch, tint);
    if (effects.white < 1 && effects.saturation < 1) Put(shown->Grey(), patch, Fade(tint, 1 - effects.saturation));
    if (effects.white > 0) Put(shown->White(), patch, {1, 1, 1, tint.a * effects.white});
    if (effects.band.strength > 0 && effects.band.reach > 0) PutBand(shown->White(), patch, tint.a);
}

/// Draws a texture's pixels from `begin` to `end`. If they aren't rotated, their position is rounded down to whole
/// pixels.
static void PutDots(Raster& raster, SDL_Texture& texture, const glm::mat3x2& toPixels, glm::ivec2 begin, glm::ivec2 end,
                    Dot tint) {
    const Dots all = DotsOf(texture);
    // At least one pixel remains inside the texture: a start at 70 in a width of 64 becomes 63,
    // with a size of 1.
    begin = glm::clamp(begin, glm::ivec2(0), all.size - 1);
    const glm::ivec2 size = glm::clamp(end, begin + 1, all.size) - begin;
    const glm::vec2 across = toPixels[0], down = toPixels[1], from = toPixels[2], to = from + across + down;
    // The condition is negated so that NaN, for which each comparison is false, also ends here.
    if (!(glm::length(from) + glm::length(to) < 1e8f)) return;
    if (std::abs(across.y) + std::abs(down.x) > 0.01f) return raster.Turned(all, begin, size, toPixels, tint);
    // A negative size marks a mirrored picture: from x = 100 with a width of -30, the left edge is
    // 70 and the size stays -30.
    raster.Upright(all.Part(begin, size), glm::min(from, to), to - from, {tint, Covers(texture)});
}

namespace {

/// Divides a patch into columns or rows, to draw it as triangles. `length` is its width or height in pixels. If the
/// patch is rotated, a border of one pixel that fades out is added at the edges of the picture, but not between its
/// parts.
struct Cuts {
    // The fade reaches half a pixel to either side of the edge. A whole rotated picture 100 pixels
    // long gets cuts at -0.005, 0.005, 0.995 and 1.005 with opacities 0, 1, 1 and 0. Without
    // rotation there are just two, at 0 and 1.
    Cuts(float length, float begin, float end, bool isTurned) {
        const float half = std::min(0.5f / std::max(length, 1.f), 0.5f), under = half * (end - begin);
        const bool fadesIn = isTurned && begin <= 0, fadesOut = isTurned && end >= 1;
        if (fadesIn) all[count++] = {-half, begin, 0};
        all[count++] = fadesIn ? Cut{half, begin + under, 1} : Cut{0, begin, 1};
        all[count++] = fadesOut ? Cut{1 - half, end - under, 1} : Cut{1, end, 1};
        if (fadesOut) all[count++] = {1 + half, end, 0};
    }
    struct Cut {
        float place;  // from 0 to 1 on the patch, or just outside for the border
        float onPicture, opacity;
    };
    Cut all[4];
    int count = 0;
};

}  // namespace

void Batch::Put(const std::shared_ptr<Picture>& shown, const Patch& patch, Colour tint) {
    auto& [from, across, down, begin, end] = patch;
    if (auto* raster = Raster::Current()) {
        // The raster draws this picture immediately, so what was collected earlier must be drawn
        // first to stay beneath it.
        Flush();
        // Adding 0.5 before the conversion to integers rounds to the nearest pixel. The tint is
        // desaturated here because this path doesn't go through Add.
        return PutDots(*raster, *shown->texture, {across, down, from}, begin * shown->Size() + 0.5f,
                       end * shown->Size() + 0.5f,
                       Packed(effects.saturation < 1 ? Saturated(tint, effects.saturation) : tint));
    }
    Use(shown);
    const bool isTurned = std::abs(across.y) + std::abs(down.x) > 0.01f;
    const Cuts columns(glm::length(across), begin.x, end.x, isTurned),
        rows(glm::length(down), begin.y, end.y, isTurned);
    for (int y = 0; y < rows.count; ++y)
        for (int x = 0; x < columns.count; ++x) {
            auto &row = rows.all[y], &column = columns.all[x];
            const int corner = Add(from + across * column.place + down * row.place,
                                   Fade(tint, column.opacity * row.opacity), {column.onPicture, row.onPicture});
            // The first row and column only provide corners. Each later corner completes a cell
            // with the ones to its left and above: with four columns, corner 5 gives the triangles
            // 0-1-5 and 0-5-4.
            if (x == 0 || y == 0) continue;
            const int above = corner - columns.count;
            Triangle(above - 1, above, corner);
            Triangle(above - 1, corner, corner - 1);
        }
}

/// Returns the part of a convex outline in which `inside` isn't negative.
static Outline CutOutline(const Outline& outline, const std::function<float(glm::vec2)>& inside) {
    Outline left;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        glm::vec2 a = outline[i], b = outline[(i + 1) % outline.size()];
        float atA = inside(a), atB = inside(b);
        if (atA >= 0) left.push_back(a);
        // The edge crosses the border here, so the crossing point is added: with 3 at `a` and -1
        // at `b`, it lies three quarters of the way to `b`. As the signs differ, the divisor can't
        // be 0.
        if ((atA >= 0) != (atB >= 0)) left.push_back(glm::mix(a, b, atA / (atA - atB)));
    }
    return left;
}

void Batch::PutBand(const std::shared_ptr<Picture>& white, const Patch& patch, float opacity) {
    auto& band = effects.band;
    auto pixel = [&](glm::vec2 part) { return patch.from + patch.across * part.x + patch.down * part.y; };
    // Each side of the band is drawn separately, since opacity changes linearly within a triangle
    // and its peak along the middle line therefore needs corners of its own.
    for (float side : {-1.f, 1.f}) {
        auto out = [&](glm::vec2 part) {
            // 0 on the middle line and 1 where the band ends. If `across` has length 1 and the
            // reach is 20 pixels, a point 5 pixels away gives 0.25 and thus three quarters of the
            // strength.
            return side * glm::dot(pixel(part) - band.through, band.across) / band.reach;
        };
        auto half =
            CutOutline(CutOutline({{0, 0}, {1, 0}, {1, 1}, {0, 1}}, out), [&](glm::vec2 p) { return 1 - out(p); });
        if (half.size() < 3) continue;
        Use(white);
        int first = int(vertices.size());
        for (auto part : half)
            Add(pixel(part), {1, 1, 1, opacity * band.strength * (1 - out(part))},
                glm::mix(patch.begin, patch.end - 0.5f / white->Size(), glm::clamp(part, 0.f, 1.f)));
        // A fan from the first corner is enough, because a convex outline stays convex when it is
        // cut.
        for (int i = 2; i < int(half.size()); ++i) Triangle(first, first + i - 1, first + i);
    }
}

void Batch::Triangles(const std::shared_ptr<Picture>& shown, const std::vector<glm::vec2>& corners,
                      const std::vector<glm::vec2>& onPicture, const std::vector<int>& triangles) {
    Use(shown);
    int first = int(vertices.size());
    // `at` throws if `onPicture` has fewer entries than `corners`. The indices in `triangles`
    // aren't checked.
    for (std::size_t i = 0; i < corners.size(); ++i) Add(ToPixels(corners[i]), {}, onPicture.at(i));
    for (int corner : triangles) indices.push_back(first + corner);
}

void Batch::SetClip(const std::optional<Rect>& clip) {
    // What was collected before still belongs to the previous clip.
    Flush();
    auto* raster = Raster::Current();
    if (!clip) return raster ? raster->Unclip() : void(SDL_RenderSetClipRect(&renderer, nullptr));
    // Rounds outwards, so that partly covered pixels are included: 10.3 to 20.2 becomes 10 to 21.
    glm::ivec2 from = glm::floor(clip->at), to = glm::ceil(clip->End());
    if (raster) return raster->Clip(from, to);
    SDL_Rect rect{from.x, from.y, std::max(to.x - from.x, 0), std::max(to.y - from.y, 0)};
    SDL_RenderSetClipRect(&renderer, &rect);
}

void Batch::Clear(Colour colour) {
    if (auto* raster = Raster::Current()) return raster->Clear(Packed(colour));
    auto bytes = Bytes(colour);
    SDL_SetRenderDrawColor(&renderer, bytes[0], bytes[1], bytes[2], bytes[3]);
    SDL_RenderClear(&renderer);
}

void Batch::Flush() {
    // Also protects the access to the first vertex below, which needs a vertex to exist.
    if (indices.empty()) return;
    auto* texture = picture ? picture->texture : nullptr;
    if (auto* raster = Raster::Current()) {
        auto corner = [&](std::size_t i) -> Raster::Corner {
            auto& [at, colour, onPicture] = vertices[std::size_t(indices[i])];
            return {at, {colour[0], colour[1], colour[2], colour[3]}, onPicture};
        };
        const Dots dots = texture ? DotsOf(*texture) : Dots();
        const bool covers = texture && Covers(*texture);
        for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
            raster->Triangle({corner(i), corner(i + 1), corner(i + 2)}, texture ? &dots : nullptr, covers);
    } else {
        SDL_SetRenderDrawBlendMode(&renderer, SDL_BLENDMODE_BLEND);
        auto& first = vertices[0];
        // SDL reads positions, colours and picture positions from the same array: each pointer
        // starts in the first vertex, and the stride leads to the next one.
        SDL_RenderGeometryRaw(&renderer, texture, &first.at.x, sizeof(Vertex),
                              reinterpret_cast<const SDL_Color*>(first.colour.data()), sizeof(Vertex),
                              &first.onPicture.x, sizeof(Vertex), int(vertices.size()), indices.data(),
                              int(indices.size()), sizeof(int));
    }
    // Indices returned by Add are invalid from here on. `picture` stays set, so more triangles
    // with the same picture can follow without another change.
    vertices.clear();
    indices.clear();
}
