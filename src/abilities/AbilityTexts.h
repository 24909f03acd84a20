#pragma once

#include <string>
#include <vector>

/// The title and the description of an ability, in the player's language. Empty for an ability that the player needn't
/// know: it is never announced or listed.
std::string GetAbilityTitle(const std::string& id);
std::string GetAbilityDescription(const std::string& id);
/// The description, followed by the names of the abilities that do something new together with this one.
std::string DescribeWithPartners(const std::string& id, const std::vector<std::string>& partners);
