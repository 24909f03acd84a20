#pragma once

#include <optional>

#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/ui/Visual.h"
#include "ui/hud/HealthBarComponent.h"

class Enemy;

/// Draws the bar beside it over a fighter in the arena, as long and as high as its object's scale says.
class HealthBarView : public ArenaDrawer {
public:
    void UseDifferentMaterial(Colour look) { colour = look; }
    void OnStart() override;
    void Draw(Batch&, DrawLayer) override;

private:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Labels}; }
    Colour colour;
    std::optional<Colour> low;  // when little is left
    Ref<Enemy> creature;        // it may change sides

public:
    FIELDS(HealthBarView, colour, low)
};

/// The same on a canvas, as large as its rectangle.
class HealthBarImage : public Graphic {
public:
    void Draw(Batch&, const Rect& box, float opacity) override;

    FIELDS_WITH_BASE(HealthBarImage, Graphic)
};
