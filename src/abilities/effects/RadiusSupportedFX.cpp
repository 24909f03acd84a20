/*
 * Ties the time for which a radius is shown to the lifetime of a ShownRadius: the constructor
 * takes an effect from the pool, fills its fields and activates it, and the destructor releases it
 * and gives it back. Without a template, `fx` stays empty and the other methods do nothing.
 */
#include "abilities/effects/RadiusSupportedFX.h"

#include "abilities/IAbilityEnvironment.h"
#include "engine/base/Error.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Template.h"

ShownRadius::ShownRadius(IAbilityEnvironment& env, const std::shared_ptr<Template>& effect, glm::vec3 centre,
                         float radius, bool grows)
    : env(env) {
    if (!effect) return;
    // Checked on the template, before anything is taken from the pool that would have to be
    // returned.
    if (!effect->Root().Find<RadiusSupportedFX>()) throw Error(effect->Name() + " has no effect that takes a radius");
    fx = env.TakeFromPool(effect, centre).Find<RadiusSupportedFX>();
    fx->poolFactory = &env;
    fx->radius = grows ? 0 : radius;
    fx->useRadiusCurve = grows;
    fx->finalRadius = radius;
    // Comes last, because Activate() reads the fields set above.
    fx->Activate();
}

ShownRadius::~ShownRadius() {
    if (!fx) return;
    fx->Release();
    env.ReleaseToPool(fx->Owner());
}

void ShownRadius::MoveTo(glm::vec3 centre) {
    if (fx) fx->Owner().SetPosition(centre);
}

void ShownRadius::SetRadius(float radius) {
    if (fx) fx->radius = radius;
}

void RadiusParticleSystemFX::Activate() {
    auto* particles = Owner().FindInChildren<ParticleView>(Object::Look::All);
    if (!particles) return;
    if (defaultY) particles->Owner().SetPosition(Flat(particles->Owner().Position()) + glm::vec3(0, 20, 0));
    // The scale is a diameter: radius 3 with `initialScale` 1 gives 6.
    float size = (skipRadiusCurve && useRadiusCurve ? finalRadius : radius) / initialScale * 2;
    particles->Owner().SetLocalScale({x ? size : 1, y ? size : 1, z ? size : 1});
    particles->Play();
}

void RoundAuraFX::Activate() {
    glm::vec3 centre = Owner().Position();
    for (int i = 0; i < count; ++i) {
        // Divides the full circle evenly: with `count` 4, the items stand at 0, 90, 180 and 270
        // degrees.
        float angle = float(i) * glm::two_pi<float>() / float(count);
        glm::vec3 out{std::cos(angle), 0, std::sin(angle)};
        auto& item = poolFactory->TakeFromPool(modelTemplate, centre + out * radius, LookAlong(out));
        item.SetParent(&Owner());
        items.push_back(&item);
    }
}

void RoundAuraFX::Release() {
    // The list is emptied first, so a second Release() returns no item twice.
    for (auto& item : std::exchange(items, {}))
        if (item) poolFactory->ReleaseToPool(*item);
}
