#pragma once

#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"

/// The map of the current battle. Throws when there is no battle.
inline LevelController& CurrentMap() {
    return *Runtime::OnBattle().LevelController;
}
