#pragma once

#include "engine/world/Component.h"
#include "engine/world/Template.h"

/// Base class for the look of a beam. Whoever takes it from its pool sets the two positions in each frame.
class LightningSpellSupport : public Component {
public:
    unsigned CollisionMask = 0;
    glm::vec3 StartPosition{0}, EndPosition{0};

    virtual void Cast() = 0;
    virtual void StopCast() = 0;
};

/// Draws lines up to the first obstacle, and an object at each end.
class BeamSupportFX : public LightningSpellSupport {
public:
    void Cast() override;
    void StopCast() override;
    void OnLateFrame() override;

private:
    glm::vec3 DrawnEnd() const;

    std::shared_ptr<Template> beamLineRendererPrefab;  // one LineView, or several on top of each other
    std::shared_ptr<Template> beamStartPrefab, beamEndPrefab;
    bool beamCollides = true;
    float beamEndOffset = 0;
    float textureScrollSpeed = 0;  // patterns a second, for lines with a pattern
    float textureLengthScale = 1;  // length of one pattern
    Ref<Object> beam, beamStart, beamEnd;

public:
    FIELDS(BeamSupportFX, beamLineRendererPrefab, beamStartPrefab, beamEndPrefab, beamCollides, beamEndOffset,
           textureScrollSpeed, textureLengthScale)
};
