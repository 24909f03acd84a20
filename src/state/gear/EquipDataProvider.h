#pragma once

#include <functional>

#include <glm/vec2.hpp>

#include "state/gear/EquipData.h"

class GearItem;
class Object;
struct PointerEvent;

/// A row of the equipment screen's grid, as EquipDataProvider fills it.
class IGearReceiptRow {
public:
    using Click = std::function<void(std::shared_ptr<EquipGear>, GearItem&)>;
    using LongPress = std::function<void(std::shared_ptr<EquipGear>, GearItem&, glm::vec2, PointerEvent&)>;

    virtual ~IGearReceiptRow() = default;
    virtual void BuildGear(const EquipData::Gears& items, const Click&, const LongPress&) = 0;
    virtual void BuildReceipts() = 0;
};

/// The player's gear in rows of five, for the grid of the equipment screen. A row of receipts can follow.
class EquipDataProvider {
public:
    EquipDataProvider(std::function<EquipData::Gears()> getCurrentSortedGear, IGearReceiptRow::Click onClick,
                      IGearReceiptRow::LongPress onLongPress, bool includeReceipts);

    int GetItemCount() const { return rowCount + (includeReceipts ? 1 : 0); }
    bool IsReceiptsRow(int index) const { return index >= rowCount; }
    EquipData::Gears GearOfRow(int index) const;
    /// Fills a cell of the grid. Does nothing when the object has no IGearReceiptRow.
    void SetCell(Object& cell, int index) const;
    void Reload();

private:
    static constexpr int perRow = 5;

    std::function<EquipData::Gears()> getter;
    IGearReceiptRow::Click onClick;
    IGearReceiptRow::LongPress onLongPress;
    bool includeReceipts;
    EquipData::Gears gear;
    int rowCount = 0;
    Disposables disposables;
};
