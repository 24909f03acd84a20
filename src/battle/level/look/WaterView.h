#pragma once

#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/draw/models/Sprites.h"
#include "engine/world/Assets.h"

class MapItemWater;

/// The 47 tiles of which ponds of any outline are laid, in 11 columns: water, or whatever else flows in a world.
class WaterSheet : public Asset {
public:
    /// With tiles of so many pixels.
    std::shared_ptr<Picture> At(int side) const;

private:
    Colour DotAt(int score, glm::vec2 inTile, float side) const;

    Colour rim, shallow, deep, ripples;

public:
    FIELDS(WaterSheet, rim, shallow, deep, ripples)
};

/// Shows the cell of water on its object.
class WaterView : public ArenaDrawer {
public:
    std::shared_ptr<WaterSheet> sheet;

    void OnStart() override;
    void Draw(Batch&, DrawLayer) override;
    float Distance() const override { return 1e6f; }  // shadows fall on it

    FIELDS(WaterView, sheet)

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows}; }

private:
    Ref<MapItemWater> cell;
};
