/*
 * Merges the listed abilities and the comma-separated `rawBlackList` into one set of ids in
 * OnCreate(), which IsAllow() then asks for the current battle.
 */
#include "battle/actors/drops/AbilityDropBlackList.h"

#include <sstream>

#include "core/Runtime.h"
#include "engine/base/Letters.h"

void AbilityDropBlackList::OnCreate() {
    for (auto& ability : blackList)
        if (ability) completedList.insert(ability->id);
    std::istringstream raw(rawBlackList);
    // Blank entries and spaces around ids are dropped: "Charm, ,Berserk" gives two ids.
    for (std::string id; std::getline(raw, id, ',');)
        if (!Trimmed(id).empty()) completedList.emplace(Trimmed(id));
}

bool AbilityDropBlackList::IsAllow(const std::string& id) {
    auto& list = Runtime::OnBattle().AbilityDropBlackList;
    return !list || list->IsAllowDropAbility(id);
}
