#pragma once

#include "meta/shop/InsufficentFlow.h"

/// A way to offer the player what is lacking. `onClose` is called when its popup closes, whether something was bought
/// or not.
class IInsufficentPopupOpener {
public:
    explicit IInsufficentPopupOpener(ShopItemType type) : type(type) {}
    virtual ~IInsufficentPopupOpener() = default;
    virtual void Open(std::function<void()> onClose) = 0;

    const ShopItemType type;
};

/// Opens the shop at the section for the type. Does nothing without such a section.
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

    const Items items;  ///< a function, called when the popup opens
};
