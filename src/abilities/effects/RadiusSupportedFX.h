#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <vector>

#include "engine/world/Component.h"

class IAbilityEnvironment;
class IPoolFactory;
class Object;
class Template;

/// Base class for effects that show the radius of an ability. The code that takes one from its pool sets these fields
/// and calls Activate(). Before returning the effect, it calls Release().
class RadiusSupportedFX : public Component {
public:
    IPoolFactory* poolFactory = nullptr;  ///< gives the effect the objects that it shows
    float radius = 0;                     ///< can change while the effect is shown
    bool useRadiusCurve = false;          ///< true: `radius` will change
    float finalRadius = 0;                ///< the largest value that `radius` will have

    virtual void Activate() = 0;
    virtual void Release() {}
};

/// Shows a RadiusSupportedFX, unless the template is nullptr. The destructor returns the effect to its pool.
class ShownRadius {
public:
    /// Throws when the template has no RadiusSupportedFX. With `grows`, the radius is 0 in the beginning.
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

/// For effects that look the same whatever the radius.
class NoopRadiusSupportFX : public RadiusSupportedFX {
public:
    void Activate() override {}
    FIELDS(NoopRadiusSupportFX)
};

/// Scales particles to the radius and plays them when activated. Their own `playsAtOnce` must be off; otherwise they
/// start before they are scaled.
class RadiusParticleSystemFX : public RadiusSupportedFX {
public:
    void Activate() override;

private:
    bool x = true, y = true, z = true;  // which axes are scaled
    float initialScale = 1;             // radius at which the scale of the object is 2
    bool defaultY = false;              // true: the particles start 20 units above the ground
    bool skipRadiusCurve = false;       // true: the largest radius is used from the beginning

public:
    FIELDS(RadiusParticleSystemFX, x, y, z, initialScale, defaultY, skipRadiusCurve)
};

/// Objects placed along the circle, facing outwards.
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
