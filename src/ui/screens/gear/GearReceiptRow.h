/*
 * Lets a single row type serve the gear list in two forms, switching between two containers and
 * offering the taps on its gear tiles as signals of its own.
 */
#pragma once

#include "state/gear/EquipDataProvider.h"
#include "ui/screens/gear/tiles/GearItem.h"
#include "ui/widgets/shapes/ReceiptIcon.h"

/// A row of the gear list: five pieces of gear, or the player's receipts.
class GearReceiptRow : public Component, public IGearReceiptRow {
public:
    decltype(GearItem::OnClick) OnClick;
    decltype(GearItem::OnLongPress) OnLongPress;

    void BuildGear(const EquipData::Gears& items, const Click& onClick, const LongPress& onLongPress) override;
    void BuildReceipts() override;

    void OnCreate() override;

private:
    std::vector<Ref<GearItem>> gearViews;
    std::vector<Ref<ReceiptIcon>> receiptViews;
    Ref<Object> gearContainer, receiptContainer;
    // Set by the first non-empty BuildGear(), after which no callbacks are subscribed.
    bool initialized = false;

public:
    FIELDS(GearReceiptRow, gearViews, gearContainer, receiptViews, receiptContainer)
};
