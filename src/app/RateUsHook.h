#pragma once

#include <memory>
#include <optional>

#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/time/Scheduler.h"
#include "state/records/PlayerState.h"
#include "ui/screens/settings/RateUsPopup.h"

/// Each menu after a battle may ask for a rating, by how the last battle ended.
inline void SubscribeRateUsHook(Disposables& subscriptions, const EconomyBalanceData& economy) {
    auto& events = Runtime::EventService();
    auto lastWin = std::make_shared<std::optional<bool>>();
    subscriptions += events.Battle.LevelSuccess.Subscribe([lastWin](auto&) { *lastWin = true; });
    subscriptions += events.Battle.LevelFailed.Subscribe([lastWin](auto&) { *lastWin = false; });
    subscriptions += events.Meta.MainMenuLoaded.Subscribe([lastWin, &economy] {
        auto& state = Runtime::PlayerState();
        if (!*lastWin || !RateUsPopup::CanShow(state, economy, state.miscData.maxSection, **lastWin)) return;
        Scheduler::AfterFrame([&] { GameSceneManager::OpenRateUSPopup(state, economy); }, 1);  // the menu stands then
    });
}
