#pragma once

#include "engine/draw/models/ModelView.h"

/// The model on its object shines through what stands before it: the hero is never lost behind a gate or a boss. In the
/// open its picture falls on itself, and nothing changes.
class SeenThrough : public ArenaDrawer {
public:
    void Draw(Batch& batch, DrawLayer) override {
        if (auto* body = Owner().Find<ModelView>()) body->DrawAgain(batch, strength);
    }
    /// Before all that stands, and under the dusk.
    float Distance() const override { return -1e5f; }

protected:
    std::vector<DrawLayer> Layers() const override { return {DrawLayer::Objects}; }

private:
    float strength = 0.75f;

public:
    FIELDS(SeenThrough, strength)
};
