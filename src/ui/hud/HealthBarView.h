#pragma once

#include <optional>

#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/ui/Visual.h"
#include "ui/hud/HealthBarComponent.h"

class Enemy;

/// Draws the HealthBarComponent of its object over a fighter in the arena. The object's scale sets the bar's size.
class HealthBarView : public ArenaDrawer {
public:
    void UseDifferentMaterial(Colour look) { colour = look; }
    void OnStart() override;
    void Draw(Batch&, DrawLayer) override;
    float Distance() const override;

private:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Labels}; }
    Colour colour;
    std::optional<Colour> low;  // the bar's colour when little health is left
    Ref<Enemy> creature;        // the bar's fighter, null for the hero; asked each frame for its side, which may change

public:
    FIELDS(HealthBarView, colour, low)
};

/// Draws the HealthBarComponent of its object on a canvas, as large as the object's rectangle.
class HealthBarImage : public Graphic {
public:
    void Draw(Batch&, const Rect& box, float opacity) override;

    FIELDS_WITH_BASE(HealthBarImage, Graphic)
};
