#pragma once

#include <memory>
#include <vector>

#include "engine/world/Component.h"

class Object;
class Template;

/// Shows how far something reaches. Whoever takes it from its pool says the radius, then activates it, and releases it
/// before giving it back.
class RadiusSupportedFX : public Component {
public:
    float radius = 0;             ///< may change while it is seen
    bool useRadiusCurve = false;  ///< it will
    float finalRadius = 0;        ///< when it is largest

    virtual void Activate() = 0;
    virtual void Release() {}
};

/// Particles as large as the radius. They play when it is activated: leave out `playsAtOnce`.
class RadiusParticleSystemFX : public RadiusSupportedFX {
public:
    void Activate() override;

private:
    bool x = true, y = true, z = true;  // the axes that grow
    float initialScale = 1;             // the radius at which the object has half its size
    bool skipRadiusCurve = false;       // as large as it gets, from the beginning

public:
    FIELDS(RadiusParticleSystemFX, x, y, z, initialScale, skipRadiusCurve)
};

/// A ring of things on the rim, looking outwards.
class RoundAuraFX : public RadiusSupportedFX {
public:
    void Activate() override;
    void Release() override;

private:
    std::shared_ptr<Template> modelTemplate;
    int count = 2;
    std::vector<Ref<Object>> items;

public:
    FIELDS(RoundAuraFX, modelTemplate, count)
};
