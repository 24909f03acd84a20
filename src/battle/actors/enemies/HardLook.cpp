/*
 * Decides once, on creation, whether the object is shown and whether the enemy's model is
 * replaced.
 */
#include "battle/actors/enemies/HardLook.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/draw/models/ModelView.h"

void HardLook::OnCreate() {
    auto* enemy = Owner().FindInParents<Enemy>();
    bool isHard = enemy && Runtime::LevelSettingsProvider().CurrentGameMode() == GameMode::Hard;
    Owner().SetActive(isHard);
    if (!isHard) return;
    // The model is optional: without one, the enemy keeps his look and only this object is added.
    if (model) EnemyDesignerData::FindEnemyModel(enemy->Owner()).Find<ModelView>()->model = model;
    disposables += enemy->OnDie.Subscribe([this] { Owner().SetActive(false); });
}
