#pragma once

#include <glm/glm.hpp>

#include "engine/data/Forms.h"
#include "engine/draw/ArenaDrawer.h"

/// Water in the ground, or whatever else flows there. Its object lies in the middle.
class PondView : public ArenaDrawer {
public:
    glm::vec2 size{3};
    Colour colour;

    void Draw(Batch&, DrawLayer) override;
    float Distance() const override { return 1e6f; }  // shadows fall on it

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows}; }

public:
    FIELDS(PondView, size, colour)
};
