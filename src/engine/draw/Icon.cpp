/*
 * Reads an SVG file into a drawing with a box, and paints it on request at a given size or angle.
 * In and Turned go through the engine's sprite store, whose key contains the icon's address, while
 * Dots paints anew at each call. Group and Recoloured derive further icons: a group shares the
 * drawing and picks its part by index, a recoloured icon owns changed copies of the shapes.
 * ReadFile has to supply the drawing before there is anything to paint.
 */
#include "engine/draw/Icon.h"

#include <fmt/format.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <map>
#include <pugixml.hpp>
#include <sstream>

#include "engine/base/Error.h"
#include "engine/draw/vector/Drawing.h"

/// Canvas units for each unit of an icon's file: icons are drawn for a screen 420 units wide, a canvas is 1,080 wide.
static const float canvasUnitsOfIcon = 1080.f / 420;
static const int largestIcon = 4096, turnsOfIcon = 48;

static Rect BoxFromText(const std::string& text) {
    Rect box;
    std::istringstream(text) >> box.at.x >> box.at.y >> box.size.x >> box.size.y;
    return box;
}

static glm::mat3x2 Stretching(const Rect& box, glm::ivec2 pixels) {
    glm::vec2 scale = glm::vec2(pixels) / box.size;
    // The third column moves the box's corner to pixel 0, 0. A box at -10, -20 of size 20 by 40 in
    // 40 by 80 pixels has scale 2 and offset 20, 40.
    return {{scale.x, 0}, {0, scale.y}, -box.at * scale};
}

void Icon::ReadFile(const Value& text, void*, const Type&, Reading&) {
    pugi::xml_document file;
    if (auto read = file.load_string(text.AsText().c_str()); !read)
        throw Error(fmt::format("the picture can't be read: {}", read.description()));
    auto svg = file.child("svg");
    Rect view = BoxFromText(svg.attribute("viewBox").value());
    // Checked before any member changes. Later code divides by the size of the box, so it can't be
    // empty.
    if (view.IsEmpty()) throw Error("a picture begins with <svg viewBox=\"left top width height\">");
    box = view;
    number = svg.attribute("data-number").as_int(-1);
    drawing = std::make_shared<Drawing>(Drawing::FromSvg(svg));
}

glm::vec2 Icon::NativeSize() const {
    return box.size * canvasUnitsOfIcon;
}

Rect Icon::FittedInto(const Rect& room) const {
    // The tighter side decides: a box of 20 by 10 in a room of 100 by 100 becomes 100 by 50.
    glm::vec2 size = box.size * std::min(room.size.x / box.size.x, room.size.y / box.size.y);
    return {room.Centre() - size * 0.5f, size};
}

std::shared_ptr<Picture> Icon::Paint(const glm::mat3x2& toPixels, glm::ivec2 size) const {
    return Picture::Written(size, [&](const ::Dots& dots) { drawing->Paint(toPixels, dots, group); });
}

std::shared_ptr<Icon> Icon::Group(const std::string& id) const {
    // A group has no groups of its own: an index counts within the whole drawing.
    if (!drawing || group >= 0) return nullptr;
    auto found = std::ranges::find(drawing->groups, id, &Drawing::Group::id);
    if (found == drawing->groups.end()) return nullptr;
    auto part = std::make_shared<Icon>();
    Rect own = BoxFromText(found->box);
    // Without an area of its own, the group keeps its position within the whole drawing's box.
    part->box = own.IsEmpty() ? box : own;
    part->drawing = drawing;
    part->group = int(found - drawing->groups.begin());
    return part;
}

std::shared_ptr<Icon> Icon::Recoloured(const std::function<Colour(Colour)>& change) const {
    auto other = std::make_shared<Icon>(*this);
    if (!drawing) return other;
    auto shapes = drawing->ShapesOf(group);
    auto changed = std::make_shared<Drawing>();
    changed->shapes.assign(shapes.begin(), shapes.end());
    // The copy of a single group holds just that group's shapes and counts as a whole drawing, so
    // it gets no groups and its index becomes -1 below.
    if (group < 0) changed->groups = drawing->groups;
    // Each ink is changed once, and shapes that shared one share the new one. The nullptr entry
    // lets shapes without a fill or stroke pass through, so nothing null is dereferenced.
    std::map<std::shared_ptr<const Ink>, std::shared_ptr<const Ink>> inks{{nullptr, nullptr}};
    for (auto& shape : changed->shapes)
        for (auto* ink : {&shape.fill, &shape.stroke}) {
            auto [place, isNew] = inks.try_emplace(*ink);
            if (isNew) {
                auto dyed = std::make_shared<Ink>(**ink);
                for (auto& [at, colour] : dyed->stops) {
                    Colour now = change({colour.x, colour.y, colour.z, colour.w});
                    colour = {now.r, now.g, now.b, now.a};
                }
                place->second = dyed;
            }
            *ink = place->second;
        }
    other->drawing = changed;
    other->group = -1;
    return other;
}

std::vector<std::uint32_t> Icon::Dots(glm::ivec2 pixels) const {
    std::vector<Dot> dots(std::size_t(pixels.x * pixels.y));
    // Without a drawing the dots stay 0.
    if (drawing) drawing->Paint(Stretching(box, pixels), {dots.data(), pixels, pixels.x}, group);
    return dots;
}

std::shared_ptr<Picture> Icon::In(glm::ivec2 pixels) const {
    if (!drawing || pixels.x < 1 || pixels.y < 1) return nullptr;
    // Limited before the key is made, so larger requests share one picture.
    pixels = glm::min(pixels, largestIcon);
    auto paint = [&] { return Sprite{Paint(Stretching(box, pixels), pixels), {{0, 0}, pixels}}; };
    return Engine::Sprites()
        .Get({std::uint64_t(this), std::uint64_t(pixels.x), std::uint64_t(pixels.y)}, paint)
        ->picture;
}

Sprites::Kept Icon::Turned(glm::vec2 origin, float width, float degrees, float flat) const {
    auto wide = std::min(std::lround(width), long(largestIcon));
    if (!drawing || wide < 1) return nullptr;
    // A step is 7.5 degrees. % keeps the sign of a negative number, hence the second round: -90
    // degrees gives -12, then 36, the same as 270.
    auto step = (std::lround(degrees / 360 * turnsOfIcon) % turnsOfIcon + turnsOfIcon) % turnsOfIcon;
    // `wide` is at most 4096 and fits below bit 16, where the step begins.
    Sprites::Key key{std::uint64_t(this), std::uint64_t(wide | step << 16), std::bit_cast<std::uint64_t>(origin),
                     1 + std::uint64_t(flat * 256)};
    return Engine::Sprites().Get(key, [&] {
        // The angle comes from the step, not from `degrees`, so the kept picture doesn't depend on
        // who asked first.
        float angle = glm::radians(360.f * float(step) / turnsOfIcon), cos = std::cos(angle), sin = std::sin(angle);
        glm::mat2 turn = glm::mat2(cos, sin * flat, -sin, cos * flat) * (float(wide) / box.size.x);
        glm::vec2 middle = turn * (box.Centre() - origin);
        // Half the extent of the turned box: the absolute columns add up how far its two sides
        // reach along each axis.
        glm::vec2 reach = (glm::abs(turn[0]) * box.size.x + glm::abs(turn[1]) * box.size.y) * 0.5f;
        glm::vec2 first = glm::floor(middle - reach), size = glm::max(glm::ceil(middle + reach) - first, 1.f);
        // The rectangle is relative to `origin`, which lies at 0, 0.
        return Sprite{Paint({turn[0], turn[1], -(turn * origin) - first}, size), {first, size}};
    });
}

void Icon::Draw(Batch& batch, const Rect& room, Colour tint) const {
    Rect fitted = FittedInto(room);
    if (auto picture = In(glm::round(fitted.size * batch.detail))) batch.Centred(picture, fitted.Centre(), tint);
}
