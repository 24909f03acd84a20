#pragma once

#include <glm/glm.hpp>
#include <memory>
#include <vector>

#include "engine/world/Component.h"

class IAbilityEnvironment;
class Object;
class Template;

/// Base class for effects that show the radius of an ability. Whoever takes one from its pool sets the radius, calls
/// Activate(), and calls Release() before returning it.
class RadiusSupportedFX : public Component {
public:
    float radius = 0;             ///< may change while the effect is shown
    bool useRadiusCurve = false;  ///< the radius will change
    float finalRadius = 0;        ///< the largest radius

    virtual void Activate() = 0;
    virtual void Release() {}
};

/// Shows such an effect, if there is a template, and returns it to its pool when destroyed.
class ShownRadius {
public:
    /// Throws when the template has no RadiusSupportedFX. With `grows` the radius starts at 0.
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

/// For effects that look the same with any radius.
class NoopRadiusSupportFX : public RadiusSupportedFX {
public:
    void Activate() override {}
    FIELDS(NoopRadiusSupportFX)
};

/// Scales particles to the radius and plays them when activated, so leave out their `playsAtOnce`.
class RadiusParticleSystemFX : public RadiusSupportedFX {
public:
    void Activate() override;

private:
    bool x = true, y = true, z = true;  // the axes that are scaled
    float initialScale = 1;             // the radius at which the object's scale is 2
    bool defaultY = false;              // starts 20 units above the ground
    bool skipRadiusCurve = false;       // uses the largest radius from the beginning

public:
    FIELDS(RadiusParticleSystemFX, x, y, z, initialScale, defaultY, skipRadiusCurve)
};

/// A ring of objects on the circle, facing outwards.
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
