#include "engine/draw/Icon.h"

#include <SDL_image.h>
#include <fmt/format.h>

#include <bit>
#include <cmath>
#include <pugixml.hpp>
#include <sstream>

#include "engine/base/Error.h"

/// Pictures are drawn for a screen that is 420 wide, and a canvas is 1,080.
static const float canvasUnitsOfIcon = 1080.f / 420;
static const int largestIcon = 4096, turnsOfIcon = 48;

void Icon::ReadFile(const Value& text, void*, const Type&, Reading&) {
    pugi::xml_document file;
    if (auto read = file.load_string(text.AsText().c_str()); !read)
        throw Error(fmt::format("the picture can't be read: {}", read.description()));
    auto svg = file.child("svg");
    Rect view;
    std::istringstream(svg.attribute("viewBox").value()) >> view.at.x >> view.at.y >> view.size.x >> view.size.y;
    if (view.IsEmpty()) throw Error("a picture begins with <svg viewBox=\"left top width height\">");
    box = view;
    number = svg.attribute("data-number").as_int(-1);
    for (auto measure : {"viewBox", "width", "height"}) svg.remove_attribute(measure);
    for (auto attribute : svg.attributes()) head += fmt::format(" {}=\"{}\"", attribute.name(), attribute.value());
    std::ostringstream inside;
    for (auto child : svg) child.print(inside, "", pugi::format_raw);
    body = inside.str();
}

glm::vec2 Icon::NativeSize() const {
    return box.size * canvasUnitsOfIcon;
}

Rect Icon::FittedInto(const Rect& room) const {
    glm::vec2 size = box.size * std::min(room.size.x / box.size.x, room.size.y / box.size.y);
    return {room.Centre() - size * 0.5f, size};
}

Icon::Surface Icon::Rasterised(const glm::mat3x2& m, glm::ivec2 size) const {
    auto text = fmt::format(
        R"svg(<svg{} width="{}" height="{}"><g transform="matrix({:f} {:f} {:f} {:f} {:f} {:f})">{}</g></svg>)svg",
        head, size.x, size.y, m[0].x, m[0].y, m[1].x, m[1].y, m[2].x, m[2].y, body);
    auto* source = SDL_RWFromConstMem(text.data(), int(text.size()));
    Surface painted(IMG_LoadSizedSVG_RW(source, 0, 0), SDL_FreeSurface);
    SDL_RWclose(source);
    if (painted) painted.reset(SDL_ConvertSurfaceFormat(painted.get(), SDL_PIXELFORMAT_ARGB8888, 0));  // as the screen
    if (!painted) throw Error(fmt::format("{}.svg can't be painted: {}", Name(), IMG_GetError()));
    return painted;
}

std::shared_ptr<Picture> Icon::Paint(const glm::mat3x2& toPixels, glm::ivec2 size) const {
    return Picture::FromSurface(*Rasterised(toPixels, size));
}

std::shared_ptr<Icon> Icon::Group(const std::string& id) const {
    pugi::xml_document file;
    file.load_string(body.c_str());
    auto found = file.find_child_by_attribute("g", "id", id.c_str());
    if (!found) return nullptr;
    auto group = std::make_shared<Icon>();
    Rect own;
    std::istringstream(found.attribute("data-box").value()) >> own.at.x >> own.at.y >> own.size.x >> own.size.y;
    group->box = own.IsEmpty() ? box : own;
    group->head = head;
    std::ostringstream inside;
    found.print(inside, "", pugi::format_raw);
    group->body = inside.str();
    return group;
}

std::vector<std::uint32_t> Icon::Dots(glm::ivec2 pixels) const {
    glm::vec2 scale = glm::vec2(pixels) / box.size;
    auto painted = Rasterised({{scale.x, 0}, {0, scale.y}, -box.at * scale}, pixels);
    std::vector<std::uint32_t> dots(std::size_t(pixels.x * pixels.y));
    for (int y = 0; y < std::min(pixels.y, painted->h); ++y)
        std::copy_n(static_cast<const std::uint32_t*>(painted->pixels) + y * painted->pitch / 4,
                    std::min(pixels.x, painted->w), dots.begin() + y * pixels.x);
    return dots;
}

std::shared_ptr<Picture> Icon::In(glm::ivec2 pixels) const {
    if (body.empty() || pixels.x < 1 || pixels.y < 1) return nullptr;
    pixels = glm::min(pixels, largestIcon);
    auto paint = [&] {
        glm::vec2 scale = glm::vec2(pixels) / box.size;
        return Sprite{Paint({{scale.x, 0}, {0, scale.y}, -box.at * scale}, pixels), {{0, 0}, pixels}};
    };
    return Engine::Sprites()
        .Get({std::uint64_t(this), std::uint64_t(pixels.x), std::uint64_t(pixels.y)}, paint)
        ->picture;
}

Sprites::Kept Icon::Turned(glm::vec2 origin, float width, float degrees, float flat) const {
    auto wide = std::min(std::lround(width), long(largestIcon));
    if (body.empty() || wide < 1) return nullptr;
    auto step = (std::lround(degrees / 360 * turnsOfIcon) % turnsOfIcon + turnsOfIcon) % turnsOfIcon;
    Sprites::Key key{std::uint64_t(this), std::uint64_t(wide | step << 16), std::bit_cast<std::uint64_t>(origin),
                     1 + std::uint64_t(flat * 256)};
    return Engine::Sprites().Get(key, [&] {
        float angle = glm::radians(360.f * float(step) / turnsOfIcon), cos = std::cos(angle), sin = std::sin(angle);
        glm::mat2 turn = glm::mat2(cos, sin * flat, -sin, cos * flat) * (float(wide) / box.size.x);
        glm::vec2 middle = turn * (box.Centre() - origin);
        glm::vec2 reach = (glm::abs(turn[0]) * box.size.x + glm::abs(turn[1]) * box.size.y) * 0.5f;
        glm::vec2 first = glm::floor(middle - reach), size = glm::max(glm::ceil(middle + reach) - first, 1.f);
        return Sprite{Paint({turn[0], turn[1], -(turn * origin) - first}, size), {first, size}};
    });
}

void Icon::Draw(Batch& batch, const Rect& room, Colour tint) const {
    Rect fitted = FittedInto(room);
    if (auto picture = In(glm::round(fitted.size * batch.detail))) batch.Centred(picture, fitted.Centre(), tint);
}
