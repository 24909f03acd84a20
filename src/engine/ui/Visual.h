#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/data/Forms.h"
#include "engine/draw/Colour.h"
#include "engine/draw/Effects.h"
#include "engine/draw/Rect.h"
#include "engine/world/Component.h"
#include "engine/world/Placement.h"

class Batch;
class Graphic;

/// The position of an object on a canvas, and all effects that apply to it. Its children inherit these values.
struct DrawState {
    Rect box;          ///< the object's rectangle in its own units
    Placement place;   ///< position in pixels of the screen, y up; used for touches
    Placement seen;    ///< the position at which it is drawn: `place` plus the `motion` of the rectangles
    float detail = 1;  ///< pixels in a unit of the canvas
    float opacity = 1;
    Effects effects;
    glm::vec2 blur{0};  ///< how far the object is blurred to each side, in canvas units
    bool hits = true;
    Rect clip;  ///< outside of this, nothing is drawn and nothing can be touched
    int order = 0;
};

/// A component of a canvas that draws something, or changes how its object and all children are drawn.
class Visual : public Component {
public:
    /// Changes how the object and all its children are drawn.
    virtual void Enter(DrawState&) {}
};

/// A graphic to draw in this frame, and how.
struct Shown {
    Ref<Graphic> graphic;
    DrawState around;
};

/// A visible component on a canvas. It can be touched if `hits` is set.
class Graphic : public Visual {
public:
    Colour colour;
    bool hits = false;

    /// Draws the graphic inside `box`. Coordinates are canvas units, y down; the upper left corner is at 0, 0.
    virtual void Draw(Batch&, const Rect& box, float opacity) = 0;
    /// How far the graphic may draw beyond its rectangle. If its rectangle is farther than this from the visible area,
    /// the graphic isn't drawn.
    virtual float Overhang() const { return 400; }

    FIELDS(Graphic, colour, hits)
};

/// Fades an object with all its children. Without `hits`, touches go through them to the objects behind.
class FadeGroup : public Visual {
public:
    float opacity = 1;
    bool hits = true;
    void Enter(DrawState& around) override {
        around.opacity *= opacity;
        around.hits = around.hits && hits;
    }
    FIELDS(FadeGroup, opacity, hits)
};

/// Makes an object and all its children grey, white or blurred.
class EffectGroup : public Visual {
public:
    float saturation = 1;  ///< 0: the objects are drawn in shades of grey
    float white = 0;       ///< 1: the objects are drawn as white shapes
    glm::vec2 blur{0};     ///< how far the objects are blurred to each side, horizontally and vertically
    void Enter(DrawState& around) override {
        around.effects.saturation *= glm::clamp(saturation, 0.f, 1.f);
        around.effects.white += (1 - around.effects.white) * glm::clamp(white, 0.f, 1.f);
        around.blur += blur;
    }
    FIELDS(EffectGroup, saturation, white)
};

/// Hides the parts of its object and of all children that are outside of its rectangle. They can't be touched either.
class Mask : public Visual {
public:
    void Enter(DrawState& around) override {
        glm::vec2 a = around.seen.PointOut({around.box.at, 0}), b = around.seen.PointOut({around.box.End(), 0});
        around.clip = around.clip.Common({glm::min(a, b), glm::abs(b - a)});
    }
    FIELDS(Mask)
};
