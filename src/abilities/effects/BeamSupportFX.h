#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"

/// What a beam looks like. Whoever takes it from its pool says where it runs, each frame.
class LightningSpellSupport : public Component {
public:
    unsigned CollisionMask = 0;
    glm::vec3 StartPosition{0}, EndPosition{0};

    virtual void Cast() = 0;
    virtual void StopCast() = 0;
};

/// Lines up to the first thing in the way, with something at either end.
class BeamSupportFX : public LightningSpellSupport {
public:
    void Cast() override;
    void StopCast() override;
    void OnLateFrame() override;

private:
    glm::vec3 DrawnEnd() const;

    std::shared_ptr<Template> beamLineRendererPrefab;  // one LineView, or several upon each other
    std::shared_ptr<Template> beamStartPrefab, beamEndPrefab;
    bool beamCollides = true;
    float beamEndOffset = 0;
    float textureScrollSpeed = 0;  // of those lines that have a pattern, in patterns a second
    float textureLengthScale = 1;  // the length of one
    Ref<Object> beam, beamStart, beamEnd;

public:
    FIELDS(BeamSupportFX, beamLineRendererPrefab, beamStartPrefab, beamEndPrefab, beamCollides, beamEndOffset,
           textureScrollSpeed, textureLengthScale)
};
