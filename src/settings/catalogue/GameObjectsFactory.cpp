/*
 * Looks up abilities in the catalogue by name or id and hands them out as the original, a copy, a
 * copy with a context, or a running effect. Every ability method goes through AbilityOriginal(),
 * so they share its search order and its error. Enemies bypass the catalogue: their designer data
 * does the work.
 */
#include "settings/catalogue/GameObjectsFactory.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/actors/enemies/EnemyDesignerData.h"
#include "engine/base/Error.h"
#include "settings/catalogue/GameObjects.h"

/// When two abilities share a name, the later one in the catalogue is used.
std::shared_ptr<Ability> GameObjectsFactory::AbilityOriginal(const std::string& name) const {
    auto& all = catalogue->runtimeAbilities;
    // Searches from the back and tests id and name together, so a later entry that matches by name
    // beats an earlier one that matches by id. Null entries are skipped.
    auto found = std::find_if(all.rbegin(), all.rend(), [&](auto& ability) {
        return ability && (ability->id == name || ability->Name() == name);
    });
    if (found == all.rend()) throw Error(fmt::format("Ability {} not found", name));
    return *found;
}

std::shared_ptr<Ability> GameObjectsFactory::AbilityInstantiate(const std::string& name) const {
    return AbilityOriginal(name)->Copy();
}

// WithInContext() already copies, so the catalogue's ability doesn't keep this context.
std::shared_ptr<Ability> GameObjectsFactory::AbilityInstantiateWithContext(const std::string& name,
                                                                           const AbilityContext& context) const {
    return AbilityOriginal(name)->WithInContext(context);
}

std::function<void()> GameObjectsFactory::AbilityExecute(const std::string& name, const AbilityContext& context,
                                                         IAbilityEnvironment& env, IAbilityEnemy& owner) const {
    return AbilityOriginal(name)->Execute(context, env, owner);
}

Enemy& GameObjectsFactory::EnemyInstantiate(const EnemyDesignerData& data, int level,
                                            const LevelSectionEnemyProgression& enemyProgression, glm::vec3 position) {
    return data.Create(level, enemyProgression, position);
}

void GameObjectsFactory::EnemyUpdate(Enemy& enemy, const EnemyDesignerData& data, int level,
                                     const LevelSectionEnemyProgression& enemyProgression) {
    data.UpdateModel(enemy, level, enemyProgression);
}
