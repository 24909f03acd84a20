/*
 * Loads the constant settings, attaches the game objects and external services, and finishes
 * without suspending.
 */
#include "core/ResourceLoading.h"

#include "core/ConstantGameSettings.h"
#include "settings/ExternalServices.h"
#include "settings/GameObjects.h"

Routine ResourceLoading::Init(InitializationSharedData& data, Process) {
    auto constants = LoadAsset<ConstantGameSettings>("ConstantGameSettings");
    constants->gameObjects = LoadAsset<GameObjects>("GameObjects");
    constants->es = ExternalServices::Load(false);
    constants->isDebug = false;
    // Handed over last, so a load that throws leaves `data` untouched.
    data.constantGameSettings = constants;
    co_return;
}
