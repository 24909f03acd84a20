#pragma once

#include "battle/level/map/CurrentMap.h"
#include "engine/Engine.h"
#include "engine/world/Scenes.h"

/// Whether coins jump out of an enemy when it dies, as an effect. This is so for enemies of the map, but not for those
/// that were summoned during the fight.
struct CheckCanUseEnemy {
    static bool Check(const Enemy* enemy) { return IsNotSpawned(enemy) || IsTestScene(); }
    static bool IsNotSpawned(const Enemy* enemy) {
        return enemy && Runtime::OnBattle().LevelController && !CurrentMap().IsSpawnedEnemy(*enemy);
    }
    static bool IsTestScene() { return Engine::Scenes().Active() && Engine::Scenes().Active()->Name() == "Simple"; }
};
