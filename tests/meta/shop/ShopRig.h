#pragma once

#include "app/Game.h"
#include "app/RuntimeInitialization.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/system/Device.h"
#include "engine/world/Types.h"
#include "meta/shop/ShopModule.h"
#include "settings/balance/BalanceDataProvider.h"
#include "settings/balance/DataReader.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"

/// The game's own balance with an open shop. `items` replaces the shop's items by others, in YAML.
inline std::string BalanceWith(std::string_view items, const std::function<void(EconomyBalanceData&)>& change = {}) {
    auto balance = BalanceDataProvider::LoadBalanceData();
    auto& economy = balance->economyBalanceData;
    economy.conditions["shopOpened"] = {};
    if (!items.empty()) {
        economy.shopItems.clear();
        for (auto& item :
             DataReader::Deserialize<std::vector<ShopItemBalanceData>>(WriteJson(ParseYaml(items, "items"))))
            economy.shopItems[int(economy.shopItems.size())] = item;
    }
    if (change) change(economy);
    return DataReader::Serialize(*balance);
}

/// Starts the game's modules in a running engine, with the device's save, but without any scene.
inline void StartModules(const std::string& balance) {
    RegisterGame(Engine::Types());
    Engine::Device().SetTimeZone("UTC");
    InitializationSharedData data{LoadAsset<ConstantGameSettings>("ConstantGameSettings"),
                                  std::make_shared<GameSettings>(*GameSettings::LoadBuildIn()),
                                  std::make_shared<PlayerState>(LoadPlayerState()),
                                  {}};
    data.constantGameSettings->gameObjects = LoadAsset<GameObjects>("GameObjects");
    data.gameSettings->data.balanceDataRaw = balance;
    RuntimeInitialization::Fill(data);
    data.gameSettings->Init(data.constantGameSettings->gameObjects);
    ABProviderModule::ConfigOverride()[ABProviderModule::tutorialEnabled] = false;
    GameServices::Instance().Init();
}

inline ShopModule& Shop() {
    return GameServices::Shop();
}
