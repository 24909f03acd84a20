#pragma once

#include "engine/base/Signal.h"
#include "engine/draw/arena/ArenaDrawer.h"
#include "engine/draw/particles/ParticleEmitter.h"
#include "engine/world/LayerMask.h"

/// Particles in the arena: sparks, smoke and light. They don't follow when the object moves.
class ParticleView : public ArenaDrawer, public ParticleEmitter {
public:
    DrawLayer layer = DrawLayer::Effects;
    float opacity = 1;          ///< of all its particles; set by code
    LayerMask collidesWith;     ///< a particle ends when it hits a solid collider on these layers
    Signal<Object&> onContact;  ///< raised with each object that a particle hits
    Signal<glm::vec3> onEnter;  ///< raised with the position at which a particle has entered a trigger on these layers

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
    float OpacityTogether() const;
};
