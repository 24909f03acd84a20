/*
 * Decides whether a hero deserves a badge, and sums this up for the tab button. Events about
 * heroes, coins, magic parts and equipment all lead to the same full recount, so no running total
 * has to be kept right.
 */
#include "ui/screens/heroes/cards/HeroTabButtonNotificationController.h"

#include <algorithm>

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "settings/schema/GameSettings.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/heroes/PlayerSettings.h"
#include "ui/widgets/tabs/TabButton.h"

bool HeroTabButtonNotificationController::ShouldDrawBadgeForHero(const std::string& hero) {
    // Both conditions are needed: a hero that could be upgraded gets no badge unless it is among
    // the allowed characters.
    return Runtime::PlayerSettings().CanUpgrade(hero) &&
           std::ranges::count(Runtime::GameSettings().allowedCharacters(), hero) > 0;
}

void HeroTabButtonNotificationController::UpdateHeroNotificationsCount() {
    bool any = std::ranges::any_of(Runtime::GameSettings().data.characters, ShouldDrawBadgeForHero, &Character::name);
    // The number is a flag, not a sum: three heroes with a badge still give 1.
    tab->SetNotificationsCount(any ? 1 : 0);
}

void HeroTabButtonNotificationController::OnCreate() {
    tab = Owner().Find<TabButton>();
    tab->SetNotificationsCount(0);
    auto update = [this](auto&&...) { UpdateHeroNotificationsCount(); };
    auto& meta = Runtime::EventService().Meta;
    // These are not ended by OnDisable(), unlike the ones in `whileEnabled`, so the tab is also
    // updated by them while this component is disabled.
    disposables += meta.HeroRankedUp.Subscribe(update);
    disposables += meta.HeroLeveledUp.Subscribe(update);
    disposables += meta.SetHeroPreview.Subscribe(update);
}

void HeroTabButtonNotificationController::OnEnable() {
    auto update = [this] { UpdateHeroNotificationsCount(); };
    whileEnabled += Runtime::ResourceSettings().coins->OnUpdate.Subscribe(update);
    whileEnabled += Runtime::ResourceSettings().OnMagicPartsUpdate.Subscribe(update);
    whileEnabled += Runtime::EquipData().OnEquipItemChange.Subscribe(update);
}
