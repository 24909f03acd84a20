/*
 * Fills one row of the list with either gear or receipts and hides the tiles that are left over.
 * Clicks and long presses on the gear tiles are relayed through the row's own signals, to which
 * the first non-empty BuildGear() connects the list's callbacks.
 */
#include "ui/screens/gear/GearReceiptRow.h"

#include "core/Runtime.h"
#include "core/variables/FloatVariable.h"
#include "engine/base/Log.h"

void GearReceiptRow::OnCreate() {
    for (auto& view : gearViews) {
        view->OnClick.Subscribe([this](auto&&... told) { OnClick.Raise(told...); });
        view->OnLongPress.Subscribe([this](auto&&... told) { OnLongPress.Raise(told...); });
    }
}

void GearReceiptRow::BuildGear(const EquipData::Gears& items, const Click& onClick, const LongPress& onLongPress) {
    gearContainer->SetActive(true);
    receiptContainer->SetActive(false);
    if (items.empty()) return;
    // Surplus gear is only logged: of six pieces in a row of five tiles, the sixth isn't shown.
    if (items.size() > gearViews.size()) Log::Warning("Gear items mismatch");
    for (std::size_t i = 0; i < gearViews.size(); ++i) {
        auto& view = *gearViews[i];
        view.Owner().SetActive(i < items.size());
        if (i >= items.size()) continue;
        view.Build(items[i], GearItemSize::M, true, true, true);
        // The tile may still be hidden, because the gear that it showed before was dragged away.
        view.AnimateOpacity(1, 0);
        // Recorded after Build(), so the tile is built before the name counts as seen.
        if (items[i]->IsNew()) Runtime::EquipData().SeenGearNames().push_back(items[i]->gear->Name());
    }
    // Rows are built repeatedly. Subscribing each time would handle one tap several times, so
    // callbacks passed later are ignored.
    if (std::exchange(initialized, true)) return;
    OnClick.Subscribe(onClick);
    OnLongPress.Subscribe(onLongPress);
}

void GearReceiptRow::BuildReceipts() {
    gearContainer->SetActive(false);
    receiptContainer->SetActive(true);
    auto view = receiptViews.begin();
    // The tile advances only for a receipt that is shown: counts of 3, 0 and 2 fill the first two
    // tiles.
    for (auto& [type, count] : Runtime::EquipData().AllReceipts()) {
        if (count->Value() < 1 || view == receiptViews.end()) continue;
        (*view)->Owner().SetActive(true);
        (*view++)->Build(type, count->Value(), RectRadius::M);
    }
    for (; view != receiptViews.end(); ++view) (*view)->Owner().SetActive(false);
}
