#pragma once

#include "abilities/modules/DamageSupport.h"
#include "abilities/modules/Emission.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "engine/data/Forms.h"
#include "engine/flow/Curve.h"

/// Shots and thrown things: when they are fired, how they fly, and what they do when they hit.
struct BulletModule : ImpactSupport {
    /// Shots fly to a place that is fixed when they are fired, or along a direction. With `Continuously` they follow.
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
    float lifeTime = 3;  ///< in seconds, for the volley and for each shot
    std::vector<Emission> emissions;
    bool repeatEmission = false;
    int repeatEmissionCount = 1;  ///< including the first
    float repeatEmissionDelay = 0;

    std::shared_ptr<Template> model, trailFx;
    std::shared_ptr<Template> spawnFx;                            ///< shown where a shot starts
    std::shared_ptr<EnemyDesignerData> enemy;                     ///< is thrown, and fights where it lands
    std::vector<std::shared_ptr<EnemyDesignerData>> randomEnemy;  ///< one of these instead of `enemy`

    MoveDestination destination = MoveDestination::Vector;
    glm::vec3 direction{0, 0, 1};  ///< relative to the shot's rotation when it is fired
    float speed = 10;
    float continueMoving = 0;             ///< distance that it flies past its destination
    glm::vec2 maxAngleDeviation{0};       ///< spread in degrees, from and to
    float maxLandingRadiusDeviation = 0;  ///< spread of the landing point
    bool useMoveMaxAngle = false;
    float moveMaxAngle = 0;  ///< largest turn, in radians a second
    bool useMoveCurveAngle = false;
    Curve moveCurveAngle;  ///< deviation in degrees, by the seconds in flight

    bool useMoveCurveY = false;  ///< flies in an arc, over obstacles
    Curve moveCurveY;            ///< height by the part of the way, from 0 to 1
    Curve moveCurveYByDistance;  ///< factor for it, by the length of the way
    bool showCircleOnGround = false;
    float circleOnGroundRadius = 1;  ///< also the radius of the abilities that it starts there

    bool collisionByVolumeEnabled = false;  ///< hits everything in a box around it
    glm::vec3 collisionByVolume{1};
    bool disableObstaclesCollision = false;     ///< flies through walls
    bool disableDestroyAfterCollision = false;  ///< flies on through the fighters that it hits

    bool bounceFromObstacles = false;
    int bounceFromObstaclesCount = 0;
    bool bounceFromObstaclesResetLifeTime = false;

    bool rebornToDifferentTarget = false;  ///< after a hit it turns to another fighter nearby
    float rebornCount = 0;
    float damageCoefficientAfterReborn = 1;  ///< factor for the damage, after each time

    /// An ability that has improved these shots. Each shot shows its trail, and each volley plays its sound.
    struct Power {
        std::string ability;
        std::shared_ptr<Template> trailFx;
    };
    std::vector<Power> powers;  // not read from content: BulletAdditionModule adds to it

    static Routine Run(AbilityExecution);
    /// All shots of a run, including the repeated ones.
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

/// Improves the shots of another ability, such as the hero's base attack. It is never run itself.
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
    std::shared_ptr<Template> trailFx;  ///< flies with each shot, drawn behind it

    /// `ability` is the id of the ability that this module belongs to.
    void Modify(BulletModule&, const std::string& ability) const;

    FIELDS(BulletAdditionModule, emissions, doMultiplyEmission, doMultiplyEmissionTimes, doMultiplyEmissionDelay,
           rebornToDifferentTarget, damageCoefficientAfterReborn, rebornCount, disableDestroyAfterCollision,
           bounceFromObstacles, bounceFromObstaclesCount, doImpact, impactForce, executeAbilityOnCollision,
           executeAbilityOnDamage, trailFx)

private:
    void MultiplyEmission(BulletModule&) const;
};
