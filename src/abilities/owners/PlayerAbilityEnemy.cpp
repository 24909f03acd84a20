/*
 * Connects the hero's attack and movement components to the ability system, and keeps count of the
 * abilities he holds.
 */
#include "abilities/owners/PlayerAbilityEnemy.h"

#include <algorithm>

#include "abilities/AbilityContext.h"
#include "abilities/modules/AtEnd.h"
#include "engine/world/Assets.h"
#include "settings/catalogue/Ability.h"

void PlayerAbilityEnemy::OnCreate() {
    FighterAbilityEnemy::OnCreate();
    attack = Owner().Find<PlayerAttack>();
    movement = Owner().Find<PlayerMovement>();
}

/// One ability can consist of several assets with the same id. Only one of these is counted.
int PlayerAbilityEnemy::StackStep(const Ability& ability) {
    if (ability.Name() == ability.id) return 1;
    // try_emplace() keeps the first name stored for an id. If asset "A" comes first and "B" shares
    // its id, "A" yields 1 each time and "B" yields 0.
    return multiEnchantmentKeys.try_emplace(ability.id, ability.Name()).first->second == ability.Name();
}

bool PlayerAbilityEnemy::Holds(const std::string& abilityId) const {
    return std::ranges::count(attack->Abilities(), abilityId, [](auto& held) { return held->id; }) > 0 ||
           FighterAbilityEnemy::Holds(abilityId);
}

Handle PlayerAbilityEnemy::ListAsEnchantment(const Ability& ability) {
    Hold(ability, 1);
    return std::make_shared<AtEnd>([self = Ref<PlayerAbilityEnemy>(this), id = ability.id] {
        // The handle may outlive the hero, hence the check.
        if (self) self->Release(id);
    });
}
