#pragma once

#include <set>

#include "engine/world/Component.h"
#include "settings/catalogue/Ability.h"

/// The abilities that the ability wheel doesn't offer on this map.
class AbilityDropBlackList : public Component {
public:
    std::vector<std::shared_ptr<Ability>> blackList;
    std::string rawBlackList;  ///< more abilities, by their ids: "Charm, Berserk"

    bool IsAllowDropAbility(const std::string& id) const { return !completedList.contains(id); }
    bool IsAllowDropAbility(const Ability& ability) const { return IsAllowDropAbility(ability.id); }
    /// Whether the list of the current battle allows the ability. A battle without a list allows everything.
    static bool IsAllow(const std::string& id);
    static bool IsAllow(const Ability& ability) { return IsAllow(ability.id); }

    void OnCreate() override;

    FIELDS(AbilityDropBlackList, blackList, rawBlackList)

private:
    std::set<std::string> completedList;
};
