#include "core/GameSceneManager.h"

#include <fmt/format.h>

#include "battle/level/result/LevelCompleteData.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/sound/Sounds.h"
#include "engine/text/Terms.h"
#include "engine/world/Scenes.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "ui/screens/levelend/ILevelCompletePopup.h"
#include "ui/screens/popups/BattleStateResumePopup.h"
#include "ui/screens/popups/GlobalMessagePopup.h"
#include "ui/screens/popups/PausePopup.h"

/// `setUp` gets the popup when its scene stands and before it is first seen.
template <class T>
static void Open(const std::string& scene, const std::function<void(T&)>& setUp) {
    if (!GameSceneManager::CanOpenPopup(scene)) return;
    auto& opened = Engine::Scenes().LoadNow(scene, Scenes::Mode::Beside);
    Engine::Time().scale = 0;
    for (auto* root : opened.Roots())
        if (auto* popup = root->FindInChildren<T>()) return setUp(*popup);
    Log::Error(fmt::format("The scene {} has no popup of its kind", scene));
}

bool GameSceneManager::CanOpenPopup(std::string_view scene) {
    if (!Engine::Scenes().Find(scene)) return true;
    Log::Info(fmt::format("Scene {} already opened", scene));
    return false;
}

void GameSceneManager::ClosePopupByName(std::string_view scene) {
    Engine::Time().scale = 1;
    if (auto* open = Engine::Scenes().Find(scene)) Engine::Scenes().Unload(*open);
}

void GameSceneManager::ShowPause(std::function<void(const std::string&)> callback) {
    Open<PausePopup>("Pause", [&](PausePopup& popup) { popup.callback = std::move(callback); });
}

std::string GameSceneManager::ShowLevelCompletePopup(const LevelCompleteData& data,
                                                     std::function<void(AfterLevelCompleteAction)> callback) {
    std::string scene = data.isWin ? "LevelSuccess" : data.isAllowRevive ? "Revive" : "LevelFailed";
    Open<ILevelCompletePopup>(scene, [&](ILevelCompletePopup& popup) { popup.Show(data, std::move(callback)); });
    return scene;
}

void GameSceneManager::OpenLoadSavePopup(std::function<void(bool)> callback) {
    Open<BattleStateResumePopup>("ContinueGame",
                                 [&](BattleStateResumePopup& popup) { popup.SetCallback(std::move(callback)); });
}

void GameSceneManager::ShowGlobalMessage(const std::string& message, float duration) {
    ClosePopupByName("GlobalMessage");
    Open<GlobalMessagePopup>("GlobalMessage", [&](GlobalMessagePopup& popup) { popup.Show(message, duration); });
}

void GameSceneManager::OpenInsufficentPopup(ShopItemType type, int amount, const std::function<void()>& onClose) {
    Engine::Sounds().Post("NotEnough");
    bool isEnergy = type == ShopItemType::Energy;
    auto name = Engine::Terms().Find(isEnergy ? "resource.energy" : "resource.gems");
    ShowGlobalMessage(FillIn(Engine::Terms().Find("shop.error.notenough"), {name, std::to_string(amount)}), 2);
    onClose();
}
