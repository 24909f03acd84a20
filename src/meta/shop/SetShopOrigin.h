#pragma once

#include "engine/world/Component.h"
#include "meta/shop/OpenShopOrigin.h"

/// Beside a button that leads into the shop, so that the statistics know the way: `onClick: Set(hero_upgrade)`.
class SetShopOrigin : public Component {
public:
    void Set(OpenShopOrigin);
    void SetMainMenu() { Set(OpenShopOrigin::main_menu); }

    FIELDS(SetShopOrigin)
    CALLS(Set, SetMainMenu)
};
