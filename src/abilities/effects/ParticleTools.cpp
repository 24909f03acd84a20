/*
 * Small components that drive ParticleViews from sizes, time, animation events and collisions.
 * Those that listen to particles subscribe in OnCreate and keep the subscription in `disposables`.
 * ShapeRadiusByLifeTime sorts its particles once, then writes the current radius to them in
 * OnFrame.
 */
#include "abilities/effects/ParticleTools.h"

#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/physics/Physics.h"

void AOEParticleSystemScale::OnStart() {
    using enum ScaleElementType;
    // The present values are multiplied in place, so a second run would apply `diameter` twice.
    for (auto& [particles, type] : elements) {
        if (!particles) continue;
        if (type == StartSize) particles->scale *= diameter;
        if (type == ShapeRadius) particles->radius *= diameter;
        if (type == StartSpeed) particles->speed *= diameter;
        if (type == LocalScale) particles->Owner().SetLocalScale(particles->Owner().Local().scale * diameter);
    }
}

void BeatsWings::OnFrame() {
    constexpr double perSecond = 2.6;
    constexpr float narrowest = 0.62f;  // part of their whole width
    // Brings the cosine from -1..1 to 0..1, so the x scale swings between 0.62 and 1.
    const float wide = 0.5f + 0.5f * float(std::cos(Engine::Time().Game() * perSecond * glm::two_pi<double>()));
    Owner().SetLocalScale({glm::mix(narrowest, 1.f, wide), 1, 1});
}

void ShapeRadiusByLifeTime::OnCreate() {
    mainPs = Owner().Find<ParticleView>();
    // Sorted before OnFrame changes any radius; a radius that the curve brings to 0 later doesn't
    // move particles to the other list.
    for (auto* particles : Owner().FindAllInChildren<ParticleView>(Object::Look::All))
        (particles->radius > 0 ? withShape : withoutShape).push_back(particles);
}

void ShapeRadiusByLifeTime::Activate() {
    if (!mainPs) return;
    mainPs->Play();
    // Sets the radius at once instead of leaving the old one until the next frame.
    OnFrame();
}

void ShapeRadiusByLifeTime::Release() {
    if (mainPs) mainPs->Stop();
}

void ShapeRadiusByLifeTime::OnFrame() {
    // With `min` 2, `max` 6 and a curve value of 0.25, the radius is 3. With `externalCurve`,
    // whoever sets `radius` decides.
    const float now = externalCurve ? radius : min + (max - min) * value(mainPs ? mainPs->Time() : 0);
    for (auto& particles : withShape)
        if (particles) particles->radius = now;
    for (auto& particles : withoutShape)
        if (particles && updateScale) particles->Owner().SetLocalScale(glm::vec3(now));
}

void ParticleSystemOnCollision::OnCreate() {
    auto* particles = Owner().Find<ParticleView>();
    if (!particles) return;
    disposables += particles->onContact.Subscribe([this](Object& met) { onCollision.Raise(met); });
    // This signal brings only a place, so a sphere of radius 1 looks for the object there; if it
    // finds none, nothing is raised.
    disposables += particles->onEnter.Subscribe([this](glm::vec3 place) {
        if (auto hit = Engine::Physics().SphereCast(place, 1, {}, 0, ~0u, Physics::Triggers::Hit))
            onCollision.Raise(*hit->object);
    });
}

void PlayParticlesAfterEvent::OnAnimationEvent(const std::string& name) {
    if (name == eventName && particleSystem) particleSystem->Play();
}

void ShakeOnCollision::OnCreate() {
    if (auto* particles = Owner().Find<ParticleView>())
        disposables += particles->onContact.Subscribe([this](Object& met) { OnCollisionEnter(met); });
}

void ShakeOnCollision::OnCollisionEnter(Object&) {
    if (shakeEvent) shakeEvent->Raise(Owner());
}
