#include "app/ResourceLoading.h"

#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/ExternalServices.h"
#include "settings/catalogue/GameObjects.h"

Routine ResourceLoading::Init(InitializationSharedData& data, Process) {
    auto constants = LoadAsset<ConstantGameSettings>("ConstantGameSettings");
    constants->gameObjects = LoadAsset<GameObjects>("GameObjects");
    constants->es = ExternalServices::Load(false);
    constants->isDebug = false;
    data.constantGameSettings = constants;
    co_return;
}
