/*
 * Opens a fixed arena and puts one chosen enemy into it. StartTestBattle hands the scene changer a
 * map source, a pipeline that holds the enemy's data, and a level-complete view. Once the sections
 * are parsed, the pipeline has the enemy built and adds it to the last section's list.
 */
#include "debug/battle/TestEnemyBattle.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/map/MapItems.h"
#include "core/Runtime.h"
#include "core/SceneChanger.h"
#include "meta/rewards/DefaultLevelCompleteView.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "settings/loading/ExternalAssets.h"
#include "state/heroes/PlayerSettings.h"

std::shared_ptr<ExportMap> TestMapSource::Load() const {
    // For the arena "test_enemy" this reads "test_enemy_me". If no map comes back, the result is a
    // null pointer, not an error.
    auto map = ExternalAssets::ReadLevelMap(levelName + "_me");
    return map ? std::make_shared<ExportMap>(std::move(*map)) : nullptr;
}

Routine TestEnemyBattleMapPipeline::AfterParseSections() {
    if (Runtime::ConstantGameSettings().isDebug) {
        // There must be at least one section, since back() doesn't check for an empty list.
        auto& last = Runtime::OnBattle().LevelController->GetAllSectionData().back();
        last.enemies.emplace_back(&TestArenaBuilder::SetupTestEnemy(*last.sectionRoot, testEnemy));
    }
    // Runs with or without debug mode. It is also the only co_await here, and so what makes this
    // function a coroutine.
    co_await NextFrame();
}

void StartTestBattle(std::shared_ptr<EnemyDesignerData> enemy) {
    constexpr const char* arena = "test_enemy";
    SceneChanger::Instance()->ChangeToBattleMap(
        arena, {std::make_shared<TestMapSource>(arena), std::make_shared<TestEnemyBattleMapPipeline>(std::move(enemy)),
                std::make_shared<DefaultLevelCompleteView>()});
}

std::string TestEnemyBattleMapPipeline::CharacterName() const {
    return Runtime::PlayerSettings().Character();
}

Enemy& TestArenaBuilder::SetupTestEnemy(Object& section, const std::shared_ptr<EnemyDesignerData>& data) {
    // Checked before anything is created, so a failure leaves no half-built enemy in the section.
    if (!data) throw Error("No enemy data is found for enemy");
    auto& enemy = GameObjectsFactory::EnemyInstantiate(*data, 1, {1, 1}, section.Position());
    auto& object = enemy.Owner();
    // Switched off first, so that the enemy gets its side, parent, rotation and marker while
    // inactive. Nothing here switches it on again.
    object.SetActive(false);
    enemy.Attack().SetBattleSide(BattleSide::Enemy());
    object.SetParent(&section);
    object.SetRotation(FromAngles({0, 180, 0}));

    auto& marker = object.Add<MapItemEnemy>();
    marker.data = data;
    marker.level = 1;
    Log::Info("SETUP TEST ENEMY COMPLETE: " + data->BaseName());
    return enemy;
}
