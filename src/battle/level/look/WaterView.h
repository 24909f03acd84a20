#pragma once

#include "battle/level/look/Shoreline.h"
#include "engine/draw/Icon.h"
#include "engine/draw/Picture.h"
#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/world/Assets.h"

/// The look of the water in a world, or of another liquid such as lava.
class WaterSheet : public Asset {
public:
    /// The colour of a point in the water, on its bank or on the floor beside it.
    Colour At(const Shoreline::Point&, float pixelsPerCell) const;

    std::vector<std::shared_ptr<Icon>> banks, floats, ripples;  ///< things on the bank, and things in the water

private:
    Colour Surface(const Shoreline::Point&, float pixelsPerCell) const;

    Colour rim, wall, shallow, deep;  // `wall` is the side of the bank above the water
    Colour glow{1, 1, 1, 0};          // light that the liquid casts on the floor around it
    std::optional<Colour> cracks;     // colour of the cracks between plates of cooled lava; empty for water

public:
    FIELDS(WaterSheet, banks, floats, ripples, rim, wall, shallow, deep, glow, cracks)
};

/// Draws all the water of a section. Neighbouring cells have a common bank.
class WaterView : public ArenaDrawer {
public:
    /// Finds the cells of water in the section, and gives them the look of this sheet.
    void Fill(std::shared_ptr<WaterSheet>);
    void OnCreate() override;
    void Draw(Batch&, DrawLayer) override;
    float Distance() const override { return 1e6f; }  // drawn first, so that shadows are drawn over the water

    FIELDS(WaterView)

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows}; }

private:
    /// Neighbouring cells of one row. They are painted as one picture, when they come into view.
    struct Stretch {
        glm::ivec2 first;
        int count;
        std::shared_ptr<Picture> picture;
        float detail = 0;
    };
    struct Thing {
        std::shared_ptr<Icon> icon;
        glm::vec2 at;  // position, in cells
        float width;
    };
    void Scatter(glm::ivec2 cell);
    std::shared_ptr<Picture> Paint(const Stretch&, float detail) const;

    std::shared_ptr<WaterSheet> sheet;
    Shoreline shore;
    glm::vec3 corner{0};  // of cell 0, 0, relative to the position of this object
    std::vector<Stretch> stretches;
    std::vector<Thing> things;
};
