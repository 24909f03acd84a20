#pragma once

#include <limits>
#include <memory>

#include "engine/base/Signal.h"

class Ability;
class EquipAbility;

/// An ability that the player can start by a button in the battle, and the number of uses left.
class ActiveAbilitiesSlot {
public:
    static constexpr int unlimited = std::numeric_limits<int>::max();

    ActiveAbilitiesSlot(int requiredLevel, bool allow, std::shared_ptr<::Ability> ability, int avaliable)
        : ability(std::move(ability)), avaliable(avaliable), allow(allow), requiredLevel(requiredLevel) {}

    const std::shared_ptr<::Ability>& Ability() const { return ability; }
    int Avaliable() const { return avaliable; }
    int RequiredLevel() const { return requiredLevel; }
    bool IsAllowToUse() const { return allow; }
    bool CanBeChanged() const { return allow && !ability; }

    void SetAbility(std::shared_ptr<::Ability>, int avaliable);
    void SetAvaliable(int);
    /// Puts an item of the player into the slot. Each use of the slot is also taken from the item's `count`, until the
    /// slot gets another ability.
    void Equip(std::shared_ptr<EquipAbility>);
    const std::shared_ptr<EquipAbility>& Equipment() const { return equipment; }

    Signal<int> OnAvaliableChanged;
    Signal<const std::shared_ptr<::Ability>&> OnAbilityChanged;

private:
    std::shared_ptr<::Ability> ability;
    std::shared_ptr<EquipAbility> equipment;
    int avaliable;
    bool allow;
    int requiredLevel;  // despite its name, the number of the slot, from 1
};
