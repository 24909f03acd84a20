#pragma once

#include <memory>
#include <vector>

class Ability;

/// What the hero holds in this battle, as the pause shows it and as a resumed battle gives it back.
class SessionAbilityManager {
public:
    /// His attack and what adds to it, then his enchantments, each as often as he has it. None outside of a battle.
    std::vector<std::shared_ptr<const Ability>> Abilities() const;
    /// It has a picture and words.
    static bool NeedDisplay(const Ability*);
};
