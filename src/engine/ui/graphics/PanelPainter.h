#pragma once

#include <cstdint>

#include "engine/ui/graphics/Panel.h"

/// Paints a panel pixel by pixel, `unit` of them for each unit of the canvas.
class PanelPainter {
public:
    PanelPainter(const PanelLook&, glm::ivec2 pixels, float unit);

    std::shared_ptr<Picture> Whole() const { return Paint(size); }
    /// The panel with only a few pixels between its corners; these are stretched when it is drawn.
    std::shared_ptr<Picture> Shrunk() const;
    /// How many pixels from each edge belong to the corners.
    glm::ivec2 Corner() const { return corner; }

private:
    struct RoundBox {
        float left, top, right, bottom, radii[4];
        RoundBox Inset(float by) const;
        float Distance(float x, float y) const;  ///< negative inside
    };
    std::shared_ptr<Picture> Paint(glm::ivec2 painted) const;
    void PaintRow(std::uint32_t* dots, int row, glm::ivec2 painted) const;
    void PaintFace(std::uint32_t* dots, int first, int end, int painted, float y) const;
    float Covers(const RoundBox&, float x, float y) const;
    /// How many pixels around this point no edge crosses.
    float RoomAround(float x, float y) const;
    /// How far along the gradient, from 0 to 1.
    float PartAt(float x, float y) const;
    Colour Face(float x, float y) const;
    Colour At(float x, float y) const;

    const PanelLook& look;
    glm::ivec2 size, corner;
    RoundBox outer, body, raised, face, filled, streak;  // `body`: inside the line; `raised`: above the foot
    glm::vec2 from, along;                               // of the gradient, in parts of the face
    bool rowsAreEven;                                    // whether each row has a single colour between its edges
    std::vector<std::uint32_t> ramp;                     // colours of the gradient, unless rows are even
    std::vector<std::uint32_t> picture;
    glm::ivec2 pictureSize{0};
};
