#pragma once

#include <string>

/// The title and the description of an ability, in the player's language. Empty for an ability that the player needn't
/// know: it is never announced or listed.
std::string GetAbilityTitle(const std::string& id);
std::string GetAbilityDescription(const std::string& id);
