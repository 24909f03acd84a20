#pragma once

#include <string>

#include "engine/draw/arena/ArenaDrawer.h"

/// A line of text that stands in the arena, around its object's place. It is stretched by that object's own scale.
class LabelView : public ArenaDrawer {
public:
    std::string text;
    float size = 0.5f;  ///< in units
    Colour colour;

    void Draw(Batch&, DrawLayer) override;

    FIELDS(LabelView, text, size, colour)

private:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Labels}; }
};
