#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/flow/Routine.h"

class AbilityContext;
class AbilityNextGen;
class BattleSide;
class Enemy;
class IAbilityEnemy;
class Object;
class Template;
struct SectionData;

/// What abilities need of the battle around them.
class IAbilityEnvironment {
public:
    virtual ~IAbilityEnvironment() = default;

    /// Gives an effect or a shot from its pool, switched on. Give it back when it is over.
    virtual Object& TakeFromPool(const std::shared_ptr<Template>&, glm::vec3 position,
                                 glm::quat rotation = {1, 0, 0, 0}) = 0;
    virtual void ReleaseToPool(Object&) = 0;

    /// An empty one, which its maker destroys; at the latest it goes with the battle.
    virtual Object& CreateGameObject(std::string_view name) = 0;

    /// The routine ends with the battle.
    virtual RoutineHandle StartCoroutine(Routine) = 0;

    /// These three throw before the map stands.
    virtual const SectionData& CurrentSection() const = 0;
    virtual glm::vec3 SectionCenter() const = 0;
    virtual glm::vec3 LuckySpinPlace() const = 0;  ///< halfway from there to the far edge

    /// Brings one that was just made into the fight: at once, or out of a cloud.
    virtual void EnemySpawn(Enemy&, bool withFX) = 0;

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
