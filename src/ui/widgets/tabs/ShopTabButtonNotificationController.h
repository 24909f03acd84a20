#pragma once

#include <memory>

#include "core/events/ReactiveProperty.h"
#include "ui/widgets/tabs/TabButton.h"

/// The shop's tab wears its badge while something is free there.
class ShopTabButtonNotificationController : public Component {
public:
    /// The count of free things, which has to outlive the tab.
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
