#pragma once

#include "engine/draw/ArenaDrawer.h"
#include "engine/draw/ParticleEmitter.h"

/// Sparks, smoke and light in the arena. They stay where they are when its object moves on.
class ParticleView : public ArenaDrawer, public ParticleEmitter {
public:
    DrawLayer layer = DrawLayer::Effects;

    void OnEnable() override;
    void OnLateFrame() override { StepFrame(); }
    void Draw(Batch&, DrawLayer) override;

    FIELDS_WITH_BASE(ParticleView, ParticleEmitter, layer)

protected:
    std::vector<DrawLayer> Layers() const override { return {layer}; }
    Object& Source() const override { return Owner(); }
    Placement Origin() const override;
};
