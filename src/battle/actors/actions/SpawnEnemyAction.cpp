/*
 * Summons enemies in two stages. Enter() runs through the whole order at once: FindPlace() picks a
 * point, and Spawn() creates an enemy there, switches it off and announces it. Appear() then runs
 * as a coroutine over the following frames, and only at its end does the enemy get enabled.
 */
#include "battle/actors/actions/SpawnEnemyAction.h"

#include "abilities/IAbilityEnvironment.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/tools/AITools.h"
#include "engine/base/AnyOf.h"
#include "engine/flow/Moves.h"
#include "engine/navigation/NavAgent.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "sound/SoundsManager.h"

/// Shows the effect, lets a new enemy grow to its full size, and then enables it. An enemy that died
/// during the effect isn't shown.
static Routine Appear(Ref<Enemy> enemy, std::shared_ptr<Template> effect, float delay) {
    if (effect) {
        Ref<Object> shown = &effect->Root().CopyAt(enemy->Owner().Position());
        co_await Seconds(delay);
        if (shown) shown->Destroy();
    }
    // The wait may have outlived the enemy, so the reference is tested before isDie is read.
    if (!enemy || enemy->isDie) co_return;
    // Scaled to zero while still inactive, so that it isn't seen at full size before it grows.
    enemy->Owner().SetLocalScale(glm::vec3(0));
    enemy->Owner().SetActive(true);
    co_await ScaleTo(enemy->Owner(), 1, 0.2f).Ease(Ease::OutBack).InGameTime();
    if (enemy) enemy->Enable(true);
}

void SpawnEnemyAction::Enter() {
    if (order.enemies.empty()) throw Error("it has no enemies to spawn");
    if (auto* caller = Body().Find<Enemy>())
        Runtime::SoundsManager().Gameplay.Enemy.PlayEnemySummonSound(caller->BaseName, Body());
    for (int i = 0; i < order.enemyCount; ++i)
        if (auto place = FindPlace()) Spawn(*place);
}

std::optional<glm::vec3> SpawnEnemyAction::FindPlace() const {
    auto* around = target ? target() : nullptr;
    // The limit keeps a crowded or closed-off spot from blocking the game; after 20 failures the
    // caller gets nothing.
    for (int attempt = 0; attempt < 20; ++attempt) {
        glm::vec3 place = AITools::RandomNavSphere(around ? around->Position() : Position(), order.radius,
                                                   1u << Navigation::Area("Walkable"));
        // An infinite coordinate means that no point was found; this uses up one attempt.
        if (std::isinf(place.x)) continue;
        if (!order.checkPath || Agent().PathTo(place).status != NavPath::Status::Partial) return place;
    }
    return {};
}

void SpawnEnemyAction::Spawn(glm::vec3 place) const {
    auto& section = Runtime::OnBattle().LevelController->GetCurrentSectionData()->meta;
    auto& kind = AnyOf(order.enemies);
    // An order with level 0 gets the section's level, one with level 3 keeps 3. The progression
    // comes from the section in both cases.
    int level = order.enemyLevel < 1 ? section.enemyLevel : order.enemyLevel;
    auto& called = GameObjectsFactory::EnemyInstantiate(*kind, level, section.enemyProgression, place);
    // Switched off before the callback and the event, so their receivers get an enemy that is
    // inactive.
    called.Owner().SetActive(false);
    if (onSpawn) onSpawn(called);
    Runtime::EventService().Battle.Spawn.Publish(called);
    // The routine belongs to the battle, since the enemy that summons the new one may die before the new one appears.
    Runtime::AbilityEnvironment().StartCoroutine(Appear(&called, order.prefFx, order.fxDelay));
}
