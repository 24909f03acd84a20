#include "abilities/AbilityTexts.h"

#include "engine/Engine.h"
#include "engine/text/Terms.h"

std::string GetAbilityTitle(const std::string& id) {
    return Engine::Terms().Find("ability." + id + ".title");
}
std::string GetAbilityDescription(const std::string& id) {
    return Engine::Terms().Find("ability." + id + ".description");
}

std::string DescribeWithPartners(const std::string& id, const std::vector<std::string>& partners) {
    if (partners.empty()) return GetAbilityDescription(id);
    std::string names = GetAbilityTitle(partners[0]);
    for (std::size_t i = 1; i < partners.size(); ++i) {
        const auto next = GetAbilityTitle(partners[i]);
        const bool isLast = i + 1 == partners.size();
        names = isLast ? FillIn(Engine::Terms().Find("ability.partners"), {names, next}) : names + ", " + next;
    }
    return FillIn(Engine::Terms().Find("ability.together"), {GetAbilityDescription(id), names});
}
