#pragma once

#include "engine/world/Component.h"
#include "meta/shop/OpenShopOrigin.h"

/// Tells analytics from where the player opens the shop. Belongs to the object of the button,
/// with `onClick: Set(hero_upgrade)`.
class SetShopOrigin : public Component {
public:
    void Set(OpenShopOrigin);
    void SetMainMenu() { Set(OpenShopOrigin::main_menu); }

    FIELDS(SetShopOrigin)
    CALLS(Set, SetMainMenu)
};
