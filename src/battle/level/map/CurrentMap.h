#pragma once

#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"

/// The map of the current battle. Throws when there is no battle.
inline LevelController& CurrentMap() {
    return *Runtime::OnBattle().LevelController;
}

/// The hero of the current battle, for what may also be shown outside of one. nullptr if there is no battle or no hero.
inline Player* HeroOfBattle() {
    return Runtime::InBattleNow() && Runtime::OnBattle().LevelController ? CurrentMap().Player() : nullptr;
}
