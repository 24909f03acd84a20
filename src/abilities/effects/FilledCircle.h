#pragma once

#include "engine/draw/arena/ArenaDrawer.h"

/// A circle on the ground that fills from its middle: something will land there.
class FilledCircle : public ArenaDrawer {
public:
    glm::vec3 center{0};
    float radius = 1, fill = 0;
    bool inside = false;

    void Draw(Batch&, DrawLayer) override;

private:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows}; }
    Colour colour, colourInside;  // the latter for what begins where it stands

public:
    FIELDS(FilledCircle, colour, colourInside)
};
