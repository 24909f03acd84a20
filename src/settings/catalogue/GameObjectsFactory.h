#pragma once

#include <functional>
#include <glm/vec3.hpp>
#include <memory>
#include <string>

class Ability;
class AbilityContext;
class Enemy;
class EnemyDesignerData;
class GameObjects;
class IAbilityEnemy;
class IAbilityEnvironment;
struct LevelSectionEnemyProgression;

/// Creates enemies and abilities for battles. An ability is found by the name of its file or by its id; one that the
/// catalogue doesn't list is an error, "Ability … not found".
class GameObjectsFactory {
public:
    explicit GameObjectsFactory(std::shared_ptr<GameObjects> catalogue) : catalogue(std::move(catalogue)) {}

    /// Returns a new copy of the ability.
    std::shared_ptr<Ability> AbilityInstantiate(const std::string& name) const;
    std::shared_ptr<Ability> AbilityInstantiateWithContext(const std::string& name, const AbilityContext&) const;
    std::shared_ptr<Ability> AbilityOriginal(const std::string& name) const;
    /// Runs the ability of the catalogue itself, not a copy. The returned function ends it.
    std::function<void()> AbilityExecute(const std::string& name, const AbilityContext&, IAbilityEnvironment&,
                                         IAbilityEnemy& owner) const;

    /// Creates an enemy with the strength that the section gives it. It does nothing until its AI is switched on.
    static Enemy& EnemyInstantiate(const EnemyDesignerData&, int level, const LevelSectionEnemyProgression&,
                                   glm::vec3 position);
    /// Gives an existing enemy the strength that belongs to the section.
    static void EnemyUpdate(Enemy&, const EnemyDesignerData&, int level, const LevelSectionEnemyProgression&);

private:
    std::shared_ptr<GameObjects> catalogue;
};
