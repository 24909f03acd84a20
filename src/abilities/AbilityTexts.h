#pragma once

#include <string>

/// The title and the description of an ability, in the player's language. If a text is missing,
/// the name of its term is returned.
std::string GetAbilityTitle(const std::string& id);
std::string GetAbilityDescription(const std::string& id);
