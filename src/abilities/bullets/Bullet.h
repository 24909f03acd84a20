#pragma once

#include "abilities/AbilityExecution.h"
#include "abilities/bullets/Rider.h"
#include "abilities/modules/BulletModule.h"

/// One run of a bullet ability: what it has yet to fire, and what its shots share.
struct BulletEmitter {
    AbilityExecution run;
    const BulletModule& settings;  // of the run's own ability
    std::vector<Emission> emissions;
    std::shared_ptr<EnemyDesignerData> enemy;  ///< rides on each of its shots
    Ref<IAbilityEnemy> target;
    bool hasTarget;

    // As target and owner were last seen: either may be gone before the run ends.
    glm::vec3 targetPosition{0};
    glm::quat ownerRotation{1, 0, 0, 0}, spawnRotation{1, 0, 0, 0};
    glm::vec3 attackSpawn{0}, lookOn{0};
    const BattleSide* side = nullptr;
    bool isOwnerDie = false;  ///< he was seen dead, even if he lives again

    float currentDuration = 0;
    int inFlight = 0;
    bool destroyNow = false;  ///< its shots are to end, and no more to come
    bool isOver = false;

    Ref<IAbilityEnemy> reboundNewTarget;       ///< for all of its shots that rebound within three frames
    std::vector<std::int64_t> reboundTargets;  ///< whom any of its shots has hit

    std::vector<float> randoms;  ///< its own chance, drawn ahead: what else goes on doesn't change its shots
    void DrawRandoms(int count);
    float RandomRange(float min, float max);
    int RandomNext(int min, int max);  ///< below `max`
};

/// A shot in flight.
struct Bullet {
    BulletEmitter* emission;
    BulletModule::MoveDestination destination;
    glm::vec3 position, startPosition, direction;
    glm::quat rotation;
    glm::vec3 destinationPoint{0};
    float startDistance = 0;
    float progress = 0;  ///< of its way to that point, from 0 to 1
    glm::vec3 velocity{0};
    float currentLifeTime = 0;
    unsigned collisionMask = 0;  ///< what stops it, by its owner's side when it was fired

    float strength = 1;                       ///< of its damage and the chance of what it sets off
    std::vector<std::int64_t> skipCollision;  ///< whom it has hit
    int bouncedTimes = 0, reboundTimes = 0;
    bool overLifetime = false, isOver = false;

    Ref<Object> model, trail;
    std::vector<Ref<Object>> powerTrails;  ///< one for each of the `powers` that made it better
    Rider rider;
    int circleOnGround = 0;

    /// To a place that was fixed when it was fired. The others go along their heading.
    bool FliesToPoint() const {
        using enum BulletModule::MoveDestination;
        return destination == ToLookOn || destination == ToTarget || destination == ToOwner;
    }
};
