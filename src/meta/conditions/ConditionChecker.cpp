#include "meta/conditions/ConditionChecker.h"

using Condition = ConditionBalanceData;

ConditionResult operator+(ConditionResult first, const ConditionResult& second) {
    first.IsSatisfied = first.IsSatisfied && second.IsSatisfied;
    if (!first.LaggingHeroData) first.LaggingHeroData = second.LaggingHeroData;
    if (first.TargetGearId.empty()) first.TargetGearId = second.TargetGearId;
    if (first.TargetGearIds.empty()) first.TargetGearIds = second.TargetGearIds;
    if (!first.achievementCurrentValue) first.achievementCurrentValue = second.achievementCurrentValue;
    if (!first.achievementTargetValue) first.achievementTargetValue = second.achievementTargetValue;
    return first;
}

ConditionResult ConditionChecker::CheckCommon(const Condition& asked, bool withoutOverride) const {
    if (!withoutOverride)
        if (auto decided = OverrideOf(asked)) return {.IsSatisfied = *decided};
    return CheckAll(asked) + CheckGiftExist(asked);
}

ConditionResult ConditionChecker::CheckCommon(const std::string& id, bool withoutOverride) const {
    auto* condition = economy.conditions.Find(id);
    return condition ? CheckCommon(*condition, withoutOverride) : ConditionResult();
}

ConditionResult ConditionChecker::CheckCommon(const std::vector<std::string>& ids, bool withoutOverride) const {
    ConditionResult result{.IsSatisfied = true};
    for (auto& id : ids)
        if (auto* condition = economy.conditions.Find(id)) result = result + CheckCommon(*condition, withoutOverride);
    return result;
}

ConditionResult ConditionChecker::CheckCommon(const std::vector<const Condition*>& conditions) const {
    ConditionResult result{.IsSatisfied = true};
    for (auto* condition : conditions) result = result + CheckCommon(*condition);
    return result;
}

std::optional<bool> ConditionChecker::GetOverrideValue(const std::string& id) const {
    auto found = overrides.find(id);
    return found == overrides.end() ? std::nullopt : std::optional(found->second);
}

std::optional<bool> ConditionChecker::OverrideOf(const Condition& asked) const {
    if (overrides.empty()) return {};
    for (auto& [id, condition] : economy.conditions)
        if (&condition == &asked) return GetOverrideValue(id);
    return {};
}
