#include "engine/draw/particles/ParticleView.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/draw/arena/ArenaView.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/world/Object.h"

void ParticleView::OnEnable() {
    ArenaDrawer::OnEnable();
    if (playsAtOnce) Play();
}

/// Removes all particles, since an object from a pool is used at another position the next time.
void ParticleView::OnDisable() {
    ArenaDrawer::OnDisable();
    particles.clear();
}

void ParticleView::OnLateFrame() {
    if (collidesWith.bits) Collide();
    StepFrame();
}

/// Finds what the particles will hit in their next step, and removes those that hit something solid. The signals are
/// raised afterwards, since their listeners may start, stop or destroy this emitter.
void ParticleView::Collide() {
    const float seconds = Engine::Time().Delta() * simulationSpeed;
    std::vector<Ref<Object>> met;
    std::vector<glm::vec3> entered;
    std::erase_if(particles, [&](auto& one) {
        auto hit = Engine::Physics().Ray(one.at, one.speed, glm::length(one.speed) * seconds, collidesWith.bits,
                                         Physics::Triggers::Hit);
        if (!hit) return false;
        bool isSolid = !hit->collider->IsTrigger();
        isSolid ? met.push_back(hit->object) : entered.push_back(hit->point);
        return isSolid;
    });
    for (auto& object : met)
        if (object) onContact.Raise(*object);
    for (auto& place : entered) onEnter.Raise(place);
}

Placement ParticleView::Origin() const {
    return Owner().World();
}

/// Many large pictures together, such as flames, would hide the fighters and what warns the player. So the more ground
/// they cover, the more they let it show through.
float ParticleView::OpacityTogether() const {
    constexpr float mayCover = 18, least = 0.7f;  // in square units
    float covered = 0;
    for (auto& one : particles)
        if (one.icon) covered += one.size * one.size * one.colour.a;
    const bool isOneThing = particles.size() < 4;
    return isOneThing ? 1 : std::clamp(mayCover / std::max(covered, 1.f), least, 1.f);
}

void ParticleView::Draw(Batch& batch, DrawLayer) {
    auto* view = ArenaView::Current();
    if (!view || particles.empty()) return;
    const Colour tint = Fade({}, opacity * OpacityTogether());
    for (auto& one : particles) DrawOne(batch, one, view->ToPixels(one.at), view->PixelsPerUnit(), tint, slant);
}
