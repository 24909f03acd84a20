#pragma once

#include "abilities/modules/DamageSupport.h"
#include "abilities/modules/Emission.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "engine/data/Forms.h"
#include "engine/flow/Curve.h"

/// The settings of shots and thrown things: when they are fired, how they fly, and what happens when they hit.
struct BulletModule : ImpactSupport {
    /// Where a shot flies. ToLookOn, ToTarget, ToOwner: to a point that is fixed when the shot is fired. Vector,
    /// ToLookOnContinuously: straight on, the latter in the direction in which the owner aims. ToTargetContinuously,
    /// VectorWithToTargetContinuously: the shot follows the target.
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
    float lifeTime = 3;  ///< in seconds; the limit for firing all shots, and for the flight of each
    std::vector<Emission> emissions;
    bool repeatEmission = false;
    int repeatEmissionCount = 1;  ///< how many times all emissions are fired, including the first
    float repeatEmissionDelay = 0;

    std::shared_ptr<Template> model, trailFx;
    std::shared_ptr<Template> spawnFx;  ///< effect where a shot starts
    /// Enemy that is thrown instead of a shot, and fights where it lands.
    std::shared_ptr<EnemyDesignerData> enemy;
    /// If not empty, one of these kinds is thrown instead of `enemy`.
    std::vector<std::shared_ptr<EnemyDesignerData>> randomEnemy;

    MoveDestination destination = MoveDestination::Vector;
    glm::vec3 direction{0, 0, 1};  ///< relative to the shot's rotation when it is fired
    float speed = 10;
    float continueMoving = 0;             ///< how far the shot flies beyond its destination
    glm::vec2 maxAngleDeviation{0};       ///< random deviation from the direction, in degrees: from, to
    float maxLandingRadiusDeviation = 0;  ///< random deviation from the landing point
    bool useMoveMaxAngle = false;
    float moveMaxAngle = 0;  ///< how much the shot can turn, in radians per second
    bool useMoveCurveAngle = false;
    Curve moveCurveAngle;  ///< deviation from the direction, in degrees, by the seconds since the shot was fired

    bool useMoveCurveY = false;  ///< true: the shot flies in an arc; with `showCircleOnGround` it only hits on landing
    Curve moveCurveY;            ///< height of the arc, by the part of the distance, from 0 to 1
    Curve moveCurveYByDistance;  ///< factor for that height, by the whole distance
    bool showCircleOnGround = false;
    float circleOnGroundRadius = 1;  ///< also the radius of the abilities that the shot starts there

    bool collisionByVolumeEnabled = false;  ///< true: the shot also hits all fighters in a box around it
    glm::vec3 collisionByVolume{1};
    bool disableObstaclesCollision = false;     ///< true: the shot flies through walls
    bool disableDestroyAfterCollision = false;  ///< true: the shot flies on after hitting a fighter

    bool bounceFromObstacles = false;
    int bounceFromObstaclesCount = 0;
    bool bounceFromObstaclesResetLifeTime = false;

    bool rebornToDifferentTarget = false;  ///< true: after a hit, the shot turns to another fighter nearby
    float rebornCount = 0;
    float damageCoefficientAfterReborn = 1;  ///< factor for the damage after each such turn

    /// The trails of the abilities that improve these shots. BulletAdditionModule fills the list, not content.
    std::vector<std::shared_ptr<Template>> addedTrails;

    static Routine Run(AbilityExecution);
    /// All shots of the ability, including those of repeated rounds.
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

/// Improves the shots of another ability, such as the hero's attack. The module itself is never run.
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
    std::shared_ptr<Template> trailFx;  ///< drawn behind each shot

    void Modify(BulletModule&) const;

    FIELDS(BulletAdditionModule, emissions, doMultiplyEmission, doMultiplyEmissionTimes, doMultiplyEmissionDelay,
           rebornToDifferentTarget, damageCoefficientAfterReborn, rebornCount, disableDestroyAfterCollision,
           bounceFromObstacles, bounceFromObstaclesCount, doImpact, impactForce, executeAbilityOnCollision,
           executeAbilityOnDamage, trailFx)

private:
    void MultiplyEmission(BulletModule&) const;
};
