#pragma once

#include "engine/draw/models/ModelView.h"

/// Draws the model on its object again, translucent, over what stands before it, so that the hero is never lost behind
/// a gate or a boss. In the open the copy lies exactly on the model, and nothing changes.
class VisibleBehindObstacles : public ArenaDrawer {
public:
    void Draw(Batch& batch, DrawLayer) override {
        if (auto* body = Owner().Find<ModelView>()) body->DrawAgain(batch, strength);
    }
    /// Over all standing objects, but under the SectionShade.
    float Distance() const override { return -1e5f; }

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Objects}; }

private:
    float strength = 0.75f;

public:
    FIELDS(VisibleBehindObstacles, strength)
};
