#pragma once

#include "engine/base/Signal.h"
#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/draw/particles/ParticleEmitter.h"
#include "engine/world/LayerMask.h"

/// Sparks, smoke and light in the arena. They stay where they are when its object moves on.
class ParticleView : public ArenaDrawer, public ParticleEmitter {
public:
    DrawLayer layer = DrawLayer::Effects;
    LayerMask collidesWith;     ///< what is solid there ends them
    Signal<Object&> onContact;  ///< with that
    Signal<glm::vec3> onEnter;  ///< one has flown into a trigger of those layers, here

    void OnEnable() override;
    void OnDisable() override;
    void OnLateFrame() override;
    void Draw(Batch&, DrawLayer) override;

    FIELDS_WITH_BASE(ParticleView, ParticleEmitter, layer, collidesWith)

protected:
    std::vector<DrawLayer> Layers() const override { return {layer}; }
    Object& Source() const override { return Owner(); }
    Placement Origin() const override;

private:
    void Collide();
};
