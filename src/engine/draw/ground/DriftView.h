#pragma once

#include "engine/data/Forms.h"
#include "engine/draw/Icon.h"
#include "engine/draw/arena/ArenaDrawer.h"

/// Draws what is in the air everywhere: snow, leaves, sparks. What drifts out of the picture comes in again on the
/// other side.
class DriftView : public ArenaDrawer {
public:
    void Draw(Batch&, DrawLayer) override;

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Effects}; }

private:
    std::vector<std::shared_ptr<Icon>> icons;
    int count = 20;               // icons in the picture at once
    glm::vec2 width{0.1f, 0.2f};  // the larger ones are faster
    glm::vec2 wind{0, -1};        // units a second, across and up the screen
    float sway = 0.4f;
    float spin = 0;  // degrees a second

public:
    FIELDS(DriftView, icons, count, width, wind, sway, spin)
};
