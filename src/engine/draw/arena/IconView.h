#pragma once

#include "engine/draw/Icon.h"
#include "engine/draw/arena/ArenaDrawer.h"

/// Shows a picture in the arena, where its object is.
///
///     IconView: {icon: Tree, width: 2.2}                                     # on its feet, among the fighters
///     IconView: {icon: Saw, width: 1.5, lying: true, turns: true, layer: Shadows}
class IconView : public ArenaDrawer {
public:
    std::shared_ptr<Icon> icon;
    float width = 1;       ///< in units; it grows with its object, and a negative scale across mirrors it
    bool lying = false;    ///< flat on the ground, around its middle
    bool paving = false;   ///< part of the floor: everything else in its layer is drawn on top of it
    bool centred = false;  ///< its middle is at the object, not the 0, 0 of its file
    bool turns = false;    ///< its top points in the direction of its object
    bool sinks = false;    ///< what is below the ground isn't seen
    Colour colour;         ///< multiplies the picture's colours; its opacity fades the picture
    float flash = 0;       ///< up to 1: all white, for a hit
    DrawLayer layer = DrawLayer::Objects;  ///< only read when the component is enabled

    void Draw(Batch&, DrawLayer) override;
    float Distance() const override;

protected:
    std::vector<DrawLayer> Layers() const override { return {layer}; }

private:
    float lastScale = 0;

public:
    FIELDS(IconView, icon, width, lying, paving, centred, turns, sinks, colour, flash, layer)
};
