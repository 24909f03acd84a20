#pragma once

#include "engine/base/Signal.h"
#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/draw/particles/ParticleEmitter.h"
#include "engine/world/LayerMask.h"

/// Particles in the arena: sparks, smoke and light. They stay where they are when the object moves on.
class ParticleView : public ArenaDrawer, public ParticleEmitter {
public:
    DrawLayer layer = DrawLayer::Effects;
    LayerMask collidesWith;     ///< what is solid on these layers ends a particle
    Signal<Object&> onContact;  ///< raised with the object that a particle has hit
    Signal<glm::vec3> onEnter;  ///< raised with the place where a particle has flown into a trigger on these layers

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
