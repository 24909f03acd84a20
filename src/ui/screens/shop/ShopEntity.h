#pragma once

#include "engine/world/Object.h"
#include "meta/shop/items/ShopItemModelBase.h"
#include "ui/screens/shop/cards/ShopItemView.h"

/// An item on the shop's tab, and its card while it has one. Its subscriptions end with it.
struct ShopEntity {
    explicit ShopEntity(ShopItem item) : model(std::move(item)) {}

    const ShopItem model;
    Ref<ShopItemView> controller;
    Disposables subscriptions;

    void SubscribeToModel() {
        subscriptions += model->AvailableModel.purchased.Subscribe([this](bool is) { SetPurchasedProxy(is); }, true);
        subscriptions += model->PriceModel.price.Subscribe([this](auto& price) { SetPriceProxy(price); }, true);
    }
    void UnsubscribeFromModel() { subscriptions.Dispose(); }

    void SetPurchasedProxy(bool purchased) {
        if (controller) controller->SetPurchased(purchased);
    }
    void SetPriceProxy(const std::string& price) {
        if (controller) controller->SetPrice(price);
    }
    void RemoveView() {
        if (controller && controller->Owner().IsActiveSelf()) controller->Owner().Destroy();
    }
};

/// A section of the shop's tab. It may have no header.
struct ShopCategoryEntity {
    Ref<Object> header, grid;

    void Show() const { SetActive(true); }
    void Hide() const { SetActive(false); }

private:
    void SetActive(bool is) const {
        if (header) header->SetActive(is);
        if (grid) grid->SetActive(is);
    }
};
