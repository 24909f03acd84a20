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

/// The balance of the game, in which the shop is unlocked. `items` is written in YAML, and
/// replaces the items of the shop.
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

/// Creates the modules of the game in a running engine. They use the save on the device. No scene is opened.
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
