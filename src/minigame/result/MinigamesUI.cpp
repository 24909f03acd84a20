/*
 * Opens the result popup and connects its two panels to the caller. Both answers close the popup
 * before the caller's function runs. After a win, the reward for the level is then applied to the
 * player's attack component if a battle is running.
 */
#include "minigame/result/MinigamesUI.h"

#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/map/LevelController.h"
#include "core/Constants.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "minigame/MinigamesModule.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "ui/screens/popups/OpenPopup.h"

void GameSceneManager::OpenMinigamesUI(std::function<void(MinigamesUI&)> onLoad) {
    OpenPopup<MinigamesUI>(Constants::SceneNames::MinigamesResult, onLoad);
}

void MinigamesUI::ShowWin(int levelIndex, std::function<void()> onClose) {
    auto& settings = Runtime::ConstantGameSettings().minigamesSettings;
    // May be null, when there are no settings or RewardFor finds nothing; the win panel and the
    // claim below both allow for that.
    auto ability = settings ? settings->RewardFor(levelIndex) : nullptr;
    // The lambda shares ownership of the ability until the claim. HandleClaim moves it into a
    // local variable, so its captures stay valid after Close.
    WinUI->Show(ability.get(), [ability, onClose = std::move(onClose)] {
        Close();
        if (onClose) onClose();
        if (ability) ClaimAbility(ability);
    });
}

void MinigamesUI::ShowLoose(std::function<void(bool)> tryAgain) {
    LooseUI->Show([tryAgain = std::move(tryAgain)](bool again) {
        Close();
        tryAgain(again);
    });
}

void MinigamesUI::Close() {
    GameSceneManager::ClosePopupByName(Constants::SceneNames::MinigamesResult);
}

void MinigamesUI::ClaimAbility(const std::shared_ptr<Ability>& ability) {
    GameServices::Instance().minigamesModule->IsLastAbilityFromMinigame = true;
    auto map = Runtime::InBattleNow() ? Runtime::OnBattle().LevelController : nullptr;
    // Outside a battle, or on a map without a player, this stays null and the ability isn't
    // executed; the flag above is set all the same.
    auto* attack = map && map->Player() ? map->Player()->Owner().Find<PlayerAttack>() : nullptr;
    if (attack && ability) attack->ExecuteAbility(*ability);
}
