#include "state/gear/EquipItem.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipAbility.h"
#include "state/gear/EquipGear.h"
#include "state/records/EquipmentData.h"

static std::shared_ptr<EquipItem> ParseOne(const EquipItemData& data) {
    if (data.kind == EquipGear::kind) return std::make_shared<EquipGear>(data);
    if (data.kind == EquipAbility::kind) return std::make_shared<EquipAbility>(data);
    throw Error(fmt::format("an item of the unknown kind \"{}\"", data.kind));
}

std::vector<std::shared_ptr<EquipItem>> EquipItem::Parse(const std::vector<EquipItemData>& saved) {
    auto& heroes = Runtime::GameSettings().data.characters;
    std::vector<std::shared_ptr<EquipItem>> items;
    for (auto& data : saved) {
        items.push_back(ParseOne(data));
        if (std::ranges::find(heroes, data.owner, &Character::name) != heroes.end()) items.back()->owner = data.owner;
    }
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
