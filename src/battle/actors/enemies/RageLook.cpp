/*
 * Keeps its object hidden until Begin, which changes the boss's model under a fading flash and
 * works only once.
 */
#include "battle/actors/enemies/RageLook.h"

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/draw/models/ModelView.h"
#include "engine/flow/Tween.h"

void RageLook::OnCreate() {
    Owner().SetActive(false);
}

void RageLook::Begin() {
    auto* enemy = Owner().FindInParents<Enemy>();
    // The enemy is tested first, so a call that finds none doesn't use up the only start.
    if (!enemy || std::exchange(hasBegun, true)) return;
    bool isHard = Runtime::LevelSettingsProvider().CurrentGameMode() == GameMode::Hard;
    auto& view = *EnemyDesignerData::FindEnemyModel(enemy->Owner()).Find<ModelView>();
    // The hard mode falls back to `model` if `hardModel` isn't set. If the chosen one is empty,
    // the boss keeps his model but still flashes.
    if (auto& furious = isHard && hardModel ? hardModel : model) view.model = furious;
    TweenTo(view, view.flash, 0, 0.4f).From(1);
    Owner().SetActive(true);
    disposables += enemy->OnDie.Subscribe([this] { Owner().SetActive(false); });
}
