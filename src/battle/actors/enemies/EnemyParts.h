#pragma once

#include <functional>
#include <optional>

#include "engine/physics/Physics.h"
#include "engine/world/Object.h"

class Enemy;
class EnemyAnimationController;
class EnemyAttack;
class NavAgent;

/// Returns the current target of an action or decision, or nullptr.
using TargetSource = std::function<Object*()>;

/// Gives tasks, actions and decisions the components of their enemy. On a hero, who lacks these components, the
/// functions that return a reference throw.
class EnemyParts {
protected:
    void TakeParts(Component& owner);

    Object& Body() const { return *body; }
    Enemy& Self() const;
    NavAgent& Agent() const;
    EnemyAttack& Attack() const;
    EnemyAnimationController* Animation() const { return animation; }  ///< nullptr for an enemy without animations
    glm::vec3 Position() const { return body->Position(); }
    bool IsAttacking() const;
    /// The current attack speed, divided by the initial one.
    float AttackSpeedFactor() const;

    /// Walks to a point that may be moving. While the enemy walks, a new path is searched only when the point has moved
    /// by more than 0.3 units.
    void GoAfter(glm::vec3 point) const;
    /// The first obstacle in `direction`, looked for half a unit above the ground.
    std::optional<Hit> LookForWall(glm::vec3 direction, unsigned layers) const;
    /// Walks up to the first obstacle in `direction`, and returns it.
    std::optional<Hit> GoToWall(glm::vec3 direction, unsigned layers, unsigned areas = ~0u) const;
    void Stop() const;

    static unsigned Walls();
    static unsigned WallsAndEnemies();
    static glm::vec3 Turned(glm::vec3 way, float degrees) { return FromAngles({0, degrees, 0}) * way; }
    static glm::vec3 Reflected(glm::vec3 way, glm::vec3 normal);
    /// To be called each frame: turns the object by a part of the remaining angle. A higher speed turns it faster.
    static void Turn(Object&, glm::vec3 towards, float speed);

private:
    // Components of the enemy's object, which live as long as it does
    Object* body = nullptr;
    Enemy* enemy = nullptr;
    NavAgent* agent = nullptr;
    EnemyAttack* attack = nullptr;
    EnemyAnimationController* animation = nullptr;
};
