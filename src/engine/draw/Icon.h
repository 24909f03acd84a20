#pragma once

#include <functional>

#include "engine/draw/Batch.h"
#include "engine/draw/models/Sprites.h"
#include "engine/world/Assets.h"

struct Drawing;

/// A picture that content knows by its name: `Coin` is the SVG file "Coin.svg". It is painted once for each size in
/// which it is shown. With `data-number="1"` in its first tag, texts can contain it as <sprite=1>.
class Icon : public Asset {
public:
    /// The area of the drawing, in the units of its file, y down. The feet of a figure are at 0, 0.
    const Rect& Box() const { return box; }
    /// The size on a canvas if no layout sets another one.
    glm::vec2 NativeSize() const;
    /// Returns the largest rectangle with the icon's proportions that fits into the middle of the given one.
    Rect FittedInto(const Rect&) const;
    int Number() const { return number; }

    /// Returns the icon stretched to this size. Nullptr if nothing would be visible.
    std::shared_ptr<Picture> In(glm::ivec2 pixels) const;
    /// Returns the icon `width` pixels wide, rotated clockwise around its point `origin`, then flattened to `flat` of
    /// its height. The angle is rounded, so that pictures can be reused. Nullptr if nothing would be visible.
    Sprites::Kept Turned(glm::vec2 origin, float width, float degrees, float flat = 1) const;
    /// Draws the icon in the middle of the box, as large as possible.
    void Draw(Batch&, const Rect& box, Colour tint = {}) const;

    /// Returns one of the outermost groups of the drawing as an icon, or nullptr if no group has this id. If the group
    /// is smaller than the drawing, its attribute `data-box="left top width height"` gives its area.
    std::shared_ptr<Icon> Group(const std::string& id) const;
    /// Returns the icon in other colours.
    std::shared_ptr<Icon> Recoloured(const std::function<Colour(Colour)>&) const;
    /// Returns the pixels of the icon, stretched to this size, row by row in the format of Packed(). They are for
    /// painting the icon into other pictures, and aren't cached.
    std::vector<std::uint32_t> Dots(glm::ivec2 pixels) const;

    void ReadFile(const Value& text, void*, const Type&, Reading&) override;

    FIELDS(Icon)

private:
    std::shared_ptr<Picture> Paint(const glm::mat3x2& toPixels, glm::ivec2 size) const;

    std::shared_ptr<const Drawing> drawing;  // nullptr if the file is damaged
    int group = -1;                          // if not -1, the icon is only this one of the drawing's groups
    Rect box{{0, 0}, {1, 1}};
    int number = -1;
};
