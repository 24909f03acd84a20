#pragma once

#include <vector>

#include "engine/world/Component.h"
#include "engine/world/Template.h"

/// Base class for the view of a beam. The ability that shows it sets both positions in each frame.
class LightningSpellSupport : public Component {
public:
    unsigned CollisionMask = 0;
    glm::vec3 StartPosition{0}, EndPosition{0};

    virtual void Cast() = 0;
    virtual void StopCast() = 0;
};

/// Draws a beam that ends at the first obstacle, with an object at each end.
class BeamSupportFX : public LightningSpellSupport {
public:
    /// The beams that are shown now, of both sides.
    static const std::vector<BeamSupportFX*>& Shown();

    void OnEnable() override;
    void OnDisable() override;
    void Cast() override;
    void StopCast() override;
    void OnLateFrame() override;
    void Test();  ///< to try the beam's looks: shows it from here, 10 units long

private:
    glm::vec3 DrawnEnd() const;

    std::shared_ptr<Template> beamLineRendererPrefab;  // has one LineView, or several on top of each other
    std::shared_ptr<Template> beamStartPrefab, beamEndPrefab;
    bool beamCollides = true;
    float beamEndOffset = 0;
    float textureScrollSpeed = 0;  // how many patterns pass per second, for lines with a pattern
    float textureLengthScale = 1;  // length of one pattern, in units
    Ref<Object> beam, beamStart, beamEnd;

public:
    FIELDS(BeamSupportFX, beamLineRendererPrefab, beamStartPrefab, beamEndPrefab, beamCollides, beamEndOffset,
           textureScrollSpeed, textureLengthScale)
    CALLS(Test)
};
