#pragma once

#include <glm/glm.hpp>

#include "engine/data/Forms.h"
#include "engine/draw/Icon.h"
#include "engine/draw/arena/ArenaDrawer.h"

class ArenaView;

/// Draws a line through points of the world, for example where an enemy aims, or a laser beam.
class LineView : public ArenaDrawer {
public:
    std::vector<glm::vec3> points;
    float width = 0.1f;  ///< width of the line in units
    Colour colour;
    float beside = 0;    ///< how far to the right of the points the line is drawn, in units
    float order = 0;     ///< lines with a higher order are drawn on top
    bool onMap = false;  ///< draws in the plane of x and y, as on a map, and ignores z
    /// If above 0, the line is drawn as a row of arrowheads at this distance in units. Lowering `patternOffset` by 1
    /// moves each arrowhead to the position of the next.
    float patternLength = 0, patternOffset = 0;
    std::shared_ptr<Icon> patternIcon;  ///< drawn flat on the ground instead of each arrowhead, pointing ahead

    void Draw(Batch&, DrawLayer) override;
    float Distance() const override { return -order; }

protected:
    std::vector<DrawLayer> Layers() const override { return {layer}; }

private:
    glm::vec2 PixelsOf(glm::vec3 point, const ArenaView&) const;
    std::vector<glm::vec3> Course() const;
    void DrawPattern(Batch&, const ArenaView&, const std::vector<glm::vec3>& course) const;
    void DrawIcon(Batch&, const ArenaView&, glm::vec3 place, glm::vec3 way) const;

    DrawLayer layer = DrawLayer::Effects;

public:
    FIELDS(LineView, width, colour, beside, order, onMap, patternLength, patternIcon, layer)
};
