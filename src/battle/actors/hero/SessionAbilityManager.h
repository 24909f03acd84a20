#pragma once

#include <memory>
#include <vector>

class Ability;

/// Lists the abilities that the hero has in this battle, for the pause, the ability wheel and the saved battle.
class SessionAbilityManager {
public:
    /// The hero's attacks, the abilities that modify them, and his enchantments, each as often as he has it. Leaves out
    /// what can't be displayed. Empty outside of a battle.
    std::vector<std::shared_ptr<const Ability>> Abilities() const;
    /// Whether the ability has an icon, and neither its title nor its description is an empty text.
    static bool NeedDisplay(const Ability*);
};
