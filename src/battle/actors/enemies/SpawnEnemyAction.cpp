/*
 * Brings new enemies into a running fight. Enter plays one sound for the whole group, then looks
 * for a place for each enemy and spawns it there. Spawn creates it inactive, announces it and
 * starts Appear, which shows the effect, lets the enemy grow and finally enables it.
 */
#include "battle/actors/enemies/SpawnEnemyAction.h"

#include "abilities/IAbilityEnvironment.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/tools/AITools.h"
#include "engine/base/Random.h"
#include "engine/flow/Moves.h"
#include "engine/navigation/NavAgent.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "sound/SoundsManager.h"

/// It grows out of the ground, and then it fights.
static Routine Appear(Ref<Enemy> enemy, std::shared_ptr<Template> effect, float delay) {
    if (effect) {
        auto& shown = effect->Root().CopyAt(enemy->Owner().Position());
        co_await Seconds(delay);
        shown.Destroy();
    }
    // The enemy may have been destroyed during the delay, so the reference is tested again after
    // each wait.
    if (!enemy) co_return;
    // The scale is set to 0 before activation, or the enemy could be seen at full size before it
    // grows.
    enemy->Owner().SetLocalScale(glm::vec3(0));
    enemy->Owner().SetActive(true);
    co_await ScaleTo(enemy->Owner(), 1, 0.2f).Ease(Ease::OutBack).InGameTime();
    if (enemy) enemy->Enable(true);
}

void SpawnEnemyAction::Enter(Enemy& owner, glm::vec3 centre) const {
    Runtime::SoundsManager().Gameplay.Enemy.PlayEnemySummonSound(owner.BaseName, owner.Owner());
    for (int i = 0; i < enemyCount; ++i)
        if (auto place = FindPlace(owner, centre)) Spawn(*place);
}

std::optional<glm::vec3> SpawnEnemyAction::FindPlace(const Enemy& owner, glm::vec3 centre) const {
    for (int attempt = 0; attempt < 20; ++attempt) {
        glm::vec3 place = AITools::RandomNavSphere(centre, radius, 1u << Navigation::Area("Walkable"));
        // An infinite x means that this attempt found no ground. After 20 failed attempts the
        // result is empty, and Enter leaves this enemy out.
        if (std::isinf(place.x)) continue;
        auto* agent = owner.Owner().Find<NavAgent>();
        // The agent is used only with `checkPath`, so an owner needs a NavAgent only then.
        if (!checkPath || agent->PathTo(place).status != NavPath::Status::Partial) return place;
    }
    return {};
}

void SpawnEnemyAction::Spawn(glm::vec3 place) const {
    auto& section = Runtime::OnBattle().LevelController->GetCurrentSectionData()->meta;
    // `enemies` must not be empty, because the drawn number is used as an index directly.
    auto& kind = enemies[std::size_t(Engine::Random().Range(0, int(enemies.size())))];
    auto& enemy = GameObjectsFactory::EnemyInstantiate(*kind, enemyLevel < 1 ? section.enemyLevel : enemyLevel,
                                                       section.enemyProgression, place);
    // It is inactive before `onSpawn` and the event, so both get to know it before it appears.
    enemy.Owner().SetActive(false);
    if (onSpawn) onSpawn(enemy);
    Runtime::EventService().Battle.Spawn.Publish(enemy);
    Runtime::AbilityEnvironment().StartCoroutine(Appear(&enemy, prefFx, fxDelay));  // outlives whoever called it
}
