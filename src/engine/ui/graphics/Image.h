#pragma once

#include "engine/data/Forms.h"
#include "engine/draw/Icon.h"
#include "engine/ui/Visual.h"
#include "engine/ui/graphics/Panel.h"

/// The direction in which `amount` fills an image; `Whole` ignores the amount.
enum class Fill { Whole, Horizontal, Vertical, Radial };
NAMES(Fill, Whole, Horizontal, Vertical, Radial)

/// An icon, or a panel in the game's style. All fields that give a panel depth are optional:
///
///     Image: {colour: button, radius: 36, outline: 5, foot: 10, shine: 0.3, gloss: 0.25}
///     Image: {colour: epicAccent, bottom: epicDeep, radial: true, from: [0.5, 0.6], radius: 44, picture: Rays}
///     Image: {icon: Coin}
///     Image: {colour: sun, radius: 20, fill: Horizontal, amount: 0.4}
class Image : public Graphic {
public:
    Image() { hits = true; }

    std::optional<Colour> bottom;  ///< if set, the panel's colour changes to this one at the bottom
    float radius = 0;
    glm::vec4 corners{1};  ///< radius of each corner as a part of `radius`, clockwise from the upper left
    float outline = 0;     ///< width of the outline, inside the edge
    std::optional<Colour> outlineColour;
    float foot = 0;    ///< height of the darker edge at the bottom, which shows that something can be pressed
    float shine = 0;   ///< how much lighter the colour is at the top
    float gloss = 0;   ///< opacity of a light streak along the top
    float border = 0;  ///< width of a second line inside the outline
    Colour borderColour{1, 1, 1, 0.35f};
    bool hollow = false;                   ///< draws only the outline, in `colour`
    glm::vec2 from{0.5f, 1}, to{0.5f, 0};  ///< positions of `colour` and `bottom`, from 0 to 1 to the right and up
    bool radial = false;                   ///< the gradient is circular, around `from`
    std::shared_ptr<Icon> picture;         ///< drawn over the inner area of the panel
    Colour tint;                           ///< multiplied with the panel's colours, except for its outline and border

    std::shared_ptr<Icon> icon;  ///< if set, drawn instead of a panel, multiplied with `colour`
    bool stretch = false;        ///< stretches the icon to the whole rectangle, even if this distorts it
    Fill fill = Fill::Whole;
    float amount = 1;  ///< how much of the image is filled, 0 to 1

    /// Sets the size of the rectangle to the original size of the icon.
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
    ChangeDetector<glm::ivec2> iconSize;
    std::shared_ptr<Picture> painted;  // picture of the icon; stretched while the size of the rectangle changes
    const Icon* paintedIcon = nullptr;
};
