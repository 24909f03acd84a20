#pragma once

#include <variant>
#include <vector>

#include "engine/animation/Pose.h"
#include "engine/draw/Pixels.h"
#include "engine/draw/models/Block.h"
#include "engine/draw/models/Model.h"

class Theme;

/// What makes one picture of a model differ from another.
struct Stance {
    const Pose* pose = &Pose::AtRest();
    glm::vec3 turn{0};  ///< degrees around each axis
    Colour main;
    Colour tint{1, 1, 1, 0};  ///< mixed into everything, by its opacity
};

/// Paints a model in one stance as it is seen from 45° above: solids under one light, an outline around them all, and
/// thinner ones where a part stands out from what is behind it.
class ModelPainter {
public:
    /// `unit` pixels are a unit, and the outline is `line` pixels wide. The point between the model's feet is 0, 0.
    ModelPainter(const Model&, const Stance&, float unit, float line);
    std::shared_ptr<Picture> Paint();
    Rect Area() const { return pixels.Area(); }

private:
    struct Part {
        Model::Finish finish;
        Colour colour;
        std::variant<Solid, Block> shape;
        float middle;  // its depth: nearer parts are painted later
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
