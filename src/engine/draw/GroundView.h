#pragma once

#include <glm/glm.hpp>

#include "engine/data/Forms.h"
#include "engine/draw/ArenaDrawer.h"
#include "engine/draw/Picture.h"

/// The floor of a section and the hedges on its left and right. Sections laid end to end fit together.
class GroundView : public ArenaDrawer {
public:
    glm::vec2 size{10, 26};  ///< its object stands in the middle
    float border = 2;        ///< how far the hedges reach outwards; 0: there are none
    Colour floor, hedge;
    Colour far;  ///< the light fades into it towards the ends
    std::vector<Colour> flowers;

    void Draw(Batch&, DrawLayer) override;

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Ground}; }

private:
    std::shared_ptr<Picture> picture;  // painted once
    Rect area;                         // in pixels around the middle
    float detail = 0;
    glm::vec3 paintedAt{0};

public:
    FIELDS(GroundView, size, border, floor, hedge, far, flowers)
};
