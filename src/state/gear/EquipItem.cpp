#include "state/gear/EquipItem.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>
#include <utility>

#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipAbility.h"
#include "state/gear/EquipGear.h"
#include "state/records/EquipmentData.h"

namespace {
/// An item that this version of the game doesn't know. It can't be seen or used, and is saved again unchanged.
class UnknownItem : public EquipItem {
public:
    explicit UnknownItem(const EquipItemData& data) : data(data) {}
    std::string Id() const override { return data.id; }
    EquipItemData Export() const override { return data; }

private:
    const EquipItemData data;
};
}  // namespace

static std::shared_ptr<EquipItem> ParseOne(const EquipItemData& data) {
    if (data.kind == EquipGear::kind) return std::make_shared<EquipGear>(data);
    if (data.kind == EquipAbility::kind) return std::make_shared<EquipAbility>(data);
    throw Error(fmt::format("an item of the unknown kind \"{}\"", data.kind));
}

static std::shared_ptr<EquipItem> ParseOrKeep(const EquipItemData& data) try {
    auto item = ParseOne(data);
    if (std::ranges::count(Runtime::GameSettings().data.characters, data.owner, &Character::name) > 0)
        item->owner = data.owner;
    return item;
} catch (const Error& error) {
    Log::Warning(fmt::format("PlayerState: equipmentData.list: {}", error.what()));
    return std::make_shared<UnknownItem>(data);
}

/// Takes off gear whose hero has left the game, since it would block its slot for all heroes. If two pieces of gear are
/// in the same slot, takes off the second: an older version that didn't know the first piece may have saved them so.
static void UnequipMisplaced(const std::vector<std::shared_ptr<EquipItem>>& items) {
    std::set<std::pair<std::string, GearSlotName>> taken;
    for (auto& item : items) {
        auto* gear = dynamic_cast<EquipGear*>(item.get());
        if (!gear || gear->properties.gearSlotName == GearSlotName::Default) continue;
        if (!gear->owner.empty() && taken.emplace(gear->owner, gear->properties.gearSlotName).second) continue;
        gear->owner.clear();
        gear->properties.gearSlotName = GearSlotName::Default;
    }
}

std::vector<std::shared_ptr<EquipItem>> EquipItem::Parse(const std::vector<EquipItemData>& saved) {
    std::vector<std::shared_ptr<EquipItem>> items;
    for (auto& data : saved) items.emplace_back(ParseOrKeep(data))->foreignFields = data.foreignFields;
    UnequipMisplaced(items);
    return items;
}

std::shared_ptr<EquipItem> EquipItem::Merge(const EquipItem&) const {
    throw Error("merging is not implemented for " + Id());
}

std::vector<std::shared_ptr<EquipItem>> EquipItem::MergeAll(std::vector<std::shared_ptr<EquipItem>> items) {
    std::vector<std::shared_ptr<EquipItem>> single, merged;
    for (auto first = items.begin(); first != items.end(); ++first) {
        if (!*first) continue;
        auto item = *first;
        for (auto other = first + 1; other != items.end(); ++other)
            if (*other && item->CanMerge(**other)) item = item->Merge(*std::exchange(*other, nullptr));
        (item == *first ? single : merged).push_back(item);
    }
    single.insert(single.end(), merged.begin(), merged.end());
    return single;
}
