#pragma once

#include <memory>
#include <optional>

#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/world/Scenes.h"
#include "state/records/PlayerState.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/settings/AddressOf.h"
#include "ui/screens/settings/RateUsPopup.h"
#include "ui/screens/worlds/WorldsChangeController.h"

/// Waits until the player has seen all rewards of the battle before asking for a rating.
inline Routine AskForRatingAfterWelcome(const WorldsChangeController& map, const EconomyBalanceData& economy) {
    do co_await NextFrame();
    while (map.completeData || Popup::Top());
    GameSceneManager::OpenRateUSPopup(Runtime::PlayerState(), economy);
}

/// Asks for a rating in the menu after a battle, depending on how the last battle ended. Without a store page nobody is
/// asked.
inline void SubscribeRateUsHook(Disposables& subscriptions, const EconomyBalanceData& economy) {
    auto& events = Runtime::EventService();
    auto lastWin = std::make_shared<std::optional<bool>>();
    subscriptions += events.Battle.LevelSuccess.Subscribe([lastWin](auto&) { *lastWin = true; });
    subscriptions += events.Battle.LevelFailed.Subscribe([lastWin](auto&) { *lastWin = false; });
    subscriptions += events.Meta.MainMenuLoaded.Subscribe([lastWin, &economy] {
        auto& state = Runtime::PlayerState();
        if (AddressOf(&ExternalServices::storePage).empty()) return;
        if (!*lastWin || !RateUsPopup::CanShow(state, economy, state.miscData.maxSection, **lastWin)) return;
        if (auto* map = Engine::Scenes().FindFirst<WorldsChangeController>(true))
            map->Run(AskForRatingAfterWelcome(*map, economy));
    });
}
