#include "ui/screens/worlds/HardModePopupController.h"

#include "core/GameServices.h"
#include "settings/balance/BalanceData.h"
#include "ui/screens/claims/ClaimParts.h"
#include "ui/screens/popups/OpenPopup.h"
#include "ui/screens/popups/Popup.h"

void HardModePopupController::OnStart() {
    auto& stages = GameServices::Instance().balanceData->economyBalanceData.stageRewardsBalanceData;
    const StageRewardBalanceData* last = nullptr;
    for (auto& stage : stages.hardModeRewardsSequence)
        if (stage.targetChapter == 1) last = &stage;
    if (last) SpawnPreviews(shown, last->rewards, *prefs, *prizes);
}

void HardModePopupController::HandleSwitchToHardMode() {
    if (Owner().Find<Popup>()->IsClosing()) return;
    if (toggleHardMode) toggleHardMode();
    HandleClose();
}

void HardModePopupController::HandleClose() {
    Owner().Find<Popup>()->Close();
}

void GameSceneManager::OpenHardModeInfoPopup(Callback toggleHardMode) {
    OpenPopup<HardModePopupController>(
        "HardModeInfo", [&](HardModePopupController& popup) { popup.toggleHardMode = std::move(toggleHardMode); });
}
