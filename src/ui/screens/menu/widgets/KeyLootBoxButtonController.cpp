#include "ui/screens/menu/widgets/KeyLootBoxButtonController.h"

#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/base/Number.h"
#include "meta/rewards/boxes/LootBoxOpener.h"
#include "online/sync/PlayerStateProvider.h"
#include "sound/SoundsManager.h"

void KeyLootBoxButtonController::OnStart() {
    Refresh();
    disposables += lootBoxForKeysProgression->variable->OnUpdate.Subscribe([this] { SetupLootBoxIcon(); });
    disposables += Runtime::PlayerStateProvider().OnReplaced.Subscribe([this] { Refresh(); });
    // Once a chest was opened, here or by another screen, the next one may be another.
    disposables += Runtime::EventService().Meta.AfterResourcesReward.Subscribe([this] { Refresh(); });
}

void KeyLootBoxButtonController::Refresh() {
    SetupKeysLootBox();
    SetupLootBoxIcon();
}

void KeyLootBoxButtonController::SetupKeysLootBox() {
    keysLootBox = Runtime::UnconventionalResources().ByKeys();
    lootBoxForKeysProgression->maxValue = ToInt(keysLootBox.settings.priceKeys);
    if (keysLootBox.view && keysLootBox.view->iconMainScreen)
        lootBoxAnimator->Owner().Find<Image>()->icon = keysLootBox.view->iconMainScreen;
}

void KeyLootBoxButtonController::SetupLootBoxIcon() {
    bool isReady = keysLootBox.settings.priceKeys <= lootBoxForKeysProgression->variable->Value();
    lootBoxAnimator->Set("IsKeysReady", isReady);
    badge->SetActive(isReady);
}

void KeyLootBoxButtonController::HandleOpenKeysLootBox() {
    LootBox box = keysLootBox;  // copied, since the button may get the next chest before this one has been shown
    if (!LootBoxOpener::Instance().Open(box, {}, ChestOrigin::main_menu)) GameSceneManager::OpenChestPopup(box);
}
