#pragma once

#include "battle/level/map/CurrentMap.h"
#include "engine/Engine.h"
#include "engine/world/Scenes.h"

/// Whether an enemy leaves coins when it dies. Enemies of the map do, enemies that were
/// summoned during the fight don't.
struct CheckCanUseEnemy {
    static bool Check(const Enemy* enemy) { return IsNotSpawned(enemy) || IsTestScene(); }
    static bool IsNotSpawned(const Enemy* enemy) {
        return enemy && Runtime::OnBattle().LevelController && !CurrentMap().IsSpawnedEnemy(*enemy);
    }
    static bool IsTestScene() { return Engine::Scenes().Active() && Engine::Scenes().Active()->Name() == "Simple"; }
};
