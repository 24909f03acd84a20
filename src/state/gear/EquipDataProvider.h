#pragma once

#include <functional>

#include "state/gear/EquipData.h"

/// The player's gear in rows of five, for the grid of the equipment screen. The receipts can have a row below.
class EquipDataProvider {
public:
    EquipDataProvider(std::function<EquipData::Gears()> getCurrentSortedGear, bool includeReceipts);

    int GetItemCount() const { return rowCount + (includeReceipts ? 1 : 0); }
    bool IsReceiptsRow(int index) const { return index >= rowCount; }
    EquipData::Gears GearOfRow(int index) const;
    void Reload();

private:
    static constexpr int perRow = 5;

    std::function<EquipData::Gears()> getter;
    bool includeReceipts;
    EquipData::Gears gear;
    int rowCount = 0;
    Disposables disposables;
};
