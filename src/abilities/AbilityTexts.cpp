#include "abilities/AbilityTexts.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "settings/catalogue/Ability.h"

std::string GetAbilityTitle(const std::string& id) {
    return Engine::Terms().FindOrSame("ability." + id + ".title");
}
std::string GetAbilityDescription(const std::string& id) {
    return Engine::Terms().FindOrSame("ability." + id + ".description");
}

std::string DescribeTogether(const Ability& ability, const std::vector<std::shared_ptr<const Ability>>& held) {
    std::vector<std::string> partners;
    for (auto& other : held)
        if (auto title = GetAbilityTitle(other->id);
            ability.DoesMoreTogetherWith(*other) && !std::ranges::count(partners, title))
            partners.push_back(title);
    std::string description = GetAbilityDescription(ability.id);
    if (partners.empty()) return description;
    std::string names = partners[0];
    for (std::size_t i = 1; i < partners.size(); ++i)
        names = i + 1 < partners.size() ? names + ", " + partners[i]
                                        : FillIn(Engine::Terms().Find("ability.partners"), {names, partners[i]});
    return FillIn(Engine::Terms().Find("ability.together"), {description, names});
}
