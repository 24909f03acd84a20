#pragma once

#include <memory>

#include "core/events/ReactiveProperty.h"
#include "ui/widgets/tabs/TabButton.h"

/// Shows the badge on the shop's tab while something in the shop is free.
class ShopTabButtonNotificationController : public Component {
public:
    /// `count`: the number of free items. It has to outlive the tab.
    void Follow(ReactiveProperty<int>& count) {
        freeItems = &count;
        if (IsWorking()) OnEnable();
    }

    void OnCreate() override { Show(0); }
    void OnEnable() override {
        unsubscriber.Dispose();
        if (freeItems) unsubscriber += freeItems->Subscribe([this](int count) { Show(count); }, true);
    }
    void OnDisable() override { unsubscriber.Dispose(); }

    FIELDS(ShopTabButtonNotificationController)

private:
    void Show(int count) { Owner().Find<TabButton>()->SetNotificationsCount(count); }

    ReactiveProperty<int>* freeItems = nullptr;
    Disposables unsubscriber;
};
