#pragma once

#include <variant>
#include <vector>

#include "engine/animation/Pose.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/models/Block.h"
#include "engine/draw/models/Model.h"

class Theme;

/// Everything on which the picture of a model depends, except for its size.
struct Stance {
    const Pose* pose = &Pose::AtRest();
    glm::vec3 turn{0};  ///< rotation around each axis, in degrees
    Colour main;
    Colour tint{1, 1, 1, 0};  ///< mixed into all colours; its opacity is the strength
    bool isDazed = false;     ///< shows the face of a pose that moves the joint `daze`
    bool hasRim = false;      ///< has a bright line around the outline; only puppets can have one
    bool isOnlyRim = false;   ///< nothing but that line is drawn
};

/// Paints a model in one stance, as seen from 45° above: the solids in the light of one lamp, an outline around the
/// whole model, and thinner lines where one part is in front of another.
class ModelPainter {
public:
    /// `unit` is the number of pixels in a unit, `line` the width of the outline in pixels. The point between the
    /// model's feet is at 0, 0.
    ModelPainter(const Model&, const Stance&, float unit, float line);
    std::shared_ptr<Picture> Paint();
    Rect Area() const { return pixels.Area(); }

private:
    struct Part {
        Model::Finish finish;
        Colour colour;
        std::variant<Solid, Block> shape;
        float middle;  // depth of the part's middle; nearer parts are painted later
    };
    static std::vector<Part> PartsOf(const Model&, const Stance&, float unit);
    static Rect BoundsOf(const Part&);
    static Rect Around(const std::vector<Part>&, float line);
    void PaintOutline();
    void PaintPart(const Part&);
    template <class Shape>
    void PaintShape(const Part&, const Shape&);
    Colour Lit(const Part&, glm::vec3 normal) const;

    const Theme& theme;
    float unit, line;
    Colour ink;
    std::vector<Part> parts;
    Pixels pixels;
    std::vector<float> depths;
};
