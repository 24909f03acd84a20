#pragma once

#include "meta/shop/InsufficentFlow.h"

/// One way to offer what the player lacks. `onClose` comes when its popup closes, whether he bought or not.
class IInsufficentPopupOpener {
public:
    explicit IInsufficentPopupOpener(ShopItemType type) : type(type) {}
    virtual ~IInsufficentPopupOpener() = default;
    virtual void Open(std::function<void()> onClose) = 0;

    const ShopItemType type;
};

/// The whole shop, at the section for it. Without such a section nothing happens.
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

    const Items items;  ///< asked when it opens
};
