#include "abilities/bullets/BulletFlight.h"

#include <algorithm>
#include <cmath>

using enum BulletModule::MoveDestination;

/// The camera looks down at an angle, so distances along the z axis look shorter by this factor. Shots fly faster in
/// that direction, so that all look equally fast.
static const float depth = 1.41f;

float GroundMagnitude(glm::vec3 way) {
    return std::hypot(way.x, way.z / depth);
}

static glm::vec3 Heading(Bullet& bullet) {
    auto& emitter = *bullet.emission;
    if (bullet.FliesToPoint()) return Normalized(bullet.destinationPoint - bullet.position);
    if (bullet.destination == ToTargetContinuously)
        bullet.rotation = LookAlong(Flat(emitter.targetPosition - bullet.position));
    bool follows = bullet.destination == VectorWithToTargetContinuously && bullet.velocity != glm::vec3(0);
    return (follows ? LookAlong(Flat(emitter.targetPosition - bullet.position)) : bullet.rotation) * bullet.direction;
}

/// The velocity with which a shot really flies, given one that the player should see.
static glm::vec3 StretchedForView(glm::vec3 flat) {
    float length = glm::length(flat);
    if (length == 0) return flat;
    float sideways = std::acos(std::min(std::abs(flat.z) / length, 1.f)) / glm::half_pi<float>();
    return flat * (1 + (depth - 1) * (1 - sideways));
}

/// Rotates a direction around the vertical axis, clockwise when seen from above.
static glm::vec3 Turned(glm::vec3 way, float radians) {
    float cos = std::cos(radians), sin = std::sin(radians);
    return {way.x * cos + way.z * sin, way.y, way.z * cos - way.x * sin};
}

/// Turns the velocity `before` towards `wanted`, by at most `most` radians. The speed stays the same.
static glm::vec3 TurnedTowards(glm::vec3 before, glm::vec3 wanted, float most) {
    float angle = std::atan2(wanted.x, wanted.z) - std::atan2(before.x, before.z);
    return Turned(Flat(before), std::clamp(std::remainder(angle, glm::two_pi<float>()), -most, most));
}

static void Land(Bullet& bullet, Flight& flight, float seconds) {
    auto& settings = bullet.emission->settings;
    float left = GroundMagnitude(bullet.destinationPoint - bullet.position);
    bullet.progress = bullet.startDistance > 0 ? 1 - left / bullet.startDistance : 1;
    if (settings.useMoveCurveY) {
        float ground = glm::mix(bullet.startPosition.y, 0.15f, std::clamp(bullet.progress, 0.f, 1.f));
        float height = settings.moveCurveYByDistance(bullet.startDistance) * settings.moveCurveY(bullet.progress);
        flight.velocity.y = (ground + height - bullet.position.y) / seconds;
        flight.mayHit = !settings.showCircleOnGround;
    }
    glm::vec3 rest = bullet.destinationPoint - bullet.position;
    if (glm::length(Flat(rest)) <= settings.speed * seconds * 1.5f) {
        flight.velocity = rest / seconds;
        flight.arrives = true;
    }
    flight.face = flight.velocity;
}

Flight FlyOn(Bullet& bullet, float seconds) {
    auto& settings = bullet.emission->settings;
    glm::vec3 velocity = StretchedForView(Flat(Heading(bullet)) * settings.speed);
    if (settings.useMoveMaxAngle && bullet.velocity != glm::vec3(0))
        velocity = TurnedTowards(bullet.velocity, velocity, settings.moveMaxAngle * seconds);
    Flight flight{.velocity = velocity, .face = velocity};
    if (bullet.FliesToPoint())
        Land(bullet, flight, seconds);
    else if (settings.useMoveCurveAngle)
        flight.velocity = Turned(velocity, glm::radians(settings.moveCurveAngle(bullet.currentLifeTime)));
    return flight;
}
