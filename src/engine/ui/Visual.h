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

/// How an object of a canvas is shown. Its children start with the same values.
struct Surroundings {
    Rect box;          ///< the object's rectangle, in its own units
    Placement place;   ///< in pixels of the screen, y up
    Placement seen;    ///< where it is drawn: `place`, with the `motion` of rectangles
    float detail = 1;  ///< pixels for a unit of the canvas
    float opacity = 1;
    Effects effects;
    glm::vec2 blur{0};  ///< in units of the canvas, to either side
    bool hits = true;
    Rect clip;  ///< nothing shows and nothing is hit outside
    int order = 0;
};

/// A component that shows something on a canvas or changes how all below it is shown.
class Visual : public Component {
public:
    /// Changes how this object is shown, and with it all below.
    virtual void Enter(Surroundings&) {}
};

/// A graphic that is drawn in this frame, in the order of drawing.
struct Shown {
    Ref<Graphic> graphic;
    Surroundings around;
};

/// Something on a canvas that can be seen, and touched when it takes hits.
class Graphic : public Visual {
public:
    Colour colour;
    bool hits = false;

    /// Draws it inside `box`, which begins at its upper left corner; y down, in canvas units.
    virtual void Draw(Batch&, const Rect& box, float opacity) = 0;
    /// How far it may draw beyond its rectangle. It isn't drawn at all when it is farther than this from what is seen.
    virtual float Overhang() const { return 400; }

    FIELDS(Graphic, colour, hits)
};

/// Makes all below it fade together; without `hits`, touches go through to what lies behind.
class FadeGroup : public Visual {
public:
    float opacity = 1;
    bool hits = true;
    void Enter(Surroundings& around) override {
        around.opacity *= opacity;
        around.hits = around.hits && hits;
    }
    FIELDS(FadeGroup, opacity, hits)
};

/// Makes all below it grey, white or blurred.
class EffectGroup : public Visual {
public:
    float saturation = 1;  ///< 0: grey
    float white = 0;       ///< 1: only their shapes, in white
    glm::vec2 blur{0};     ///< how far it is blurred to either side, across and up
    void Enter(Surroundings& around) override {
        around.effects.saturation *= glm::clamp(saturation, 0.f, 1.f);
        around.effects.white += (1 - around.effects.white) * glm::clamp(white, 0.f, 1.f);
        around.blur += blur;
    }
    FIELDS(EffectGroup, saturation, white, blur)
};

/// Shows only what lies inside its rectangle.
class Mask : public Visual {
public:
    void Enter(Surroundings& around) override {
        glm::vec2 a = around.seen.PointOut({around.box.at, 0}), b = around.seen.PointOut({around.box.End(), 0});
        around.clip = around.clip.Common({glm::min(a, b), glm::abs(b - a)});
    }
    FIELDS(Mask)
};
