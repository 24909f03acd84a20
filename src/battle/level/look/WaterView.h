#pragma once

#include "battle/level/look/Shoreline.h"
#include "engine/draw/Icon.h"
#include "engine/draw/Picture.h"
#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/world/Assets.h"

/// Water, or whatever else flows in a world.
class WaterSheet : public Asset {
public:
    /// Of a point that lies so far from the bank, in cells: inside the water more than 0.
    Colour At(const Shoreline::Point&, float pixelsPerCell) const;

    std::vector<std::shared_ptr<Icon>> banks, floats, ripples;  ///< what lies on its bank, and what is seen in it

private:
    Colour Surface(const Shoreline::Point&, float pixelsPerCell) const;

    Colour rim, wall, shallow, deep;  // the wall is the side of the bank that is seen above the water
    Colour glow{1, 1, 1, 0};          // around it on the floor
    std::optional<Colour> cracks;     // between cooled plates, when it is molten

public:
    FIELDS(WaterSheet, banks, floats, ripples, rim, wall, shallow, deep, glow, cracks)
};

/// Shows all the water of its section, with one bank around cells that touch.
class WaterView : public ArenaDrawer {
public:
    /// Takes in the cells of water that lie in its section now.
    void Fill(std::shared_ptr<WaterSheet>);
    void Draw(Batch&, DrawLayer) override;
    float Distance() const override { return 1e6f; }  // shadows fall on it

    FIELDS(WaterView)

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows}; }

private:
    /// Neighbours in a row of cells, painted when they are first seen.
    struct Stretch {
        glm::ivec2 first;
        int count;
        std::shared_ptr<Picture> picture;
        float detail = 0;
    };
    struct Thing {
        std::shared_ptr<Icon> icon;
        glm::vec2 at;  // in cells
        float width;
    };
    void Scatter(glm::ivec2 cell);
    std::shared_ptr<Picture> Paint(const Stretch&, float detail) const;

    std::shared_ptr<WaterSheet> sheet;
    Shoreline shore;
    glm::vec3 corner{0};  // of cell 0, 0, seen from its object
    std::vector<Stretch> stretches;
    std::vector<Thing> things;
};
