#pragma once

#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"

/// The map of the battle that is being fought; throws outside of one.
inline LevelController& CurrentMap() {
    return *Runtime::OnBattle().LevelController;
}
