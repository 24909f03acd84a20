#pragma once

#include "engine/world/Component.h"
#include "meta/shop/OpenShopOrigin.h"

/// Placed beside a button that opens the shop, to report where the player came from: `onClick: Set(hero_upgrade)`.
class SetShopOrigin : public Component {
public:
    void Set(OpenShopOrigin);
    void SetMainMenu() { Set(OpenShopOrigin::main_menu); }

    FIELDS(SetShopOrigin)
    CALLS(Set, SetMainMenu)
};
