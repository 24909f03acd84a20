#pragma once

#include "engine/data/Forms.h"
#include "engine/draw/arena/ArenaDrawer.h"

/// A ring on the ground that fills clockwise, to show how soon something will be ready. Its dark rim sets it off from
/// every floor.
class RingView : public ArenaDrawer {
public:
    float part = 0;  ///< how much of it is filled, from 0 to 1
    float radius = 1, width = 0.32f;
    Colour colour{0.8f, 0.82f, 0.95f, 0.85f};  ///< of the filled part

    void Draw(Batch&, DrawLayer) override;
    float Distance() const override { return -1000; }  // over everything else that lies on the ground

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows}; }

public:
    FIELDS(RingView, part, radius, width, colour)
};
