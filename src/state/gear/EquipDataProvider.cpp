#include "state/gear/EquipDataProvider.h"

#include <algorithm>

#include "core/Runtime.h"

EquipDataProvider::EquipDataProvider(std::function<EquipData::Gears()> getCurrentSortedGear, bool includeReceipts)
    : getter(std::move(getCurrentSortedGear)), includeReceipts(includeReceipts) {
    disposables += Runtime::EquipData().OnEquipItemChange.Subscribe([this] { Reload(); });
    Reload();
}

void EquipDataProvider::Reload() {
    gear = getter();
    rowCount = (int(gear.size()) + perRow - 1) / perRow;
}

EquipData::Gears EquipDataProvider::GearOfRow(int index) const {
    auto from = gear.begin() + std::min<std::size_t>(gear.size(), index * perRow);
    return {from, from + std::min<std::ptrdiff_t>(perRow, gear.end() - from)};
}
