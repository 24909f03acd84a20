#pragma once

#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/draw/ground/GroundLook.h"
#include "engine/draw/ground/GroundTile.h"

/// The floor of a section and the banks on its left and right. Sections laid end to end fit together.
class GroundView : public ArenaDrawer {
public:
    glm::vec2 size{10, 26};  ///< its object stands in the middle
    float border = 1.6f;     ///< how far the banks reach outwards; 0: there are none
    std::shared_ptr<GroundLook> look;

    void OnCreate() override;
    void Draw(Batch&, DrawLayer) override;

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Ground}; }

private:
    /// One band's area in pixels around the object, with `detail` pixels in a unit.
    Rect AreaOfBand(std::size_t number, float detail) const;

    std::vector<GroundTile> bands;
    glm::vec3 paintedAt{0};
    const GroundLook* paintedLook = nullptr;

public:
    FIELDS(GroundView, size, border, look)
};
