#pragma once

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/models/ModelView.h"

/// Draws the object's model again, translucent and over everything that hides it: first over all bodies, then over the
/// flames, clouds and sparks among them, and last over numbers, warnings and the enemies' shots. So the player always
/// sees the hero, even behind a gate or a boss, or in a burning crowd. Where nothing hides the model, the copies make
/// no difference. Through a boss, it is seen with its white rim.
class VisibleBehindObstacles : public ArenaDrawer {
public:
    /// Must be called in each frame in which a boss stands before the model.
    void CoverWithBoss() { coveredAt = Engine::Time().Frame(); }

    void Draw(Batch& batch, DrawLayer layer) override {
        auto* body = Owner().Find<ModelView>();
        if (!body) return;
        const bool isCovered = Engine::Time().Frame() <= coveredAt + 1;
        const float free = layer == DrawLayer::Shots ? overShots : layer == DrawLayer::Effects ? overEffects : strength;
        if (!isCovered) return body->DrawAgain(batch, free);
        if (layer != DrawLayer::Effects) return;
        body->DrawAgain(batch, throughBoss);
        body->DrawRim(batch);
    }
    /// The copies are drawn last in their layers, but under the SectionShade before the entrance.
    float Distance() const override { return -1e5f; }

protected:
    std::vector<DrawLayer> Layers() const override {
        return {DrawLayer::Objects, DrawLayer::Effects, DrawLayer::Shots};
    }

private:
    // How strongly the copies are drawn. Over effects they are weaker, so that the hero's own effects still shine in
    // front of him, and over shots so weak that he sees each one that is about to hit him.
    static constexpr float strength = 0.9f, overEffects = 0.8f, overShots = 0.25f, throughBoss = 0.85f;
    std::int64_t coveredAt = -2;  // the last frame in which a boss stood before the model

public:
    FIELDS(VisibleBehindObstacles)
};
