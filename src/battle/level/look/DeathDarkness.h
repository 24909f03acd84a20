#pragma once

#include <string>
#include <vector>

#include "engine/draw/Icon.h"
#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/flow/Tween.h"

class ArenaView;
class Player;

/// When the hero dies, the screen darkens except around him and around the enemy or hazard that hit him last, so that
/// the player sees what killed him. A ring marks a hazard, since he may lie on it. His heart flies up. Only then is the
/// player asked whether to revive him. A revive ends the darkness.
class DeathDarkness : public ArenaDrawer {
public:
    bool IsDark() const { return night > 0; }
    /// Where it stays light: around the hero, who comes first, and around what killed him.
    const std::vector<glm::vec3>& Lights() const { return lights; }
    /// The enemy or hazard that hit the hero last before he died; nullptr if it is gone, or if nobody has hit him.
    Object* Killer() const { return killer.Get(); }
    bool MarksHazard() const { return lights.size() > 1 && !lastHazard.empty(); }

    void OnCreate() override;
    void Draw(Batch&, DrawLayer) override;

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shots}; }
    float Distance() const override { return -1e5f; }  // drawn over everything else in its layer

private:
    void CloseIn(const Player&);
    void Open();
    void DrawNight(Batch&, const ArenaView&) const;
    void DrawRing(Batch&, const ArenaView&) const;
    void DrawHeart(Batch&, glm::vec2 middle, float unit, float detail) const;

    std::shared_ptr<Icon> heart, ring;
    Colour colour;
    std::string lastHazard;  // the name of the hazard that hit the hero last, or of its ability; empty after an enemy
    Ref<Object> killer;
    std::vector<glm::vec3> lights;
    float night = 0, rise = 0;  // how far the screen is dark, and the heart has risen, from 0 to 1
    Tween closing, rising;

public:
    FIELDS(DeathDarkness, heart, ring, colour)
};
