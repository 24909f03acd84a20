#include "ui/screens/menu/MainSceneController.h"

#include "battle/level/modes/BattleStateSaveModule.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/LevelCompleteData.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/EngineLocal.h"
#include "engine/flow/SkipFrames.h"
#include "engine/ui/controls/Button.h"
#include "meta/energy/EnergyRestore.h"
#include "meta/events/GameEventsModule.h"
#include "meta/rewards/BattleReward.h"
#include "meta/shop/OpenShopOrigin.h"
#include "meta/shop/ShopModule.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "state/records/PlayerState.h"
#include "tutorial/TutorialService.h"
#include "ui/screens/gear/EquipScreen.h"
#include "ui/screens/heroes/list/HeroTab.h"
#include "ui/screens/menu/PopupQueue.h"
#include "ui/screens/menu/StartUpPopups.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/shop/ShopTabController.h"
#include "ui/screens/worlds/HardModeButton.h"
#include "ui/screens/worlds/WorldsChangeController.h"
#include "ui/widgets/tabs/ShopTabButtonNotificationController.h"

constexpr int framesForShopToStand = 5;

namespace {
struct FirstPage {
    MenuTab tab = MenuTab::World;
    std::string hero;
    GearSlotName slot = GearSlotName::Default;
};
}  // namespace

void MainSceneController::OnCreate() {
    auto& modes = Runtime::LevelSettingsProvider();
    if (modes.CurrentGameMode() == GameMode::HeroRun) Run(ShowHeroRunPrizes());
    // The game was closed while the player took a stage reward of the other mode.
    if (auto& hard = Runtime::PlayerState().hardMode; std::exchange(hard.isVisit, false)) hard.active = !hard.active;
    const bool isTest = modes.CurrentGameMode() == GameMode::Testing;
    if (!isTest) modes.SetDefaultOrHard();
    CheckEnergyRestore();
    if (auto result = BattleReward::GrantKept()) AfterLevelComplete(*result);
    // An interrupted battle goes on in the selected world. The world map itself leads to the first hard world.
    if (!isTest && !GameServices::Instance().battleStateSaveModule->HasSave())
        modes.SelectUnfinishedWorld(HardModeButton::IsOpened() && !HardModeButton::AreHardWorldsNext());
    if (EngineLocal<FirstPage>().tab != MenuTab::World) Run(LetPlayerGrow());
    Runtime::EventService().Meta.MainMenuLoaded.Publish();
}

void MainSceneController::OnStart() {
    Run(HidePlayWithoutLevel());
    auto& shopModule = GameServices::Shop();
    // A lost battle may have added an offer, and the shop's tab updates the shop only when the tab is first shown.
    shopModule.UpdateShop();
    Owner().FindInChildren<ShopTabButtonNotificationController>()->Follow(shopModule.FreeAvailableItemsCount);
    PopupQueue::Instance().OnMenuStart(QueueStartUpPopups);
    auto [tab, hero, slot] = std::exchange(EngineLocal<FirstPage>(), {});
    tab == MenuTab::Heroes ? OpenHero(hero) : OpenTab(tab);
    if (slot != GearSlotName::Default) Run(OpenGear(slot));
}

void MainSceneController::OpenNextAt(MenuTab tab, const std::string& hero, GearSlotName slot) {
    EngineLocal<FirstPage>() = {tab, hero, slot};
}

void MainSceneController::OpenHero(const std::string& hero) {
    if (auto* page = Owner().Root().FindInChildren<HeroTab>(Object::Look::All)) page->OpenNextAt(hero);
    OpenTab(MenuTab::Heroes);
}

/// First lets the player see the gear tab, so that he knows later where he has been.
Routine MainSceneController::OpenGear(GearSlotName slot) {
    co_await RealSeconds(0.3);
    auto* page = Owner().Root().FindInChildren<EquipScreen>();
    if (!page || Popup::Top()) co_return;
    page->OpenWorn(slot);
    // The upgrade costs coins, and its button may have appeared where the player is about to tap something else.
    if (auto* details = Popup::Top()) details->Owner().FindDeep("Upgrade")->Find<Button>()->SleepFor(0.6f);
}

/// The result of a battle has sent the player to a page that makes his hero stronger. Until he comes back to the world
/// map, no tutorial may cover what he was sent to.
Routine MainSceneController::LetPlayerGrow() {
    whileGrowing->SetActive(true);
    co_await Until([this] { return !worldMap->IsActive(); });
    co_await Until([this] { return worldMap->IsActive(); });
    if (auto* tutorials = TutorialService::Find()) tutorials->DropPausedTutorials();
    whileGrowing->SetActive(false);
}

/// Opens the page of the hero run for a player who has just won prizes there, once the battle's loot has arrived.
Routine MainSceneController::ShowHeroRunPrizes() {
    co_await NextFrame();
    auto& map = *Owner().FindInChildren<WorldsChangeController>();
    co_await Until([&map] { return !map.completeData && !Popup::Top(); });
    bool isAtMap = worldMap->IsActive() && PopupQueue::Instance().IsOnMainScene();
    if (!isAtMap || !GameServices::HeroRun().HasUnclaimedReward()) co_return;
    GameSceneManager::OpenHeroRunEventPopup();
    auto* popup = Popup::Top();
    if (!popup) co_return;
    popup->GiveWayToTaps();
    // Its Run button, which uses up an attempt, lies where the player may be about to tap Play.
    constexpr float secondsToLook = 3;
    if (auto* run = popup->Owner().FindDeep("Run")) {
        run->Find<Button>()->sleep = secondsToLook;
        run->Find<Button>()->SleepFor(secondsToLook);
    }
}

Routine MainSceneController::HidePlayWithoutLevel() {
    co_await EndOfFrame();  // lets the world map choose another world first, if the player's world no longer exists
    auto& levels = Runtime::LevelSettingsProvider().Current();
    if (playButton && levels.CurrentLevelIndex() >= std::ssize(levels.Levels())) playButton->SetActive(false);
}

/// The loot flies across the world map. If another page opens first, its counters show at once what the player has.
void MainSceneController::AfterLevelComplete(const LevelCompleteData& data) {
    if (EngineLocal<FirstPage>().tab != MenuTab::World) return;
    Owner().FindInChildren<WorldsChangeController>()->completeData = data;
}

// ---- energy

void MainSceneController::CheckEnergyRestore() {
    EnergyRestore::Check();
    timeToRestore->SetValue(EnergyRestore::Countdown());
}

Routine MainSceneController::RestoreEnergy() {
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
    if (!shopModule.m_shopOpened.Value()) return OpenTab(MenuTab::Shop);  // the owl says there when it opens
    shopModule.OpenShopOrigin = origin;
    OpenShopAtSection(section);
}

void MainSceneController::OpenShopAtSection(ShopCategory target) {
    OpenTab(MenuTab::Shop);
    ScrollShopTo(target);
}

void MainSceneController::OpenShopAtSectionAfterFrame(ShopCategory target) {
    Run(OpenShopSoon(target));
}

Routine MainSceneController::OpenShopSoon(ShopCategory target) {
    co_await NextFrame();
    OpenTab(MenuTab::Shop);
    co_await SkipFrames(framesForShopToStand);
    ScrollShopTo(target);
}

void MainSceneController::ScrollShopTo(ShopCategory target) {
    shop->AnimateToSection(int(target), 0);
}
