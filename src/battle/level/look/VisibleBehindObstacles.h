#pragma once

#include "engine/draw/models/ModelView.h"

/// Draws the object's model a second time, translucent and over everything that hides it. So the player always sees the
/// hero, even behind a gate or a boss. Where nothing hides the model, the copy makes no difference.
class VisibleBehindObstacles : public ArenaDrawer {
public:
    void Draw(Batch& batch, DrawLayer) override {
        if (auto* body = Owner().Find<ModelView>()) body->DrawAgain(batch, strength);
    }
    /// The copy is drawn over all other objects, but under the SectionShade before the entrance.
    float Distance() const override { return -1e5f; }

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Objects}; }

private:
    float strength = 0.9f;

public:
    FIELDS(VisibleBehindObstacles, strength)
};
