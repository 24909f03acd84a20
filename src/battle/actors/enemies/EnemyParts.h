#pragma once

#include <functional>
#include <optional>

#include "engine/physics/Physics.h"
#include "engine/world/Object.h"

class Enemy;
class EnemyAnimationController;
class EnemyAttack;
class NavAgent;

/// Whom something is about right now; maybe nobody.
using TargetSource = std::function<Object*()>;

/// What tasks, actions and decisions have at hand: the enemy, its legs, its weapon. A hero has none of these, and
/// asking for one throws.
class EnemyParts {
protected:
    void TakeParts(Component& owner);

    Object& Body() const { return *body; }
    Enemy& Self() const;
    NavAgent& Agent() const;
    EnemyAttack& Attack() const;
    EnemyAnimationController* Animation() const { return animation; }  ///< it may have none
    glm::vec3 Position() const { return body->Position(); }
    bool IsAttacking() const;
    /// Above 1 when it strikes faster than by nature.
    float AttackSpeedFactor() const;

    /// Follows what moves; it looks for a new way only now and then.
    void GoAfter(glm::vec3 point) const;
    /// What stands that way, at the height of shots.
    std::optional<Hit> LookForWall(glm::vec3 direction, unsigned layers) const;
    /// As far as the ground reaches before that; returns it.
    std::optional<Hit> GoToWall(glm::vec3 direction, unsigned layers, unsigned areas = ~0u) const;
    void Stop() const;

    static unsigned Walls();
    static unsigned WallsAndEnemies();
    static glm::vec3 Turned(glm::vec3 way, float degrees) { return FromAngles({0, degrees, 0}) * way; }
    static glm::vec3 Reflected(glm::vec3 way, glm::vec3 normal);
    /// Each frame a part of the way that is left: the faster, the larger the speed.
    static void Turn(Object&, glm::vec3 towards, float speed);

private:
    // On the same object, and gone with it
    Object* body = nullptr;
    Enemy* enemy = nullptr;
    NavAgent* agent = nullptr;
    EnemyAttack* attack = nullptr;
    EnemyAnimationController* animation = nullptr;
};
