/*
 * Cuts a list of gear into rows for a grid and fills the grid's cells on request. The list is
 * fetched anew when the equipment changes, so a row may hold other pieces afterwards.
 */
#include "state/gear/EquipDataProvider.h"

#include <algorithm>

#include "core/Runtime.h"
#include "engine/world/Object.h"

EquipDataProvider::EquipDataProvider(std::function<EquipData::Gears()> getCurrentSortedGear,
                                     IGearReceiptRow::Click onClick, IGearReceiptRow::LongPress onLongPress,
                                     bool includeReceipts)
    : getter(std::move(getCurrentSortedGear)),
      onClick(std::move(onClick)),
      onLongPress(std::move(onLongPress)),
      includeReceipts(includeReceipts) {
    // The callback keeps `this`, so the provider must not be moved or copied.
    disposables += Runtime::EquipData().OnEquipItemChange.Subscribe([this] { Reload(); });
    Reload();
}

void EquipDataProvider::Reload() {
    gear = getter();
    // Rounds up: 11 pieces give (11 + 4) / 5 = 3 rows, and no pieces give 0.
    rowCount = (int(gear.size()) + perRow - 1) / perRow;
}

EquipData::Gears EquipDataProvider::GearOfRow(int index) const {
    // With 11 pieces, row 2 starts at 10 and holds one piece. A row past the end is empty.
    auto from = gear.begin() + std::min<std::size_t>(gear.size(), index * perRow);
    return {from, from + std::min<std::ptrdiff_t>(perRow, gear.end() - from)};
}

void EquipDataProvider::SetCell(Object& cell, int index) const {
    auto* row = cell.Find<IGearReceiptRow>();
    if (!row) return;
    if (IsReceiptsRow(index)) return row->BuildReceipts();
    row->BuildGear(GearOfRow(index), onClick, onLongPress);
}
