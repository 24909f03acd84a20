#pragma once

#include "abilities/bullets/BulletFlight.h"

struct Hit;

/// Moves a shot by one frame. If the shot hits something, it does damage, and then bounces,
/// turns to another target or ends.
class BulletStep {
public:
    BulletStep(Bullet& bullet, float seconds);
    void Take();

private:
    bool MeetsSomething();
    bool IsFarFromAll(glm::vec3 step, glm::vec3 middle) const;
    std::optional<Hit> FindAhead(glm::vec3 step) const;
    std::optional<Hit> FindBeside(glm::vec3 middle) const;
    bool MeetsInVolume(glm::vec3 middle);
    bool MayMeet(const Object&) const;
    void Meet(Object&, glm::vec3 point, glm::vec3 normal);
    void HitObstacle(glm::vec3 point, glm::vec3 normal);
    void HitTarget(IAbilityEnemy&, glm::vec3 point);
    void Rebound(IAbilityEnemy& from);
    IAbilityEnemy* FindNext(const IAbilityEnemy& from) const;
    void Collide(IAbilityEnemy* target, glm::vec3 point, glm::vec3 way, const Object* met = nullptr) const;
    /// Starts the abilities that a hit causes. If a circle on the ground shows where the
    /// shot lands, they get its radius.
    void StartHitAbilities(const std::vector<ExecuteAdditionAbility>&, IAbilityEnemy* target, glm::vec3 point,
                           glm::vec3 way, const std::optional<DamageValue>&) const;

    Bullet& bullet;
    BulletEmitter& emitter;
    const BulletModule& settings;
    IAbilityEnemy* owner;  // nullptr when the owner has been destroyed; then the shot does no damage
    unsigned layers;
    float seconds;
    Flight flight;
    bool ends = false, rebounded = false;
};
