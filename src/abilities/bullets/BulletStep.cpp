#include "abilities/bullets/BulletStep.h"

#include <algorithm>

#include "abilities/AbilityEvents.h"
#include "abilities/AbilityNextGen.h"
#include "abilities/effects/FireEffectOnce.h"
#include "abilities/effects/LookOfFriends.h"
#include "battle/level/map/ObstacleType.h"
#include "core/Constants.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/tools/AITools.h"
#include "engine/Engine.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "settings/catalogue/ConstantGameSettings.h"

static constexpr float heightOfSearch = 0.5f;  // at which shots that fly level look for what is ahead

BulletStep::BulletStep(Bullet& bullet, float seconds)
    : bullet(bullet),
      emitter(*bullet.emission),
      settings(emitter.settings),
      owner(emitter.run.Owner.Get()),
      layers(bullet.collisionMask),
      seconds(seconds),
      flight(FlyOn(bullet, seconds)) {}

void BulletStep::Take() {
    bool met = (flight.mayHit || flight.arrives) && MeetsSomething();
    if (!met && flight.arrives) {
        Collide(nullptr, bullet.destinationPoint, {});
        ends = true;
    }
    bullet.isOver = ends;
    if (ends) return;
    bullet.velocity = flight.velocity;
    bullet.position += flight.velocity * seconds;
    bullet.rotation = LookAlong(flight.face);
    // `rotation` now points where the shot flies, even after a bounce, so from now on the shot must fly straight ahead.
    // VectorWithToTargetContinuously needs the old value: there, `direction` is relative to the way to the target.
    if (bullet.destination != BulletModule::MoveDestination::VectorWithToTargetContinuously)
        bullet.direction = {0, 0, 1};
}

bool BulletStep::MeetsSomething() {
    glm::vec3 step = flight.velocity * seconds, middle = bullet.position + step / 2.f;
    if (!settings.collisionByVolumeEnabled && IsFarFromAll(step, middle)) return false;
    auto hit = FindAhead(step);
    if (!hit && settings.collisionByVolumeEnabled) return MeetsInVolume(middle);
    if (!hit) hit = FindBeside(middle);
    if (hit) Meet(*hit->object, hit->point, hit->normal);
    return hit.has_value();
}

/// Whether neither FindAhead nor FindBeside could find anything, as is true of most shots in most frames.
bool BulletStep::IsFarFromAll(glm::vec3 step, glm::vec3 middle) const {
    glm::vec3 reach = glm::abs(step) + AITools::shotRadius;
    reach.y += std::abs(middle.y - heightOfSearch);
    return Engine::Physics().IsClear({middle, reach}, layers, Physics::Triggers::Hit);
}

/// Finds what the shot flies into. Triggers count, too: a fighter can have one that is larger than his body, so that he
/// is easier to hit.
std::optional<Hit> BulletStep::FindAhead(glm::vec3 step) const {
    glm::vec3 from = bullet.position - step * 0.2f;
    if (std::abs(flight.velocity.y) < 0.001f) from.y = heightOfSearch;
    auto hit = Engine::Physics().Ray(from, step, glm::length(step) * 1.4f, layers, Physics::Triggers::Hit);
    return hit && MayMeet(*hit->object) ? hit : std::nullopt;
}

/// Finds an object that touches the shot from the side. Walls are ignored unless the shot flies towards them.
std::optional<Hit> BulletStep::FindBeside(glm::vec3 middle) const {
    auto hit = Engine::Physics().SphereCast(middle, AITools::shotRadius, {}, 0, layers);
    if (!hit || !MayMeet(*hit->object)) return {};
    bool leaves = glm::dot(flight.velocity, hit->normal) >= 0;
    if (leaves && emitter.run.Env->IsObstacle(*hit->object)) return {};
    hit->point = middle;
    return hit;
}

bool BulletStep::MeetsInVolume(glm::vec3 middle) {
    bool met = false;
    for (auto* collider : Engine::Physics().OverlapBox(middle, settings.collisionByVolume, bullet.rotation, layers)) {
        Object& object = collider->Body();
        if (emitter.run.Env->IsObstacle(object) || !MayMeet(object)) continue;
        Meet(object, middle, {});
        met = true;
    }
    return met;
}

bool BulletStep::MayMeet(const Object& object) const {
    return (!owner || &object != &owner->Self()) && !std::ranges::count(bullet.skipCollision, object.Id());
}

void BulletStep::Meet(Object& object, glm::vec3 point, glm::vec3 normal) {
    bool isObstacle = emitter.run.Env->IsObstacle(object);
    auto* target = object.Find<IAbilityEnemy>();
    if (isObstacle) {
        HitObstacle(point, normal);
    } else if (target && object.layer == emitter.side->CollisionLayerTarget) {
        HitTarget(*target, point);
    }
    if (!isObstacle || !settings.disableObstaclesCollision) Collide(target, point, Flat(flight.velocity), &object);
}

void BulletStep::HitObstacle(glm::vec3 point, glm::vec3 normal) {
    if (!settings.bounceFromObstacles || bullet.bouncedTimes >= settings.bounceFromObstaclesCount) {
        ends |= !settings.disableObstaclesCollision;
        return;
    }
    ++bullet.bouncedTimes;
    bullet.position = {point.x, bullet.position.y, point.z};
    flight.velocity = flight.face = glm::reflect(flight.velocity, normal);
    if (settings.bounceFromObstaclesResetLifeTime) bullet.currentLifeTime = 0;
}

void BulletStep::HitTarget(IAbilityEnemy& target, glm::vec3 point) {
    ++bullet.reboundTimes;
    bullet.skipCollision.push_back(target.Self().Id());
    emitter.reboundTargets.push_back(target.Self().Id());
    if (owner && settings.damageType != DamageType::None) {
        auto damage = emitter.run.Context.GetDamage(settings.damageType, settings.damageCoefficient * bullet.strength);
        target.TakeDamage(*emitter.run.Ability, *owner, damage);
        StartHitAbilities(settings.executeAbilityOnDamage, &target, point, Flat(flight.velocity), damage);
    }
    if (settings.doImpact) target.Impact(Normalized(flight.velocity) * (settings.impactForce * 10));

    if (settings.rebornToDifferentTarget && settings.rebornCount >= float(bullet.reboundTimes)) {
        if (!std::exchange(rebounded, true)) Rebound(target);
    } else if (!rebounded && !settings.disableDestroyAfterCollision) {
        ends = true;
    }
}

/// Turns the shot towards another fighter nearby. If there is none, the shot keeps its direction.
void BulletStep::Rebound(IAbilityEnemy& from) {
    if (!emitter.reboundNewTarget) emitter.reboundNewTarget = FindNext(from);
    auto* next = emitter.reboundNewTarget.Get();
    if (!next) return;
    bullet.destination = BulletModule::MoveDestination::ToTarget;
    glm::vec3 place = next->Position();
    bullet.destinationPoint = {place.x, bullet.position.y, place.z};
    bullet.strength *= settings.damageCoefficientAfterReborn;
    float room = glm::distance(bullet.position, from.Position()) / seconds;
    flight.velocity = flight.face = Normalized(flight.velocity) * std::min(glm::length(flight.velocity), room);
}

IAbilityEnemy* BulletStep::FindNext(const IAbilityEnemy& from) const {
    if (!owner) return nullptr;
    std::vector<IAbilityEnemy*> near;
    for (auto* other : owner->Targets()) {
        glm::vec3 way = Flat(other->Position() - bullet.position);
        if (other == &from || std::ranges::count(emitter.reboundTargets, other->Self().Id())) continue;
        if (GroundMagnitude(way) > 8) continue;
        if (Engine::Physics().Ray(bullet.position, way, glm::length(way), Constants::IN_LAYER_WALLS_LM())) continue;
        near.push_back(other);
    }
    return near.empty() ? nullptr : near[std::size_t(emitter.RandomNext(0, int(near.size())))];
}

void BulletStep::Collide(IAbilityEnemy* target, glm::vec3 point, glm::vec3 way, const Object* met) const {
    FireEffectOnce(*emitter.run.Env, LookFor(*emitter.side, settings.collisionFx), point, bullet.rotation);
    if (target && target->Matter() != Matter::NotSet)
        for (auto& hit : Runtime::ConstantGameSettings().matterFXs)
            if (hit.matter == target->Matter()) FireEffectOnce(*emitter.run.Env, hit.fx, point, bullet.rotation);
    StartHitAbilities(settings.executeAbilityOnCollision, target, point, way, {});
    if (!bullet.model) return;
    BulletEventData collision{owner, target, *bullet.model, emitter.run.Ability->id,
                              bullet.bouncedTimes + bullet.reboundTimes + 1};
    if (auto* obstacle = met ? met->Find<ObstacleType>() : nullptr) collision.obstable = obstacle->type;
    Runtime::EventService().Battle.BulletCollision.Publish(collision);
}

void BulletStep::StartHitAbilities(const std::vector<ExecuteAdditionAbility>& all, IAbilityEnemy* target,
                                   glm::vec3 point, glm::vec3 way, const std::optional<DamageValue>& damage) const {
    if (all.empty()) return;
    auto run = emitter.run;
    if (settings.showCircleOnGround) run.Context = run.Context.WithRadiusOverride(settings.circleOnGroundRadius);
    for (auto& addition : all)
        if (float(emitter.RandomNext(0, 100)) < addition.percent * bullet.strength)
            addition.Execute(run, target, point, way, damage);
}
