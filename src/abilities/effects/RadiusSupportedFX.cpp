#include "abilities/effects/RadiusSupportedFX.h"

#include "abilities/IAbilityEnvironment.h"
#include "core/Runtime.h"
#include "engine/draw/ParticleView.h"
#include "engine/world/Template.h"

void RadiusParticleSystemFX::Activate() {
    auto* particles = Owner().FindInChildren<ParticleView>(Object::Look::All);
    if (!particles) return;
    float size = (skipRadiusCurve && useRadiusCurve ? finalRadius : radius) / initialScale * 2;
    particles->Owner().SetLocalScale({x ? size : 1, y ? size : 1, z ? size : 1});
    particles->Play();
}

void RoundAuraFX::Activate() {
    glm::vec3 centre = Owner().Position();
    for (int i = 0; i < count; ++i) {
        float angle = float(i) * glm::two_pi<float>() / float(count);
        glm::vec3 out{std::cos(angle), 0, std::sin(angle)};
        auto& item = Runtime::AbilityEnvironment().TakeFromPool(modelTemplate, centre + out * radius, LookAlong(out));
        item.SetParent(&Owner());
        items.push_back(&item);
    }
}

void RoundAuraFX::Release() {
    for (auto& item : std::exchange(items, {}))
        if (item) Runtime::AbilityEnvironment().ReleaseToPool(*item);
}
