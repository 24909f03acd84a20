#include "abilities/bullets/BulletEmission.h"

#include <algorithm>

#include "abilities/bullets/BulletFlight.h"

using Source = Emission::RotationSource;
using enum BulletModule::MoveDestination;

std::vector<Emission> TakeDue(BulletEmitter& emitter) {
    auto& rest = emitter.emissions;
    auto* owner = emitter.run.Owner.Get();
    emitter.isOwnerDie |= !owner || owner->IsDead();
    if (emitter.currentDuration >= emitter.settings.lifeTime) rest.clear();
    if (emitter.isOwnerDie && !rest.empty() && emitter.settings.ownerDieAction != OwnerDieAction::Nothing) {
        emitter.destroyNow |= emitter.settings.ownerDieAction == OwnerDieAction::Destroy;
        rest.clear();
    }
    if (emitter.destroyNow || !owner) rest.clear();

    auto due = std::ranges::stable_partition(rest, [&](auto& shot) { return shot.delay > emitter.currentDuration; });
    std::vector<Emission> now(due.begin(), due.end());
    rest.erase(due.begin(), due.end());
    return now;
}

static bool StartsAtTarget(const BulletEmitter& emitter, const Emission& emission) {
    return emission.rotationSource == Source::TargetDirection && emitter.hasTarget;
}

static bool StartsAtAim(const BulletEmitter& emitter, const Emission& emission) {
    return emission.rotationSource == Source::LookOnDirection || emitter.settings.destination == ToLookOnContinuously;
}

static glm::quat Ahead(const BulletEmitter& emitter, const Emission& emission, glm::vec3 spawn) {
    auto& owner = *emitter.run.Owner;
    if (emission.rotationSource == Source::Absolute) return {1, 0, 0, 0};
    if (StartsAtTarget(emitter, emission) || emitter.settings.destination == ToTargetContinuously)
        return LookAlong(Flat(emitter.targetPosition - spawn));
    if (StartsAtAim(emitter, emission)) return LookAlong(Flat(owner.LookOn() - spawn));
    if (emission.rotationSource == Source::AttackSpawn)
        return emitter.run.Context.GetRotation(owner.AbilitySpawnRotation());
    return emitter.isFresh ? emitter.run.Rotation() : owner.Rotation();
}

/// Where a shot that flies to a point will come down.
static glm::vec3 Landing(BulletEmitter& emitter, const Bullet& bullet) {
    auto& settings = emitter.settings;
    glm::vec3 ahead = bullet.rotation * glm::vec3(0, 0, 1), point = bullet.position;
    if (settings.destination == ToLookOn) point = emitter.run.Owner->LookOn();
    if (settings.destination == ToTarget) point = emitter.hasTarget ? emitter.targetPosition : point + ahead * 5.f;
    if (settings.continueMoving > 0) point += ahead * settings.continueMoving;
    float spread = settings.maxLandingRadiusDeviation;
    float x = emitter.RandomRange(-spread, spread), z = emitter.RandomRange(-spread, spread);
    return {point.x + x, settings.useMoveCurveY ? 0 : bullet.position.y, point.z + z};
}

Bullet FireBullet(BulletEmitter& emitter, const Emission& emission) {
    auto& settings = emitter.settings;
    glm::vec3 spawn = emitter.run.Context.GetAttackSpawn(emitter.run.Owner->AbilitySpawn());
    glm::vec3 angles = ToAngles(Ahead(emitter, emission, spawn)) + emission.rotation;
    bool spreads = settings.destination == ToLookOnContinuously || settings.destination == Vector;
    if (spreads) angles.y += emitter.RandomRange(settings.maxAngleDeviation.x, settings.maxAngleDeviation.y);

    Bullet bullet{.emission = &emitter, .destination = settings.destination, .rotation = FromAngles(angles)};
    bullet.position = bullet.startPosition = spawn + bullet.rotation * emission.vector;
    bool aims = !StartsAtTarget(emitter, emission) &&
                (settings.destination == ToTargetContinuously || StartsAtAim(emitter, emission));
    bullet.direction = aims ? glm::vec3(0, 0, 1) : Normalized(settings.direction);
    if (bullet.FliesToPoint()) {
        bullet.destinationPoint = Landing(emitter, bullet);
        bullet.startDistance = GroundMagnitude(bullet.destinationPoint - bullet.position);
    }
    return bullet;
}
