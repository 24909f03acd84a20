#pragma once

#include <functional>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <string_view>
#include <vector>

#include "battle/actors/combat/BattleSide.h"
#include "engine/flow/Routine.h"

class AbilityContext;
class AbilityNextGen;
class Enemy;
class IAbilityEnemy;
class Object;
class Template;
struct SectionData;

/// Gives out copies of templates, such as effects and shots.
class IPoolFactory {
public:
    virtual ~IPoolFactory() = default;
    /// Returns an active copy. The caller must return it by ReleaseToPool().
    virtual Object& TakeFromPool(const std::shared_ptr<Template>&, glm::vec3 position,
                                 glm::quat rotation = {1, 0, 0, 0}) = 0;
    virtual void ReleaseToPool(Object&) = 0;
};

/// Keeps no copies for later: each is made anew, and destroyed when it is returned.
class NoopPoolFactory : public IPoolFactory {
public:
    Object& TakeFromPool(const std::shared_ptr<Template>&, glm::vec3 position, glm::quat rotation) override;
    void ReleaseToPool(Object&) override;
};

/// Gives abilities access to the current battle.
class IAbilityEnvironment : public IPoolFactory {
public:
    /// Creates an empty object. The caller must destroy it; otherwise it exists until the end of the battle.
    virtual Object& CreateGameObject(std::string_view name) = 0;

    /// Runs a routine, which ends with the battle at the latest.
    virtual RoutineHandle StartCoroutine(Routine) = 0;

    /// These three functions throw before the map has been built.
    virtual const SectionData& CurrentSection() const = 0;
    virtual glm::vec3 SectionCenter() const = 0;
    virtual glm::vec3 LuckySpinPlace() const = 0;  ///< halfway between the centre of the section and its exit

    /// Adds a new enemy to the fight. With `withFX`, it emerges from a cloud.
    virtual void EnemySpawn(Enemy&, bool withFX) = 0;

    /// Whether the object is a wall or the floor.
    virtual bool IsObstacle(const Object&) const = 0;
    /// The enemies that fight on that side in the current section, including dead ones. The hero is never among them.
    virtual std::vector<IAbilityEnemy*> GetEnemies(const BattleSide&) const = 0;

    /// Shows a circle on the ground, and returns its id, or 0 if this battle shows no circles. `inside` selects the
    /// colour for attacks around the attacker himself. While `striker` fights for the hero, the circle is blue.
    virtual int CreateCircleOnGround(glm::vec3 position, float radius, bool inside, IAbilityEnemy* striker) = 0;
    virtual void UpdateCircleOnGround(int id, glm::vec3 position, float fill) = 0;
    virtual void RemoveCircleOnGround(int id) = 0;

    virtual void Register(const AbilityContext&, std::shared_ptr<const AbilityNextGen>,
                          std::function<void()> cancel) = 0;
    virtual void RegisterComplete(const AbilityContext&) = 0;
};
