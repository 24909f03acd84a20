/*
 * Checks the hero's height in each physics step and, once he is too low, moves him back and
 * reports it.
 */
#include "battle/actors/hero/UnstuckPlayer.h"

#include "battle/level/map/LevelController.h"
#include "battle/level/result/LevelLifecycle.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/world/Object.h"

void UnstuckPlayer::OnPhysicsStep() {
    // Down to a height of -1 he is left alone. The controller is needed for the position to which
    // he returns.
    if (Owner().Position().y >= -1 || !Runtime::InBattleNow() || !Runtime::OnBattle().LevelController) return;
    Owner().SetPosition(Runtime::OnBattle().LevelController->EndOfSection());
    TryReportStuck();
}

void UnstuckPlayer::TryReportStuck() {
    if (auto& lifecycle = GameServices::Instance().levelLifecycle) lifecycle->ReportHeroStuck();
}
