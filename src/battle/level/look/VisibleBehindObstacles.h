#pragma once

#include "engine/draw/models/ModelView.h"

/// Draws the object's model again, translucent and over everything that hides it: first over all bodies, then over the
/// flames, clouds and sparks among them. So the player always sees the hero, even behind a gate or a boss, or in a
/// burning crowd. Where nothing hides the model, the copies make no difference.
class VisibleBehindObstacles : public ArenaDrawer {
public:
    void Draw(Batch& batch, DrawLayer layer) override {
        auto* body = Owner().Find<ModelView>();
        if (body) body->DrawAgain(batch, layer == DrawLayer::Effects ? overEffects : strength);
    }
    /// The copies are drawn last in their layers, but under the SectionShade before the entrance.
    float Distance() const override { return -1e5f; }

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Objects, DrawLayer::Effects}; }

private:
    float strength = 0.9f;
    float overEffects = 0.8f;  // weaker, so that the hero's own effects still shine in front of him

public:
    FIELDS(VisibleBehindObstacles, strength, overEffects)
};
