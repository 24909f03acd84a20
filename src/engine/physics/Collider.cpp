/*
 * Computes world shapes from the fields of a collider and the transform of its object, and reports
 * to Physics when it is enabled, disabled or moved. A shape is a core, given by half its size,
 * with a radius around it.
 */
#include "engine/physics/Collider.h"

#include "engine/Engine.h"
#include "engine/physics/Mover.h"
#include "engine/physics/Physics.h"

void Collider::SetTrigger(bool next) {
    Change(trigger, next);
}
void Collider::SetCentre(glm::vec3 next) {
    Change(centre, next);
}

Object& Collider::Body() const {
    return CarriedBy() ? CarriedBy()->Body() : Owner();
}

void Collider::OnCreate() {
    number = Engine::Physics().NextNumber();
}
void Collider::OnEnable() {
    mover = Owner().FindInParents<Mover>();
    Engine::Physics().Add(*this);
}
void Collider::OnDisable() {
    Engine::Physics().Remove(*this);
}
void Collider::OnMove() {
    Engine::Physics().Moved(*this);
}

Shape BoxCollider::Shape() const {
    auto place = Owner().World();
    const glm::vec3 scale = glm::abs(place.scale), half = glm::abs(size) * scale / 2.f;
    const float radius = rounding * std::min({scale.x, scale.y, scale.z});
    // The core shrinks by the radius, so rounding keeps the outer size: a side of 2 with a
    // rounding of 0.25 gives 0.75 + 0.25 = 1 on either side.
    return {place.PointOut(Centre()), glm::mat3_cast(place.rotation), glm::max(half - radius, 0.f), radius};
}

Shape SphereCollider::Shape() const {
    auto place = Owner().World();
    glm::vec3 scale = glm::abs(place.scale);
    return {place.PointOut(Centre()), glm::mat3(1), {}, radius * std::max({scale.x, scale.y, scale.z})};
}

Shape CapsuleCollider::Shape() const {
    auto place = Owner().World();
    glm::vec3 scale = glm::abs(place.scale);
    // A height of 2 and a radius of 0.5 leave a core of 0.5 each way. If the height is below the
    // diameter, a sphere remains.
    float thick = radius * std::max(scale.x, scale.z), core = std::max(height * scale.y / 2 - thick, 0.f);
    return {place.PointOut(Centre()), glm::mat3_cast(place.rotation), {0, core, 0}, thick};
}
