#pragma once

#include <glm/glm.hpp>

#include "engine/data/Forms.h"
#include "engine/draw/arena/ArenaDrawer.h"

/// Draws an upright box: a wall, a crate or the leaf of a door. It is made of stone blocks and aligned with the arena;
/// one that `turns` with its object is made of planks.
class BoxView : public ArenaDrawer {
public:
    glm::vec3 size{1};  ///< its object stands in the middle of its base; what is below the ground isn't seen
    Colour colour;
    float opacity = 1;
    bool turns = false;

    void Draw(Batch&, DrawLayer) override;
    float Distance() const override;

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows, DrawLayer::Objects}; }

private:
    void DrawTurned(Batch&) const;

public:
    FIELDS(BoxView, size, colour, opacity, turns)
};
