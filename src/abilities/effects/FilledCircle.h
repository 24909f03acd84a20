#pragma once

#include "engine/draw/arena/ArenaDrawer.h"

class IAbilityEnemy;

/// A circle on the ground that fills from its centre, to warn that an attack will land there. Its rim is drawn over
/// the fighters and the hero's own fire, but not over himself. It is blue while the attacker fights for the hero.
class FilledCircle : public ArenaDrawer {
public:
    glm::vec3 center{0};
    float radius = 1, fill = 0;
    bool inside = false;
    Ref<IAbilityEnemy> striker;  ///< may be charmed, come to himself again, or be gone before his attack lands

    Colour Shown();  ///< the colour for the side that `striker` is on, or was on last
    void Draw(Batch&, DrawLayer) override;
    float Distance() const override { return -100; }

private:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Shadows, DrawLayer::Effects}; }
    bool isFriends = false;
    Colour colour, colourInside;  // `colourInside` is for attacks around the attacker himself

public:
    FIELDS(FilledCircle, colour, colourInside)
};
