#pragma once

#include <string>

/// An ability's title and description in the player's language; a missing text is shown as its term.
std::string GetAbilityTitle(const std::string& id);
std::string GetAbilityDescription(const std::string& id);
