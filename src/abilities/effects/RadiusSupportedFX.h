#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <vector>

#include "engine/world/Component.h"

class IAbilityEnvironment;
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

/// Holds such an effect, if there is a template for one, and gives it back when it goes.
class ShownRadius {
public:
    /// Throws when the template has none. With `grows` it begins at 0.
    ShownRadius(IAbilityEnvironment&, const std::shared_ptr<Template>&, glm::vec3 centre, float radius,
                bool grows = false);
    ShownRadius(const ShownRadius&) = delete;
    ~ShownRadius();
    void MoveTo(glm::vec3 centre);
    void SetRadius(float);

private:
    IAbilityEnvironment& env;
    Ref<RadiusSupportedFX> fx;
};

/// For what looks the same whatever its radius.
class NoopRadiusSupportFX : public RadiusSupportedFX {
public:
    void Activate() override {}
    FIELDS(NoopRadiusSupportFX)
};

/// Particles as large as the radius. They play when it is activated: leave out `playsAtOnce`.
class RadiusParticleSystemFX : public RadiusSupportedFX {
public:
    void Activate() override;

private:
    bool x = true, y = true, z = true;  // the axes that grow
    float initialScale = 1;             // the radius at which the object has half its size
    bool defaultY = false;              // they fall from high above
    bool skipRadiusCurve = false;       // as large as it gets, from the beginning

public:
    FIELDS(RadiusParticleSystemFX, x, y, z, initialScale, defaultY, skipRadiusCurve)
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
