#include "abilities/bullets/BulletEmission.h"

#include <algorithm>

#include "abilities/bullets/BulletFlight.h"
#include "battle/actors/combat/BattleSide.h"

using Source = Emission::RotationSource;
using enum BulletModule::MoveDestination;

void UpdateOwnerAndTarget(BulletEmitter& emitter) {
    if (auto* target = emitter.target.Get()) emitter.targetPosition = target->Position();
    auto* owner = emitter.run.Owner.Get();
    if (!owner) return;
    emitter.side = &owner->BattleSide();
    if (emitter.emissions.empty()) return;  // the other values are needed only to fire further shots
    emitter.isOwnerDie |= owner->IsDead();
    emitter.ownerRotation = owner->Rotation();
    emitter.spawnRotation = owner->AbilitySpawnRotation();
    emitter.attackSpawn = owner->AbilitySpawn();
    emitter.lookOn = owner->LookOn();
}

static bool DeathTriggers(const BulletEmitter& emitter, OwnerDieAction action) {
    return emitter.isOwnerDie && emitter.settings.ownerDieAction == action;
}

bool EndsItsShots(const BulletEmitter& emitter) {
    return emitter.destroyNow || (!emitter.emissions.empty() && DeathTriggers(emitter, OwnerDieAction::Destroy));
}

std::vector<Emission> TakeDueShots(BulletEmitter& emitter) {
    auto& rest = emitter.emissions;
    bool timeIsUp = emitter.currentDuration >= emitter.settings.lifeTime;
    if (timeIsUp || emitter.destroyNow || DeathTriggers(emitter, OwnerDieAction::StopEmission)) rest.clear();
    // No shot is fired any more, but the list isn't cleared: EndsItsShots() needs it to end the flying shots.
    if (DeathTriggers(emitter, OwnerDieAction::Destroy)) return {};

    auto due = std::ranges::stable_partition(rest, [&](auto& shot) { return !shot.IsDue(emitter.currentDuration); });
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

static glm::quat FireDirection(const BulletEmitter& emitter, const Emission& emission, glm::vec3 spawn) {
    if (emission.rotationSource == Source::Absolute) return {1, 0, 0, 0};
    if (StartsAtTarget(emitter, emission) || emitter.settings.destination == ToTargetContinuously)
        return LookAlong(Flat(emitter.targetPosition - spawn));
    if (StartsAtAim(emitter, emission)) return LookAlong(Flat(emitter.lookOn - spawn));
    if (emission.rotationSource == Source::AttackSpawn) return emitter.run.Context.GetRotation(emitter.spawnRotation);
    return emitter.ownerRotation;
}

/// The point where a shot with a fixed destination lands.
static glm::vec3 Landing(BulletEmitter& emitter, const Bullet& bullet) {
    auto& settings = emitter.settings;
    glm::vec3 ahead = bullet.rotation * glm::vec3(0, 0, 1), point = bullet.position;
    if (settings.destination == ToLookOn) point = emitter.lookOn;
    if (settings.destination == ToTarget) point = emitter.hasTarget ? emitter.targetPosition : point + ahead * 5.f;
    if (settings.continueMoving > 0) point += ahead * settings.continueMoving;
    float spread = settings.maxLandingRadiusDeviation;
    float x = emitter.RandomRange(-spread, spread), z = emitter.RandomRange(-spread, spread);
    return {point.x + x, settings.useMoveCurveY ? 0 : bullet.position.y, point.z + z};
}

Bullet FireBullet(BulletEmitter& emitter, const Emission& emission) {
    auto& settings = emitter.settings;
    glm::vec3 spawn = emitter.run.Context.GetAttackSpawn(emitter.attackSpawn);
    glm::vec3 angles = ToAngles(FireDirection(emitter, emission, spawn)) + emission.rotation;
    bool spreads = settings.destination == ToLookOnContinuously || settings.destination == Vector;
    if (spreads) angles.y += emitter.RandomRange(settings.maxAngleDeviation.x, settings.maxAngleDeviation.y);

    Bullet bullet{.emission = &emitter, .destination = settings.destination, .rotation = FromAngles(angles)};
    bullet.position = bullet.startPosition = spawn + bullet.rotation * emission.vector;
    bullet.collisionMask = emitter.side->CollisionLayerMask;
    bool aims = settings.destination == ToTargetContinuously ||
                (!StartsAtTarget(emitter, emission) && StartsAtAim(emitter, emission));
    bullet.direction = aims ? glm::vec3(0, 0, 1) : Normalized(settings.direction);
    if (bullet.FliesToPoint()) {
        bullet.destinationPoint = Landing(emitter, bullet);
        bullet.startDistance = GroundMagnitude(bullet.destinationPoint - bullet.position);
    }
    return bullet;
}
