#pragma once

#include "engine/draw/particles/ParticleEmitter.h"
#include "engine/ui/Visual.h"

/// Particles on a canvas, in canvas units and real time. They start anywhere in the rectangle, and move along with it.
///
///     Particles: {burst: 12, icons: [Coin], scale: [70, 110], endScale: 1, speed: [600, 1100], gravity: -2400}
class Particles : public Graphic, public ParticleEmitter {
public:
    Particles();

    void OnEnable() override;
    void OnDisable() override { particles.clear(); }
    void OnLateFrame() override { StepFrame(); }
    void Draw(Batch&, const Rect& box, float opacity) override;
    float Overhang() const override { return 1e6f; }

    FIELDS_WITH_BASE(Particles, ParticleEmitter)

protected:
    Object& Source() const override { return Owner(); }
    Placement Origin() const override { return {}; }
    glm::vec3 Direction() override;
    glm::vec3 Area() const override;
};
