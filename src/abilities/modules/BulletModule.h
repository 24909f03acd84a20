#pragma once

#include "abilities/modules/DamageSupport.h"
#include "abilities/modules/Emission.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "engine/data/Forms.h"
#include "engine/flow/Curve.h"

/// Everything that flies: what is fired and when, how it finds its way, what it does to what it meets.
struct BulletModule : ImpactSupport {
    /// To a place that is fixed when it is fired, or along a direction; `Continuously` means that it follows.
    enum class MoveDestination {
        ToLookOn,
        ToLookOnContinuously,
        Vector,
        ToTarget,
        ToTargetContinuously,
        VectorWithToTargetContinuously,
        ToOwner
    };

    OwnerDieAction ownerDieAction = OwnerDieAction::Nothing;
    float lifeTime = 3;  ///< seconds, of the volley and of each shot
    std::vector<Emission> emissions;
    bool repeatEmission = false;
    int repeatEmissionCount = 1;  ///< the first time included
    float repeatEmissionDelay = 0;

    std::shared_ptr<Template> model, trailFx;
    std::shared_ptr<Template> spawnFx;                            ///< where a shot leaves
    std::shared_ptr<EnemyDesignerData> enemy;                     ///< comes flying, and fights where it lands
    std::vector<std::shared_ptr<EnemyDesignerData>> randomEnemy;  ///< instead, one of these

    MoveDestination destination = MoveDestination::Vector;
    glm::vec3 direction{0, 0, 1};  ///< as the shot sees it when it is fired
    float speed = 10;
    float continueMoving = 0;             ///< so far beyond its place
    glm::vec2 maxAngleDeviation{0};       ///< spread, in degrees: from, to
    float maxLandingRadiusDeviation = 0;  ///< spread of the place it flies to
    bool useMoveMaxAngle = false;
    float moveMaxAngle = 0;  ///< turns by at most so many radians a second
    bool useMoveCurveAngle = false;
    Curve moveCurveAngle;  ///< degrees off its way, by its seconds in flight

    bool useMoveCurveY = false;  ///< a lob: it is thrown over what stands between
    Curve moveCurveY;            ///< height by the part of the way, from 0 to 1
    Curve moveCurveYByDistance;  ///< times this, by the length of the way
    bool showCircleOnGround = false;
    float circleOnGroundRadius = 1;  ///< also of what it sets off where it lands

    bool collisionByVolumeEnabled = false;  ///< it is as large as a box
    glm::vec3 collisionByVolume{1};
    bool disableObstaclesCollision = false;     ///< flies through walls
    bool disableDestroyAfterCollision = false;  ///< pierces whom it hits

    bool bounceFromObstacles = false;
    int bounceFromObstaclesCount = 0;
    bool bounceFromObstaclesResetLifeTime = false;

    bool rebornToDifferentTarget = false;  ///< from whom it hits to somebody near him
    float rebornCount = 0;
    float damageCoefficientAfterReborn = 1;  ///< it is so much weaker after each time

    /// An ability that has made these shots better. Each of them shows it, and each volley is heard for it.
    struct Power {
        std::string ability;
        std::shared_ptr<Template> trailFx;
    };
    std::vector<Power> powers;  // no field: only a BulletAdditionModule adds to it

    static Routine Run(AbilityExecution);
    /// Every shot of a run, repeated ones too.
    std::vector<Emission> AllEmissions() const;

    FIELDS_WITH_BASE(BulletModule, ImpactSupport, ownerDieAction, lifeTime, emissions, repeatEmission,
                     repeatEmissionCount, repeatEmissionDelay, model, trailFx, spawnFx, enemy, randomEnemy, destination,
                     direction, speed, continueMoving, maxAngleDeviation, maxLandingRadiusDeviation, useMoveMaxAngle,
                     moveMaxAngle, useMoveCurveAngle, moveCurveAngle, useMoveCurveY, moveCurveY, moveCurveYByDistance,
                     showCircleOnGround, circleOnGroundRadius, collisionByVolumeEnabled, collisionByVolume,
                     disableObstaclesCollision, disableDestroyAfterCollision, bounceFromObstacles,
                     bounceFromObstaclesCount, bounceFromObstaclesResetLifeTime, rebornToDifferentTarget, rebornCount,
                     damageCoefficientAfterReborn)
};
NAMES(BulletModule::MoveDestination, ToLookOn, ToLookOnContinuously, Vector, ToTarget, ToTargetContinuously,
      VectorWithToTargetContinuously, ToOwner)

/// Never runs. It makes another ability's shots more, or better: the hero's base attack grows by these.
struct BulletAdditionModule {
    std::vector<Emission> emissions;
    bool doMultiplyEmission = false;
    float doMultiplyEmissionTimes = 0, doMultiplyEmissionDelay = 0;
    bool rebornToDifferentTarget = false;
    float damageCoefficientAfterReborn = 1, rebornCount = 0;
    bool disableDestroyAfterCollision = false;
    bool bounceFromObstacles = false;
    int bounceFromObstaclesCount = 0;
    bool doImpact = false;
    float impactForce = 0;
    std::vector<ExecuteAdditionAbility> executeAbilityOnCollision, executeAbilityOnDamage;
    std::shared_ptr<Template> trailFx;  ///< flies along with each shot, drawn behind it

    /// `ability` is the id of its own.
    void Modify(BulletModule&, const std::string& ability) const;

    FIELDS(BulletAdditionModule, emissions, doMultiplyEmission, doMultiplyEmissionTimes, doMultiplyEmissionDelay,
           rebornToDifferentTarget, damageCoefficientAfterReborn, rebornCount, disableDestroyAfterCollision,
           bounceFromObstacles, bounceFromObstaclesCount, doImpact, impactForce, executeAbilityOnCollision,
           executeAbilityOnDamage, trailFx)

private:
    void MultiplyEmission(BulletModule&) const;
};
