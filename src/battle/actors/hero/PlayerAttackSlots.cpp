// How the hero picks up abilities, and executes those in his slots.
#include <algorithm>

#include "battle/actors/hero/PlayerAttack.h"
#include "core/events/BattleEvents.h"
#include "settings/catalogue/Ability.h"
#include "state/gear/EquipAbility.h"

// Only an active ability that isn't executed at pickup occupies a slot. CanPickup and
// PickupAbility both ask here, so they agree on which abilities need one.
static bool NeedsSlot(const Ability& ability) {
    return ability.canBeActiveAbility && ability.pickupAction != AbilityPickupAction::Execute;
}

/// The slot that already holds the ability, or else the first empty one.
std::shared_ptr<ActiveAbilitiesSlot> PlayerAttack::SlotFor(const Ability& ability) const {
    auto slot = std::ranges::find_if(busterAbilities,
                                     [&](auto& each) { return each->Ability() && each->Ability()->id == ability.id; });
    if (slot == busterAbilities.end())
        slot = std::ranges::find_if(busterAbilities, [](auto& each) { return !each->Ability(); });
    return slot == busterAbilities.end() ? nullptr : *slot;
}

// Without a slot of its own, an ability can be picked up at any time. Otherwise SlotFor must find
// a slot, which fails when other abilities fill all of them, and that slot must be allowed for
// use.
bool PlayerAttack::CanPickup(const Ability& ability) const {
    if (!NeedsSlot(ability)) return true;
    auto slot = SlotFor(ability);
    return slot && slot->IsAllowToUse();
}

bool PlayerAttack::PickupAbility(std::shared_ptr<const Ability> ability) {
    // A refusal changes nothing. Past this check, SlotFor can't return nullptr for an ability that
    // needs a slot, so FillSlot may use its result unchecked.
    if (!CanPickup(*ability)) return false;
    if (NeedsSlot(*ability))
        FillSlot(SlotFor(*ability), *ability);
    else if (ability->canBeActiveAbility)
        Execute(*ability);
    else
        AddAbility(std::move(ability));
    return true;
}

void PlayerAttack::FillSlot(const std::shared_ptr<ActiveAbilitiesSlot>& slot, const Ability& ability) {
    constexpr int unlimited = ActiveAbilitiesSlot::unlimited;
    // A count of 0 or less means that the uses never run out.
    const int uses = ability.pickupCount < 1 ? unlimited : ability.pickupCount;
    if (slot->Ability()) {
        // Adds only what still fits below `unlimited`, so the sum can't overflow. With 2 uses
        // left, 3 more make 5, and an unlimited pickup adds `unlimited` - 2, which gives exactly
        // `unlimited`.
        slot->SetAvaliable(slot->Avaliable() + std::min(uses, unlimited - slot->Avaliable()));
    } else {
        auto& hero = *Owner().Find<Player>();
        auto item = std::make_shared<EquipAbility>(ability.id, uses);
        item->owner = hero.BaseName;
        if (hero.Settings()) hero.Settings()->AddEquip(item);
        item->EquipToAbilitySlot({slot});
    }
    NotifySlots();
}

bool PlayerAttack::ExecuteAbility(const Ability& ability) {
    if (Owner().Find<Player>()->isDie) return false;
    // The last target may have died while the hero ran.
    if (!Target() || !Target()->CanAim()) toAttack = FindFullAimObject();
    // Returns before a use is taken, so an attempt without a target costs nothing.
    if (!Target() && ability.NeedsTarget()) return false;
    // For an ability that no slot holds, this may be an empty slot or nullptr. `held` is then
    // null, and the ability is executed without taking a use.
    auto slot = SlotFor(ability);
    // Keeps `ability` alive until this function returns, because its last use empties the slot.
    auto held = slot ? slot->Ability() : nullptr;
    if (held) {
        if (slot->Avaliable() != ActiveAbilitiesSlot::unlimited) slot->SetAvaliable(slot->Avaliable() - 1);
        if (slot->Avaliable() < 1) slot->SetAbility(nullptr, 0);
        NotifySlots();
    }
    if (attackAbility) ability.Modify(*attackAbility);
    Execute(ability);
    return true;
}

// Publishes copies of all slots, empty ones included, so a position in the list is the same as in
// `busterAbilities`.
void PlayerAttack::NotifySlots() const {
    std::vector<ActiveAbilitiesSlot> copies;
    for (auto& slot : busterAbilities)
        copies.emplace_back(slot->RequiredLevel(), slot->IsAllowToUse(), slot->Ability(), slot->Avaliable());
    BattleEvents().ActiveAbilityChanged.Publish(copies);
}
