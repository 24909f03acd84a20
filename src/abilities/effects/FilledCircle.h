#pragma once

#include "engine/draw/arena/ArenaDrawer.h"

/// A circle on the ground that fills from its centre, to warn that an attack will land there. Its rim is drawn again
/// over fighters and effects, since the hero's own fire could hide it.
class FilledCircle : public ArenaDrawer {
public:
    glm::vec3 center{0};
    float radius = 1, fill = 0;
    bool inside = false;

    void Draw(Batch&, DrawLayer) override;

private:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows, DrawLayer::Shots}; }
    Colour colour, colourInside;  // `colourInside` is for attacks around the attacker himself

public:
    FIELDS(FilledCircle, colour, colourInside)
};
