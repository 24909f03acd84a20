#pragma once

#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/draw/ground/GroundLook.h"
#include "engine/draw/ground/GroundTile.h"

/// Draws the floor of a section and the banks on its left and right. The grounds of consecutive sections fit together.
class GroundView : public ArenaDrawer {
public:
    glm::vec2 size{10, 26};  ///< width and length of the floor; the object's position is its middle
    float border = 1.6f;     ///< width of each bank; 0: no banks
    std::shared_ptr<GroundLook> look;

    void OnCreate() override;
    void Draw(Batch&, DrawLayer) override;

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Ground}; }

private:
    /// Returns the area of one band, in pixels around the object's position. `detail` is the number of pixels in a
    /// unit.
    Rect AreaOfBand(std::size_t number, float detail) const;

    std::vector<GroundTile> bands;
    glm::vec3 paintedAt{0};
    const GroundLook* paintedLook = nullptr;

public:
    FIELDS(GroundView, size, border, look)
};
