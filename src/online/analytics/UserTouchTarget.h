#pragma once

#include "core/GameServices.h"
#include "engine/world/Component.h"
#include "online/analytics/StatModule.h"

enum class UserTouchMenu { navigation_top, navigation_button, home };
NAMES(UserTouchMenu, navigation_top, navigation_button, home)
enum class UserTouchAction { energy, coins, gems, shop, world, heroes, settings, event_icon, chest, events };
NAMES(UserTouchAction, energy, coins, gems, shop, world, heroes, settings, event_icon, chest, events)

/// Reports to analytics when the player taps a button of the menu. The button must call `OnClick`.
class UserTouchTarget : public Component {
public:
    UserTouchMenu menu = UserTouchMenu::navigation_top;
    UserTouchAction action = UserTouchAction::energy;

    void OnClick() { GameServices::Instance().statModule->ReportUserTouch(NameOf(menu), NameOf(action)); }

    FIELDS(UserTouchTarget, menu, action)
    CALLS(OnClick)
};
