/*
 * Moves its object to the end of the section once it has fallen below a height of -1 in battle.
 */
#include "battle/actors/UnstuckPlayer.h"

#include "battle/level/LevelController.h"
#include "core/Runtime.h"
#include "engine/world/Object.h"

void UnstuckPlayer::OnPhysicsStep() {
    if (Owner().Position().y >= -1 || !Runtime::InBattleNow() || !Runtime::OnBattle().LevelController) return;
    Owner().SetPosition(Runtime::OnBattle().LevelController->EndOfSection());
}
