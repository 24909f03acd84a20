#pragma once

#include <glm/glm.hpp>

#include "engine/data/Forms.h"
#include "engine/draw/ArenaDrawer.h"

/// A line through points of the world: where an enemy aims, what a beam hits.
class LineView : public ArenaDrawer {
public:
    std::vector<glm::vec3> points;
    float width = 0.1f;  ///< in units
    Colour colour;
    std::optional<Colour> endColour;  ///< the line runs into it
    float order = 0;                  ///< higher ones lie on top

    void Draw(Batch&, DrawLayer) override;
    float Distance() const override { return -order; }

protected:
    std::vector<DrawLayer> Layers() const override { return {layer}; }

private:
    DrawLayer layer = DrawLayer::Effects;

public:
    FIELDS(LineView, points, width, colour, endColour, order, layer)
};
