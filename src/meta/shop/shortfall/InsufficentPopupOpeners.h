#pragma once

#include "meta/shop/InsufficentFlow.h"

/// Offers the player a way to get what he lacks. `onClose` is called when its popup closes,
/// even if he has bought nothing.
class IInsufficentPopupOpener {
public:
    explicit IInsufficentPopupOpener(ShopItemType type) : type(type) {}
    virtual ~IInsufficentPopupOpener() = default;
    virtual void Open(std::function<void()> onClose) = 0;

    const ShopItemType type;
};

/// Opens the shop at the category for this type of item. Does nothing if there is none.
class ShopPopupOpener : public IInsufficentPopupOpener {
public:
    using IInsufficentPopupOpener::IInsufficentPopupOpener;
    void Open(std::function<void()> onClose) override;
};

class BuyOneItemPopupOpener : public IInsufficentPopupOpener {
public:
    BuyOneItemPopupOpener(ShopItemType type, ShopItem item) : IInsufficentPopupOpener(type), item(std::move(item)) {}
    void Open(std::function<void()> onClose) override;

    const ShopItem item;
};

class BuyCoupleItemsPopupOpener : public IInsufficentPopupOpener {
public:
    using Items = std::function<std::vector<ShopItem>()>;
    BuyCoupleItemsPopupOpener(ShopItemType type, Items items)
        : IInsufficentPopupOpener(type), items(std::move(items)) {}
    void Open(std::function<void()> onClose) override;

    const Items items;  ///< returns the offered items; called each time the popup opens
};
