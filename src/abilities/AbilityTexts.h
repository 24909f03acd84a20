#pragma once

#include <memory>
#include <string>
#include <vector>

class Ability;

/// The title and the description of an ability, in the player's language. If a text is missing,
/// the name of its term is returned.
std::string GetAbilityTitle(const std::string& id);
std::string GetAbilityDescription(const std::string& id);
/// The description, and which of the abilities that the hero has do something new together with this one.
std::string DescribeTogether(const Ability&, const std::vector<std::shared_ptr<const Ability>>& held);
