#pragma once

#include <glm/glm.hpp>

#include "engine/data/Forms.h"
#include "engine/draw/arena/ArenaDrawer.h"

/// Draws a box that stands upright: a wall, a crate or a door. It is made of stone blocks and aligned with the arena.
/// If it `turns` with its object, it is made of planks.
class BoxView : public ArenaDrawer {
public:
    glm::vec3 size{1};  ///< the object's position is the middle of the base; parts below the ground aren't drawn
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
    FIELDS(BoxView, size, colour, turns)
};
