#pragma once

#include "core/Runtime.h"
#include "state/gear/EquipData.h"
#include "ui/widgets/tabs/TabButton.h"

/// Shows the badge on the gear tab while there is new gear, worn gear that can be upgraded, or gear that can be fused.
class GearTabButtonNotificationController : public Component {
public:
    void OnCreate() override {
        tab = Owner().Find<TabButton>();
        tab->SetNotificationsCount(0);
    }
    void OnStart() override { Count(); }
    void OnEnable() override {
        changes += Runtime::EquipData().OnEquipItemChange.Subscribe([this] { Count(); });
    }
    void OnDisable() override { changes.Dispose(); }

    FIELDS(GearTabButtonNotificationController)

private:
    void Count() { tab->SetNotificationsCount(Runtime::EquipData().ActionsExist() ? 1 : 0); }

    Ref<TabButton> tab;
    Disposables changes;
};
