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

/// Makes what battles need in numbers: abilities, by the name of their file or by their id, and enemies. An ability
/// that the catalogue doesn't list is an error, "Ability … not found".
class GameObjectsFactory {
public:
    explicit GameObjectsFactory(std::shared_ptr<GameObjects> catalogue) : catalogue(std::move(catalogue)) {}

    /// A copy of its own for the caller.
    std::shared_ptr<Ability> AbilityInstantiate(const std::string& name) const;
    std::shared_ptr<Ability> AbilityInstantiateWithContext(const std::string& name, const AbilityContext&) const;
    std::shared_ptr<Ability> AbilityOriginal(const std::string& name) const;
    /// Runs the original; the returned call ends the run.
    std::function<void()> AbilityExecute(const std::string& name, const AbilityContext&, IAbilityEnvironment&,
                                         IAbilityEnemy& owner) const;

    /// A new one, switched off, as strong as the section makes it.
    static Enemy& EnemyInstantiate(const EnemyDesignerData&, int level, const LevelSectionEnemyProgression&,
                                   glm::vec3 position);
    /// The same for one that stands on the map already.
    static void EnemyUpdate(Enemy&, const EnemyDesignerData&, int level, const LevelSectionEnemyProgression&);

private:
    std::shared_ptr<GameObjects> catalogue;
};
