#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <vector>

#include "engine/flow/Routine.h"

class AbilityContext;
class AbilityNextGen;
class BattleSide;
class IAbilityEnemy;
class Object;
class Template;

/// What abilities need of the battle around them.
class IAbilityEnvironment {
public:
    virtual ~IAbilityEnvironment() = default;

    /// Gives an effect or a shot from its pool, switched on. Give it back when it is over.
    virtual Object& TakeFromPool(const std::shared_ptr<Template>&, glm::vec3 position,
                                 glm::quat rotation = {1, 0, 0, 0}) = 0;
    virtual void ReleaseToPool(Object&) = 0;

    /// The routine ends with the battle.
    virtual RoutineHandle StartCoroutine(Routine) = 0;

    /// A wall or the floor.
    virtual bool IsObstacle(const Object&) const = 0;
    /// The living and the dead.
    virtual std::vector<IAbilityEnemy*> GetEnemies(const BattleSide&) const = 0;

    /// A mark on the ground; its fill runs from 0 to 1. Its id is never 0.
    virtual int CreateCircleOnGround(glm::vec3 position, float radius, bool inside) = 0;
    virtual void UpdateCircleOnGround(int id, glm::vec3 position, float fill) = 0;
    virtual void RemoveCircleOnGround(int id) = 0;

    virtual void Register(const AbilityContext&, std::shared_ptr<const AbilityNextGen>,
                          std::function<void()> cancel) = 0;
    virtual void RegisterComplete(const AbilityContext&) = 0;
};
