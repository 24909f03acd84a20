#pragma once

#include <glm/glm.hpp>

#include "engine/data/Forms.h"
#include "engine/draw/Icon.h"
#include "engine/draw/arena/ArenaDrawer.h"

class ArenaView;

/// A line through points of the world: where an enemy aims, what a beam hits.
class LineView : public ArenaDrawer {
public:
    std::vector<glm::vec3> points;
    float width = 0.1f;  ///< in units
    Colour colour;
    std::optional<Colour> endColour;  ///< the line's colour changes from `colour` to this one
    float order = 0;                  ///< higher ones lie on top
    bool onMap = false;               ///< for a line on a map, which lies in x and y: the z of its points is ignored
    /// Above 0, the line is a row of arrowheads, one for so many units. Lowering the offset by 1 moves each to the
    /// place of the next one.
    float patternLength = 0, patternOffset = 0;
    std::shared_ptr<Icon> patternIcon;  ///< lies on the ground in place of each arrowhead, its top pointing ahead

    void Draw(Batch&, DrawLayer) override;
    float Distance() const override { return -order; }

protected:
    std::vector<DrawLayer> Layers() const override { return {layer}; }

private:
    glm::vec2 PixelsOf(glm::vec3 point, const ArenaView&) const;
    void DrawPattern(Batch&, const ArenaView&) const;
    void DrawIcon(Batch&, const ArenaView&, glm::vec3 place, glm::vec3 way) const;

    DrawLayer layer = DrawLayer::Effects;

public:
    FIELDS(LineView, points, width, colour, endColour, order, onMap, patternLength, patternIcon, layer)
};
