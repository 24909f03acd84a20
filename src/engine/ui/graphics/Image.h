#pragma once

#include "engine/data/Forms.h"
#include "engine/draw/Icon.h"
#include "engine/ui/Visual.h"
#include "engine/ui/graphics/Panel.h"

/// The direction in which an image is filled, as far as `amount` says.
enum class Fill { Whole, Horizontal, Vertical, Radial };
NAMES(Fill, Whole, Horizontal, Vertical, Radial)

/// A panel in the game's style, or an icon. Whatever gives a panel depth is optional:
///
///     Image: {colour: button, radius: 36, outline: 5, foot: 10, shine: 0.3, gloss: 0.25}
///     Image: {colour: epicAccent, bottom: epicDeep, radial: true, from: [0.5, 0.6], radius: 44, picture: Rays}
///     Image: {icon: Coin}
///     Image: {colour: sun, radius: 20, fill: Horizontal, amount: 0.4}
class Image : public Graphic {
public:
    Image() { hits = true; }

    std::optional<Colour> bottom;  ///< a panel's colour runs down to this one
    float radius = 0;
    glm::vec4 corners{1};  ///< each one's part of the radius, clockwise from the upper left
    float outline = 0;     ///< width of the ink line, inside the edge
    std::optional<Colour> outlineColour;
    float foot = 0;    ///< height of the darker edge at the bottom: it shows that something can be pressed
    float shine = 0;   ///< how much lighter the top is
    float gloss = 0;   ///< opacity of a streak of light along the top
    float border = 0;  ///< width of a second line, inside the first
    Colour borderColour{1, 1, 1, 0.35f};
    bool hollow = false;                   ///< only its outline, in its colour
    glm::vec2 from{0.5f, 1}, to{0.5f, 0};  ///< where `colour` and `bottom` lie, from 0 to 1 across and up
    bool radial = false;                   ///< the colour runs outwards from `from`
    std::shared_ptr<Icon> picture;         ///< covers the panel's face
    Colour tint;                           ///< multiplies a panel's face and foot

    std::shared_ptr<Icon> icon;  ///< instead of a panel; the colour multiplies it
    bool stretch = false;        ///< the icon fills the rectangle, whatever its own shape is
    Fill fill = Fill::Whole;
    float amount = 1;  ///< how much of it is filled, 0 to 1

    /// Makes the rectangle as large as the icon was drawn.
    void SetNativeSize();
    void Draw(Batch&, const Rect& box, float opacity) override;
    float Overhang() const override { return 2; }

    FIELDS_WITH_BASE(Image, Graphic, bottom, radius, corners, outline, outlineColour, foot, shine, gloss, border,
                     borderColour, hollow, from, to, radial, picture, icon, stretch, fill, amount)

private:
    void DrawIcon(Batch&, const Rect& box, Colour);
    void DrawPanel(Batch&, const Rect& box, float opacity);
    void DrawPie(Batch&, const Rect& box, Colour) const;

    PanelDrawer panel;
    Steadiness<glm::ivec2> iconSize;
    std::shared_ptr<Picture> painted;  // of the icon; stretched while the rectangle grows or shrinks
    const Icon* paintedIcon = nullptr;
};
