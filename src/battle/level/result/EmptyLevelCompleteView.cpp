/*
 * Ignores both flags and hands a default result, marked as quit, to the battle's controller before
 * changing the scene.
 */
#include "battle/level/result/EmptyLevelCompleteView.h"

#include "battle/level/waves/LevelCompleteController.h"
#include "core/Runtime.h"
#include "core/SceneChanger.h"

void EmptyLevelCompleteView::DoCompleteLevel(bool, bool) {
    LevelCompleteData left;
    left.isQuit = true;
    Runtime::OnBattle().LevelCompleteController->FinalLevelComplete(left);
    SceneChanger::Instance()->ChangeToMain();
}
