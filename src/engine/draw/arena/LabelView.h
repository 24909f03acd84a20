#pragma once

#include <string>

#include "engine/draw/arena/ArenaDrawer.h"

/// A line of text in the arena, centred on the object's position. It is stretched by the object's own scale, but not by
/// that of the object's parents.
class LabelView : public ArenaDrawer {
public:
    std::string text;
    float size = 0.5f;  ///< height of the text, in units
    Colour colour;

    void Draw(Batch&, DrawLayer) override;

    FIELDS(LabelView, size)

private:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Labels}; }
};
