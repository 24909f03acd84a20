/*
 * Prepares the main menu and leads taps on its counters to the matching section of the shop.
 * OnCreate settles the game mode, the energy and the reward kept from a battle, and only then
 * announces that the menu is loaded. OnStart brings the shop up to date before the tab's
 * notification follows its free items, and hands the start-up popups to the queue. Each way into
 * the shop activates the tab first and scrolls afterwards.
 */
#include "ui/screens/menu/MainSceneController.h"

#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/LevelCompleteData.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/flow/SkipFrames.h"
#include "meta/energy/EnergyRestore.h"
#include "meta/rewards/BattleReward.h"
#include "meta/shop/OpenShopOrigin.h"
#include "meta/shop/ShopModule.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "ui/screens/menu/PopupQueue.h"
#include "ui/screens/menu/StartUpPopups.h"
#include "ui/screens/shop/ShopTabController.h"
#include "ui/screens/worlds/WorldsChangeController.h"
#include "ui/widgets/tabs/ShopTabButtonNotificationController.h"

constexpr int shopTab = 0, framesForShopToStand = 5;

void MainSceneController::OnCreate() {
    auto& modes = Runtime::LevelSettingsProvider();
    // A testing mode stays as it is; any other mode is set anew whenever the menu is created.
    if (modes.CurrentGameMode() != GameMode::Testing) modes.SetDefaultOrHard();
    CheckEnergyRestore();
    // Without a kept reward there is no result, and the world map gets no completion data.
    if (auto result = BattleReward::GrantKept()) AfterLevelComplete(*result);
    Runtime::EventService().Meta.MainMenuLoaded.Publish();
}

void MainSceneController::OnStart() {
    Run(HidePlayWithoutLevel());
    auto& shopModule = GameServices::Shop();
    // A lost battle may have added an offer, and the shop's tab updates the shop only when the tab is first shown.
    shopModule.UpdateShop();
    Owner().FindInChildren<ShopTabButtonNotificationController>()->Follow(shopModule.FreeAvailableItemsCount);
    PopupQueue::Instance().OnMenuStart(QueueStartUpPopups);
}

Routine MainSceneController::HidePlayWithoutLevel() {
    co_await EndOfFrame();  // lets the world map choose another world first, if the player's world no longer exists
    auto& levels = Runtime::LevelSettingsProvider().Current();
    // The index counts from 0, so with 10 levels the button stays at index 9 and is hidden at 10,
    // when no level is left to play.
    if (playButton && levels.CurrentLevelIndex() >= std::ssize(levels.Levels())) playButton->SetActive(false);
}

void MainSceneController::AfterLevelComplete(const LevelCompleteData& data) {
    Owner().FindInChildren<WorldsChangeController>()->completeData = data;
}

// ---- energy

void MainSceneController::CheckEnergyRestore() {
    // The check runs before the countdown is read, so the text shows the time that is valid after
    // it.
    EnergyRestore::Check();
    timeToRestore->SetValue(EnergyRestore::Countdown());
}

Routine MainSceneController::RestoreEnergy() {
    // Never ends by itself: it repeats the check about once a second until the routine is stopped.
    while (true) {
        CheckEnergyRestore();
        co_await RealSeconds(1);
    }
}

// ---- opening the shop

void MainSceneController::EnergyCounterClicked() {
    CounterClicked(OpenShopOrigin::energy_counter, ShopCategory::Energy);
}

void MainSceneController::CoinsCounterClicked() {
    CounterClicked(OpenShopOrigin::coins_counter, ShopCategory::Coins);
}

void MainSceneController::GemsCounterClicked() {
    CounterClicked(OpenShopOrigin::gems_counter, ShopCategory::Gems);
}

void MainSceneController::CounterClicked(OpenShopOrigin origin, ShopCategory section) {
    auto& shopModule = GameServices::Shop();
    // While the shop isn't open to the player, a tap does nothing and leaves the stored origin
    // alone.
    if (!shopModule.m_shopOpened.Value()) return;
    // Stored before the tab is activated, so that code which runs on opening already finds the new
    // origin.
    shopModule.OpenShopOrigin = origin;
    OpenShopAtSection(section);
}

void MainSceneController::OpenShopAtSection(ShopCategory target) {
    tabs->SetActiveTab(shopTab);
    ScrollShopTo(target);
}

void MainSceneController::OpenShopAtSectionAfterFrame(ShopCategory target) {
    // Returns at once, so the shop isn't open yet when the caller goes on.
    Run(OpenShopSoon(target));
}

Routine MainSceneController::OpenShopSoon(ShopCategory target) {
    co_await NextFrame();
    tabs->SetActiveTab(shopTab);
    // The newly shown tab gets five frames to settle; scrolling sooner could aim at a section that
    // hasn't reached its place.
    co_await SkipFrames(framesForShopToStand);
    ScrollShopTo(target);
}

void MainSceneController::ScrollShopTo(ShopCategory target) {
    shop->AnimateToSection(int(target), 0);
}
