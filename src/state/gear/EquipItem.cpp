#include "state/gear/EquipItem.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "engine/base/Number.h"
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

std::vector<std::shared_ptr<EquipItem>> EquipItem::Merge(const std::vector<std::shared_ptr<EquipItem>>& items) {
    std::map<std::string, int> itemsOf;
    for (auto& item : items)
        if (auto* ability = dynamic_cast<EquipAbility*>(item.get())) ++itemsOf[ability->id];

    std::vector<std::shared_ptr<EquipItem>> result;
    OrderedMap<std::string, std::shared_ptr<EquipAbility>> merged;
    for (auto& item : items) {
        auto* ability = dynamic_cast<EquipAbility*>(item.get());
        if (!ability || itemsOf[ability->id] == 1) {
            result.push_back(item);
            continue;
        }
        auto& stack = merged[ability->id];
        if (!stack) stack = std::make_shared<EquipAbility>(ability->id, 0);
        stack->count = WrappingSum(stack->count, ability->count);
    }
    for (auto& [id, stack] : merged) result.push_back(stack);
    return result;
}
