#pragma once

#include <string>

/// What the player reads of an ability, in his language; a missing text is its term.
std::string GetAbilityTitle(const std::string& id);
std::string GetAbilityDescription(const std::string& id);
