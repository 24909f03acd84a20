#pragma once

#include "abilities/AbilityExecution.h"
#include "abilities/bullets/ThrownEnemy.h"
#include "abilities/modules/BulletModule.h"

/// One run of a bullet ability: the shots that haven't been fired yet, and the values
/// that all its shots have in common.
struct BulletEmitter {
    AbilityExecution run;
    const BulletModule& settings;  // the settings in `run.Ability`
    std::vector<Emission> emissions;
    std::shared_ptr<EnemyDesignerData> enemy;  ///< if set, each shot throws an enemy of this kind
    Ref<IAbilityEnemy> target;
    bool hasTarget;

    // The last known state of target and owner, since both may be destroyed before the ability ends.
    glm::vec3 targetPosition{0};
    glm::quat ownerRotation{1, 0, 0, 0}, spawnRotation{1, 0, 0, 0};
    glm::vec3 attackSpawn{0}, lookOn{0};
    const BattleSide* side = nullptr;
    bool isOwnerDie = false;  ///< true: the owner died before all shots were fired, even if he was revived since

    float currentDuration = 0;
    int inFlight = 0;
    bool destroyNow = false;  ///< true: all shots end, and no more are fired
    bool isOver = false;

    /// The fighter to whom shots rebound after a hit. Forgotten every three frames, so that only shots that hit at
    /// about the same time rebound to the same fighter.
    Ref<IAbilityEnemy> reboundNewTarget;
    std::vector<std::int64_t> reboundTargets;  ///< object ids of the fighters who were hit; no shot rebounds to them

    /// Random numbers for the shots. They are drawn in advance, so they don't depend on how many numbers the rest of
    /// the battle draws meanwhile.
    std::vector<float> randoms;
    void DrawRandoms(int count);
    float RandomRange(float min, float max);
    int RandomNext(int min, int max);  ///< returns an integer from `min` to `max` - 1
};

/// A shot that is flying.
struct Bullet {
    BulletEmitter* emission;
    BulletModule::MoveDestination destination;
    glm::vec3 position, startPosition, direction;
    glm::quat rotation;
    glm::vec3 destinationPoint{0};
    float startDistance = 0;
    float progress = 0;  ///< part of the distance to destinationPoint, from 0 to 1
    glm::vec3 velocity{0};
    float currentLifeTime = 0;
    /// Physics layers that stop the shot. They depend on the owner's side at the moment of firing.
    unsigned collisionMask = 0;

    /// Factor for the shot's damage, and for the chances of the abilities that it starts.
    float strength = 1;
    std::vector<std::int64_t> skipCollision;  ///< object ids of the fighters whom this shot can't hit again
    int bouncedTimes = 0, reboundTimes = 0;
    bool overLifetime = false, isOver = false;

    Ref<Object> model, trail;
    std::vector<Ref<Object>> addedTrails;  ///< one for each of `BulletModule::addedTrails`
    ThrownEnemy thrownEnemy;
    int circleOnGround = 0;

    /// Whether the shot flies to a fixed point, where it ends. Other shots fly in a direction or follow their target.
    bool FliesToPoint() const {
        using enum BulletModule::MoveDestination;
        return destination == ToLookOn || destination == ToTarget || destination == ToOwner;
    }
};
