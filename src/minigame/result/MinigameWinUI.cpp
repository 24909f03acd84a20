/*
 * Fills the win panel with the icon, title and description of an ability, and holds a callback
 * until the claim button is pressed.
 */
#include "minigame/result/MinigameWinUI.h"

#include "abilities/AbilityTexts.h"
#include "settings/catalogue/Ability.h"
#include "ui/hud/abilities/AbilityLook.h"

void MinigameWinUI::OnCreate() {
    disposables += ClaimButton->onClick.Subscribe([this] { HandleClaim(); });
}

void MinigameWinUI::Show(const Ability* ability, std::function<void()> confirm) {
    Content->SetActive(true);
    ShowReward(ability);
    onConfirm = std::move(confirm);
}

void MinigameWinUI::ShowReward(const Ability* ability) {
    if (!ability) return;  // without an ability, the popup shows the cup from its scene
    AbilityImage->icon = IconOf(*ability);
    AbilityName->SetValue(GetAbilityTitle(ability->id));
    AbilityWords->SetValue(GetAbilityDescription(ability->id));
}

void MinigameWinUI::HandleClaim() {
    // The callback is moved out before it runs, so a second press finds it empty and can't claim
    // the reward again.
    if (auto confirm = std::exchange(onConfirm, {})) confirm();
}
