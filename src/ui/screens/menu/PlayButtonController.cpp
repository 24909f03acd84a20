/*
 * Takes the energy for a level and starts its battle. A tap leads to StartGame if the energy is
 * enough, and otherwise to a popup whose callback checks again and may start the game itself.
 * StartGame pays first and locks the menu, then waits for the battle's world to load; only a
 * failed load brings it back to return the energy and unlock the menu.
 */
#include "ui/screens/menu/PlayButtonController.h"

#include "battle/level/modes/EntryFee.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/base/Number.h"
#include "engine/flow/Moves.h"
#include "engine/ui/Ui.h"
#include "meta/shop/ShopModule.h"
#include "online/analytics/StatModule.h"
#include "settings/balance/ShopItemBalanceData.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/records/PlayerState.h"
#include "ui/screens/menu/PopupQueue.h"

constexpr float startDelay = 0.4f;

static int Price() {
    return Runtime::GameSettings().data.energyCampaignPlayPrice;
}

void PlayButtonController::OnStart() {
    price->SetValue(std::to_string(Price()));
}

int PlayButtonController::GetEnergyDelta() {
    // With 3 energy and a price of 5 this is -2, so the popup below is asked for the missing 2.
    return ToInt(Runtime::ResourceSettings().energy->Value() - float(Price()));
}

void PlayButtonController::HandlePlayBtnClick() {
    if (!canNotTakeCoins) PlayBtnClickAnimated();
}

void PlayButtonController::PlayBtnClickAnimated() {
    if (GetEnergyDelta() >= 0) {
        Run(StartGame());
        return;
    }
    PunchScale(price->Owner(), glm::vec3(0.4f), 0.4f);
    GameServices::Shop().OpenShopOrigin = OpenShopOrigin::not_enough_energy;
    GameSceneManager::OpenInsufficentPopup(ShopItemType::Energy, -GetEnergyDelta(),
                                           [self = Ref<PlayButtonController>(this)] {
                                               // By the time the popup calls back, the button may
                                               // be gone, another start may have paid, or the
                                               // energy may still be too low, so all three are
                                               // checked.
                                               if (self && !self->canNotTakeCoins && GetEnergyDelta() >= 0)
                                                   self->Run(self->StartGame());
                                           });
}

/// While the menu is being left, it takes no touches and opens no popups: a shop or an ad would cover the battle, which
/// doesn't wait for the player.
static void SetLeavingMenu(Object& part, bool is) {
    // Climbs to the topmost object first: a FadeGroup there covers the whole menu, not just the
    // button.
    if (part.Parent()) return SetLeavingMenu(*part.Parent(), is);
    auto* all = part.Find<FadeGroup>();
    (all ? *all : part.Add<FadeGroup>()).hits = !is;
    PopupQueue::Instance().SetLeaving(is);
}

/// When the battle opens, the menu ends, and this routine with it. If the battle can't be loaded, the energy is
/// returned.
Routine PlayButtonController::StartGame() {
    // Set before the price is taken and before the first wait, so that taps during the delay or
    // the loading find it true.
    canNotTakeCoins = true;
    SetLeavingMenu(Owner(), true);
    Runtime::ResourceSettings().AddEnergy(-Price());
    GameServices::Instance().statModule->ReportCurrencySpent(NameOf(CurrencySpentTargets::level_start), 0, 0, 0,
                                                             Price());
    co_await RealSeconds(startDelay);
    auto& levels = Runtime::LevelSettingsProvider();
    levels.SetDefaultOrHard();
    CountUp(Runtime::PlayerState().statisticData->startCompanyCount);
    InsureEntryFee(Price());
    auto battle = levels.Current().PlayWorld();
    // The lambda may refer to the local `battle`, since the routine keeps its locals while it
    // waits.
    co_await Until([&battle] { return battle.IsOver(); });
    if (!battle.HasFailed()) co_return;
    Runtime::ResourceSettings().AddEnergy(Price());
    canNotTakeCoins = false;
    SetLeavingMenu(Owner(), false);
}
