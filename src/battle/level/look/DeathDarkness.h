#pragma once

#include "engine/draw/Icon.h"
#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/flow/Tween.h"

/// When the hero dies, the screen darkens except around him, and his heart flies up. Only then is the player asked
/// whether to revive him. A revive ends the darkness.
class DeathDarkness : public ArenaDrawer {
public:
    bool IsDark() const { return night > 0; }

    void OnCreate() override;
    void Draw(Batch&, DrawLayer) override;

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shots}; }
    float Distance() const override { return -1e5f; }  // drawn over everything else in its layer

private:
    void CloseIn(glm::vec3 around);
    void Open();
    void DrawNight(Batch&, glm::vec2 middle, float unit) const;
    void DrawHeart(Batch&, glm::vec2 middle, float unit, float detail) const;

    std::shared_ptr<Icon> heart;
    Colour colour;
    glm::vec3 place{0};
    float night = 0, rise = 0;  // how far the screen is dark, and the heart has risen, from 0 to 1
    Tween closing, rising;

public:
    FIELDS(DeathDarkness, heart, colour)
};
