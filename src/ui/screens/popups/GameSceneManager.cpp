#include "core/GameSceneManager.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/text/Terms.h"
#include "engine/world/Scenes.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "sound/SoundsManager.h"
#include "ui/screens/popups/PopupManager.h"

bool GameSceneManager::CanOpenPopup(std::string_view scene) {
    if (!PopupManager::IsOpenedPopup(scene).value_or(Engine::Scenes().Find(scene))) return true;
    Log::Info(fmt::format("Scene {} already opened", scene));
    return false;
}

void GameSceneManager::ClosePopupByName(std::string_view scene) {
    Engine::Time().scale = 1;
    if (PopupManager::ClosePopup(scene)) return;
    if (auto* open = Engine::Scenes().Find(scene)) Engine::Scenes().Unload(*open);
}

void GameSceneManager::OpenInsufficentPopup(ShopItemType type, int amount, const std::function<void()>& onClose) {
    Runtime::SoundsManager().UI.PlayRefusal();
    bool isEnergy = type == ShopItemType::Energy;
    auto name = Engine::Terms().Find(isEnergy ? "resource.energy" : "resource.gems");
    ShowGlobalMessage(FillIn(Engine::Terms().Find("shop.error.notenough"), {name, std::to_string(amount)}), 2);
    onClose();
}
