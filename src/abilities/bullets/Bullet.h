#pragma once

#include "abilities/AbilityExecution.h"
#include "abilities/bullets/ThrownEnemy.h"
#include "abilities/modules/BulletModule.h"

/// One run of a bullet ability: the shots that it has yet to fire, and what all its shots share.
struct BulletEmitter {
    AbilityExecution run;
    const BulletModule& settings;  // belongs to `run.Ability`
    std::vector<Emission> emissions;
    std::shared_ptr<EnemyDesignerData> enemy;  ///< each of its shots carries such an enemy
    Ref<IAbilityEnemy> target;
    bool hasTarget;

    // The last known state of target and owner: either may be destroyed before the run ends.
    glm::vec3 targetPosition{0};
    glm::quat ownerRotation{1, 0, 0, 0}, spawnRotation{1, 0, 0, 0};
    glm::vec3 attackSpawn{0}, lookOn{0};
    const BattleSide* side = nullptr;
    bool isOwnerDie = false;  ///< the owner was dead once, even if revived since

    float currentDuration = 0;
    int inFlight = 0;
    bool destroyNow = false;  ///< end all shots, and fire no more
    bool isOver = false;

    Ref<IAbilityEnemy> reboundNewTarget;       ///< where its rebounding shots turn to; chosen anew every three frames
    std::vector<std::int64_t> reboundTargets;  ///< the ids of all fighters that its shots have hit

    std::vector<float> randoms;  ///< random numbers drawn in advance, so that other events don't change its shots
    void DrawRandoms(int count);
    float RandomRange(float min, float max);
    int RandomNext(int min, int max);  ///< smaller than `max`
};

/// A shot in flight.
struct Bullet {
    BulletEmitter* emission;
    BulletModule::MoveDestination destination;
    glm::vec3 position, startPosition, direction;
    glm::quat rotation;
    glm::vec3 destinationPoint{0};
    float startDistance = 0;
    float progress = 0;  ///< part of the way to destinationPoint, from 0 to 1
    glm::vec3 velocity{0};
    float currentLifeTime = 0;
    unsigned collisionMask = 0;  ///< the layers that stop it, from its owner's side when it was fired

    float strength = 1;                       ///< factor for its damage, and for the chances of its abilities
    std::vector<std::int64_t> skipCollision;  ///< the ids of fighters that it has hit
    int bouncedTimes = 0, reboundTimes = 0;
    bool overLifetime = false, isOver = false;

    Ref<Object> model, trail;
    std::vector<Ref<Object>> powerTrails;  ///< one for each of `BulletModule::powers`
    ThrownEnemy thrownEnemy;
    int circleOnGround = 0;

    /// Whether it flies to a place that was fixed when it was fired. Others follow a direction.
    bool FliesToPoint() const {
        using enum BulletModule::MoveDestination;
        return destination == ToLookOn || destination == ToTarget || destination == ToOwner;
    }
};
