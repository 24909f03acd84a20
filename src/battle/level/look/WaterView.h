#pragma once

#include "battle/level/look/Shoreline.h"
#include "engine/draw/Icon.h"
#include "engine/draw/Picture.h"
#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/world/Assets.h"

/// The look of water, or of whatever else flows in a world.
class WaterSheet : public Asset {
public:
    /// The colour at a point in the water, on its bank or on the floor beside it.
    Colour At(const Shoreline::Point&, float pixelsPerCell) const;

    std::vector<std::shared_ptr<Icon>> banks, floats, ripples;  ///< things on its bank, and things in it

private:
    Colour Surface(const Shoreline::Point&, float pixelsPerCell) const;

    Colour rim, wall, shallow, deep;  // the wall is the side of the bank above the water
    Colour glow{1, 1, 1, 0};          // its light on the floor around it
    std::optional<Colour> cracks;     // the colour between cooled plates, when it is molten

public:
    FIELDS(WaterSheet, banks, floats, ripples, rim, wall, shallow, deep, glow, cracks)
};

/// Shows all the water of its section, with one bank around cells that touch.
class WaterView : public ArenaDrawer {
public:
    /// Reads the cells of water in its section, and gives them this look.
    void Fill(std::shared_ptr<WaterSheet>);
    void OnCreate() override;
    void Draw(Batch&, DrawLayer) override;
    float Distance() const override { return 1e6f; }  // drawn first, so that shadows fall on it

    FIELDS(WaterView)

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows}; }

private:
    /// Neighbouring cells of one row. They are painted as one picture when they come into view.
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
    glm::vec3 corner{0};  // of cell 0, 0, relative to its object
    std::vector<Stretch> stretches;
    std::vector<Thing> things;
};
