#pragma once

#include "engine/draw/Icon.h"
#include "engine/draw/arena/ArenaDrawer.h"

/// Shows a picture in the arena, at the position of its object.
///
///     IconView: {icon: Tree, width: 2.2}                                     # on its feet, among the fighters
///     IconView: {icon: Saw, width: 1.5, lying: true, turns: true, layer: Shadows}
class IconView : public ArenaDrawer {
public:
    std::shared_ptr<Icon> icon;
    float width = 1;       ///< in units; multiplied by the object's scale, and mirrored if that is negative
    bool lying = false;    ///< flat on the ground; the object's position is the middle
    bool paving = false;   ///< for a part of the floor: drawn before everything else in its layer
    bool centred = false;  ///< the object's position is the icon's middle, not the point 0, 0 of its file
    bool turns = false;    ///< the icon's top points in the direction in which its object looks
    bool sinks = false;    ///< the part below the ground isn't drawn
    Colour colour;         ///< multiplied with the icon's colours and opacity
    float flash = 0;       ///< 0 to 1, where 1 is all white; shows that something was hit
    DrawLayer layer = DrawLayer::Objects;  ///< a change of the layer has no effect until the component is enabled again

    void Draw(Batch&, DrawLayer) override;
    float Distance() const override;

protected:
    std::vector<DrawLayer> Layers() const override { return {layer}; }

private:
    float lastScale = 0;

public:
    FIELDS(IconView, icon, width, lying, paving, centred, turns, sinks, colour, layer)
};
