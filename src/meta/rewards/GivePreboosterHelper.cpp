/*
 * Turns a list of ability ids into counted EquipAbility items and appends them to the same
 * equipment list that holds the gear. Give relies on GetModelForBoost for the checks and doesn't
 * touch the equipment if that returns nothing.
 */
#include "meta/rewards/GivePreboosterHelper.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "settings/catalogue/GameObjects.h"
#include "state/gear/EquipAbility.h"
#include "state/gear/EquipData.h"

std::optional<std::vector<std::shared_ptr<EquipAbility>>> GivePreboosterHelper::GetModelForBoost(
    const std::vector<std::string>& ids) {
    if (ids.empty()) return std::nullopt;
    if (std::ranges::count(ids, "") > 0) throw Error("an argument is missing: _ids");
    if (!std::ranges::all_of(ids, [](auto& id) { return PreboostersTypeParser::Convert(id) != nullptr; })) {
        Log::Error(fmt::format("!!! NOT VALID PREBOOSTER ID !!! {}", fmt::join(ids, ",")));
        return std::nullopt;
    }
    // Repeated ids are counted instead of making an item each: from a, b, a come two items, a with
    // 2 and b with 1.
    OrderedMap<std::string, int> counts;
    for (auto& id : ids) ++counts[id];
    std::vector<std::shared_ptr<EquipAbility>> items;
    for (auto& [id, count] : counts) items.push_back(std::make_shared<EquipAbility>(id, count));
    return items;
}

void GivePreboosterHelper::Give(const std::vector<std::string>& ids) {
    auto items = GetModelForBoost(ids);
    if (!items) return;
    auto all = Runtime::EquipData().Equipment();
    all.insert(all.end(), items->begin(), items->end());
    Runtime::EquipData().SetEquipment(all);
}
