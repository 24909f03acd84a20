#pragma once

#include "engine/ui/Icon.h"
#include "engine/ui/Visual.h"

/// From which side an image fills up.
enum class Fill { Whole, Horizontal, Vertical, Radial };
NAMES(Fill, Whole, Horizontal, Vertical, Radial)

/// A panel in the game's one look, or an icon. What makes a panel chunky is all optional:
///
///     Image: {colour: button, radius: 36, outline: 5, foot: 10, shine: 0.3}
///     Image: {icon: Coin}
///     Image: {colour: sun, radius: 20, fill: Horizontal, amount: 0.4}
class Image : public Graphic {
public:
    Image() { hits = true; }

    std::optional<Colour> bottom;  ///< a panel's colour runs down to this one
    float radius = 0;
    float outline = 0;  ///< width of the ink line, inside the edge
    std::optional<Colour> outlineColour;
    float foot = 0;   ///< height of the darker lip below: a thing that can be pressed
    float shine = 0;  ///< how much lighter the top is
    std::shared_ptr<Icon> icon;
    Fill fill = Fill::Whole;
    float amount = 1;  ///< how much of it is filled, 0 to 1

    /// As large as the icon was drawn.
    void SetNativeSize();
    void Draw(Batch&, const Rect& box, float opacity) override;

    FIELDS_WITH_BASE(Image, Graphic, bottom, radius, outline, outlineColour, foot, shine, icon, fill, amount)

private:
    void DrawPanel(Batch&, const Rect& box, float opacity) const;
    void DrawPie(Batch&, const Rect& box, Colour) const;
};
