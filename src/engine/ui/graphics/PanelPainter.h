#pragma once

#include <cstdint>

#include "engine/ui/graphics/Panel.h"

/// Paints a panel pixel by pixel. `unit` is the number of pixels in a canvas unit.
class PanelPainter {
public:
    PanelPainter(const PanelLook&, glm::ivec2 pixels, float unit);

    std::shared_ptr<Picture> Whole() const { return Paint(size); }
    /// Returns a picture with all corners, but only a few pixels between them. When it is drawn, these pixels are
    /// stretched.
    std::shared_ptr<Picture> Shrunk() const;
    /// The size of the corners, which must not be stretched, in pixels.
    glm::ivec2 Corner() const { return corner; }

private:
    struct RoundBox {
        float left, top, right, bottom, radii[4];
        RoundBox Inset(float by) const;
        float Distance(float x, float y) const;  ///< distance from the edge; negative inside
    };
    std::shared_ptr<Picture> Paint(glm::ivec2 painted) const;
    void PaintRow(std::uint32_t* dots, int row, glm::ivec2 painted) const;
    void PaintFace(std::uint32_t* dots, int first, int end, int painted, float y) const;
    float Covers(const RoundBox&, float x, float y) const;
    /// Returns the distance from a point to the nearest edge, in pixels.
    float RoomAround(float x, float y) const;
    /// Returns the position of a point on the gradient, from 0 to 1.
    float PartAt(float x, float y) const;
    Colour Face(float x, float y) const;
    Colour At(float x, float y) const;

    const PanelLook& look;
    glm::ivec2 size, corner;
    RoundBox outer, body, raised, face, filled, streak;  // body: without the outline; raised: without the foot
    glm::vec2 from, along;                               // start and direction of the gradient, as parts of the face
    bool rowsAreEven;                                    // whether each row has a single colour between its edges
    std::vector<std::uint32_t> ramp;                     // the colours of the gradient; empty if `rowsAreEven`
    std::vector<std::uint32_t> picture;
    glm::ivec2 pictureSize{0};
};
