#pragma once

#include <glm/glm.hpp>

#include "engine/data/Forms.h"
#include "engine/draw/ArenaDrawer.h"

/// A wall or a crate: an upright box that stands square to the arena, so that its top and its front are seen.
class BoxView : public ArenaDrawer {
public:
    glm::vec3 size{1};  ///< its object stands in the middle of its foot; what is below the ground isn't seen
    Colour colour;
    float opacity = 1;

    void Draw(Batch&, DrawLayer) override;
    float Distance() const override;

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows, DrawLayer::Objects}; }

public:
    FIELDS(BoxView, size, colour, opacity)
};
