#pragma once

#include <string>
#include <vector>

/// The title and the description of an ability, in the player's language. If a text is missing,
/// the name of its term is returned.
std::string GetAbilityTitle(const std::string& id);
std::string GetAbilityDescription(const std::string& id);
/// The description, followed by the names of the abilities that do something new together with this one.
std::string DescribeWithPartners(const std::string& id, const std::vector<std::string>& partners);
