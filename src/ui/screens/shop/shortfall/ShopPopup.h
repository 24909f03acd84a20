#pragma once

#include "ui/screens/shop/ShopTabController.h"

/// The whole shop over another screen, for a player who lacks more than any single item contains.
class ShopPopup : public Component {
public:
    std::function<void()> onCloseCallback;

    void OpenShopAtCategory(ShopCategory);
    void HandleClose();

private:
    Routine ShowMissingResource(ShopCategory);

    Ref<ShopTabController> shop;

public:
    FIELDS(ShopPopup, shop)
    CALLS(HandleClose)
};
