#pragma once

#include <functional>

#include "engine/draw/Batch.h"
#include "engine/draw/models/Sprites.h"
#include "engine/world/Assets.h"

struct Drawing;

/// A picture, drawn as an SVG file and known by its name: `Coin` is "Coin.svg". It is painted once for each size in
/// which it is seen. With `data-number="1"` in its first tag, texts may also show it as <sprite=1>.
class Icon : public Asset {
public:
    /// The area that it covers, in the units of its file, y down. A figure has its feet at 0, 0.
    const Rect& Box() const { return box; }
    /// Its size on a canvas where nothing else sets one.
    glm::vec2 NativeSize() const;
    /// The largest rectangle with the icon's proportions that fits into the given one, in its middle.
    Rect FittedInto(const Rect&) const;
    int Number() const { return number; }

    /// The icon stretched to exactly so many pixels. Nullptr when there is nothing to see.
    std::shared_ptr<Picture> In(glm::ivec2 pixels) const;
    /// The icon with its point `origin` at 0, 0, `width` pixels wide, turned clockwise, then flattened to `flat` of its
    /// height. The angle is rounded, so that pictures can be reused. Nullptr when there is nothing to see.
    Sprites::Kept Turned(glm::vec2 origin, float width, float degrees, float flat = 1) const;
    /// Draws it in the middle of the box, as large as fits.
    void Draw(Batch&, const Rect& box, Colour tint = {}) const;

    /// One of its outermost groups as an icon of its own; nullptr when none has this id. A group that covers less than
    /// the whole says so with `data-box="left top width height"`.
    std::shared_ptr<Icon> Group(const std::string& id) const;
    /// The same picture in other colours.
    std::shared_ptr<Icon> Recoloured(const std::function<Colour(Colour)>&) const;
    /// Its pixels, stretched to this size, row by row, in the format of Packed(): for painting it into other pictures.
    /// Not cached.
    std::vector<std::uint32_t> Dots(glm::ivec2 pixels) const;

    void ReadFile(const Value& text, void*, const Type&, Reading&) override;

    FIELDS(Icon)

private:
    std::shared_ptr<Picture> Paint(const glm::mat3x2& toPixels, glm::ivec2 size) const;

    std::shared_ptr<const Drawing> drawing;  // none: the file is damaged
    Rect box{{0, 0}, {1, 1}};
    int number = -1;
};
