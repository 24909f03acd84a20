#pragma once

#include "engine/data/Forms.h"
#include "engine/draw/Icon.h"
#include "engine/draw/arena/ArenaDrawer.h"

/// Draws small icons that drift across the whole screen: snow, leaves, sparks. An icon that leaves the screen comes
/// back on the opposite side.
class DriftView : public ArenaDrawer {
public:
    void Draw(Batch&, DrawLayer) override;

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Effects}; }

private:
    std::vector<std::shared_ptr<Icon>> icons;
    int count = 20;               // number of icons on the screen
    glm::vec2 width{0.1f, 0.2f};  // from the smallest to the largest icon, in units; larger ones are faster
    glm::vec2 wind{0, -1};        // units a second, to the right and up the screen
    float sway = 0.4f;
    float spin = 0;  // rotation of the icons, in degrees a second

public:
    FIELDS(DriftView, icons, count, width, wind, sway, spin)
};
