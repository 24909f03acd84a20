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
    /// What it covers, in the units of its file, y down. A figure has its feet at 0, 0.
    const Rect& Box() const { return box; }
    /// On a canvas, as large as it was drawn.
    glm::vec2 NativeSize() const;
    /// The largest rectangle of its shape in the middle of that one.
    Rect FittedInto(const Rect&) const;
    int Number() const { return number; }

    /// Stretched to exactly so many pixels. Nullptr when there is nothing to see.
    std::shared_ptr<Picture> In(glm::ivec2 pixels) const;
    /// Around its point `origin`, so many pixels wide, turned clockwise, then pressed to `flat` of its height. Turns go
    /// in steps, so that the pictures serve again. Nullptr when there is nothing to see.
    Sprites::Kept Turned(glm::vec2 origin, float width, float degrees, float flat = 1) const;
    /// As large as fits in the middle of the box.
    void Draw(Batch&, const Rect& box, Colour tint = {}) const;

    /// One of its outermost groups as a picture of its own; nullptr when none has this id. With
    /// `data-box="left top width height"` a group says how little it covers.
    std::shared_ptr<Icon> Group(const std::string& id) const;
    /// The same picture in other colours.
    std::shared_ptr<Icon> Recoloured(const std::function<Colour(Colour)>&) const;
    /// For those who paint with it: stretched to so many pixels, row by row, as Packed gives them. Not kept.
    std::vector<std::uint32_t> Dots(glm::ivec2 pixels) const;

    void ReadFile(const Value& text, void*, const Type&, Reading&) override;

    FIELDS(Icon)

private:
    std::shared_ptr<Picture> Paint(const glm::mat3x2& toPixels, glm::ivec2 size) const;

    std::shared_ptr<const Drawing> drawing;  // none: the file is damaged
    Rect box{{0, 0}, {1, 1}};
    int number = -1;
};
