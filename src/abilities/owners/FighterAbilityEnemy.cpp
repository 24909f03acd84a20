/*
 * Translates the ability interface into calls on the fighter's Combat and Attacker. States are
 * counted, so that several abilities can hold the same one and only the first activation and the
 * last deactivation take effect. Enchantments are kept twice: `runs` has an entry for each
 * application, `enchantments` one for each ability id with a count. ApplyEnchantment adds to both,
 * and disposing of its handle leads through Remove to Release. Events are published only when an
 * id appears or disappears.
 */
#include "abilities/owners/FighterAbilityEnemy.h"

#include <algorithm>

#include "abilities/AbilityEvents.h"
#include "abilities/AbilityTexts.h"
#include "battle/actors/combat/BattleSide.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"

// Must run before the other methods, which use both pointers without a check.
void FighterAbilityEnemy::OnCreate() {
    combat = Owner().Find<Combat>();
    attacker = Owner().Find<Attacker>();
}

Object& FighterAbilityEnemy::CentreMarker() const {
    auto* marker = Owner().FindDeep("marker-center");
    return marker ? *marker : Owner();
}
Object& FighterAbilityEnemy::SpawnMarker() const {
    auto* marker = Owner().FindDeep("marker-attack-spawn");
    return marker ? *marker : CentreMarker();
}

IFloatVariable& FighterAbilityEnemy::Nothing() {
    // All the missing stats share this variable, so it is set back to 0 on each access. Otherwise
    // a change meant for one stat would show up in the others.
    nothing.SyncValue(0);
    return nothing;
}

// ---- Sides and targets

unsigned FighterAbilityEnemy::CollisionMask() const {
    return BattleSide().CollisionLayerMask;
}
unsigned FighterAbilityEnemy::CollisionMaskTarget() const {
    return BattleSide().CollisionLayerMaskTarget;
}
bool FighterAbilityEnemy::IsTarget(const Object& object) const {
    return object.layer == BattleSide().CollisionLayerTarget;
}

// Accepts null, so Target() can pass on the result of Aim() even when there is nobody to aim at.
static IAbilityEnemy* OwnerOf(Combat* fighter) {
    return fighter ? fighter->Owner().Find<IAbilityEnemy>() : nullptr;
}

IAbilityEnemy* FighterAbilityEnemy::Target() const {
    return OwnerOf(Aim());
}
std::vector<IAbilityEnemy*> FighterAbilityEnemy::Targets() const {
    std::vector<IAbilityEnemy*> targets;
    for (auto* fighter : attacker->FindForAimObjects())
        if (auto* target = OwnerOf(fighter)) targets.push_back(target);
    return targets;
}

// ---- Damage and states

IDamageResult FighterAbilityEnemy::TakeDamage(const Ability& ability, IAbilityEnemy& from, const DamageValue& damage) {
    auto* dealer = from.Self().Find<Attacker>();
    // Fixed damage passes the dealer as a pointer, so it works for an owner without an Attacker.
    // The other kind dereferences the dealer, which is why the check stands in between.
    if (damage.isFixed)
        return combat->TakeDamage(ability.id, dealer, {Attacker::RoundPowerValue(damage.value), false, false},
                                  damage.attackType);
    if (!dealer) throw Error(from.Self().Path() + " has no Attacker, so it can only deal fixed damage");
    return combat->TakeDamage(ability.id, *dealer, damage.value, damage.fromDPS, damage.attackType);
}

void FighterAbilityEnemy::Impact(glm::vec3 force) {
    combat->AddImpact(Normalized(force), glm::length(force));
}

/// Counts the abilities that have activated the state. Returns whether this call activates or deactivates it.
bool FighterAbilityEnemy::State::Changes(bool now) {
    // Two activations take `wanted` from 0 to 1 to 2, and only the first returns true. Of the two
    // deactivations that follow, only the second does. The lower limit of 0 keeps a surplus
    // deactivation from using up a later activation.
    bool before = wanted;
    wanted = std::max(wanted + (now ? 1 : -1), 0);
    return before != bool(wanted);
}

void FighterAbilityEnemy::SetUnbreakable(bool now) {
    // A deactivation gets past this line only after an activation, so `immunity` has been set by
    // the time it is disposed of.
    if (!unbreakable.Changes(now)) return;
    if (now)
        immunity = combat->AddDamageMiddleware([](auto&) { return std::nullopt; });
    else
        immunity->Dispose();
}

void FighterAbilityEnemy::SetStunned(bool now) {
    if (stunned.Changes(now)) Stun(now);
}
void FighterAbilityEnemy::SetHidden(bool now) {
    if (hidden.Changes(now)) look.SetHidden(now);
}
void FighterAbilityEnemy::SetCantDamageByObstacles(bool now) {
    if (unhurtByObstacles.Changes(now)) combat->cantDamageByObstacles = now;
}

// ---- Enchantments

struct FighterAbilityEnemy::Enchantment : IDisposable {
    // The handle may outlive the fighter. In that case this is empty, and Dispose has no lists
    // left to update.
    Ref<FighterAbilityEnemy> on;
    NextGenEnchantmentEventData data;
    std::function<void()> cancel;
    Handle dying;

    Enchantment(FighterAbilityEnemy& on, const Ability& ability, std::function<void()> cancel)
        : on(&on),
          data{*on.combat,
               ability.id,
               ability.hitPopup,
               GetAbilityTitle(ability.id),
               GetAbilityDescription(ability.id),
               ability.icon,
               ability.iconStatus,
               ability.abilityDomain},
          cancel(std::move(cancel)) {}
    void Dispose() override {
        // Ends the death subscription first, so a later death doesn't cancel an enchantment that
        // is already over.
        dying->Dispose();
        if (on) on->Remove(*this);
    }
};

Handle FighterAbilityEnemy::ApplyEnchantment(const Ability& ability, bool force, std::function<void()> cancel) {
    // A refused enchantment returns an empty handle, so callers that don't use `force` must expect
    // one.
    if (!force && EnchantmentAlreadyApplied(ability.id)) return {};
    auto enchantment = std::make_shared<Enchantment>(*this, ability, cancel);
    // The enchantment has received its own copy of `cancel`, so the function can still be used
    // here. The fighter's death thus takes the same way out as UnApplyEnchantment.
    enchantment->dying = combat->OnDie.Subscribe(cancel);
    runs.push_back(enchantment);
    auto& battle = Runtime::EventService().Battle;
    auto& applied = combat->IsPlayer() ? battle.AbilityEnchantmentApplyPlayer : battle.AbilityEnchantmentApplyEnemy;
    if (Hold(ability, StackStep(ability))) applied.Publish(enchantment->data);
    return enchantment;
}

void FighterAbilityEnemy::Remove(const Enchantment& enchantment) {
    // Copied because the enchantment may be destroyed when its entry leaves `runs`, and the event
    // still needs the data.
    auto data = enchantment.data;
    // A second Dispose finds no entry and stops here. Without this, it would lower the count on
    // behalf of another application of the same ability.
    if (!std::erase_if(runs, [&](auto& run) { return run.get() == &enchantment; })) return;
    auto& battle = Runtime::EventService().Battle;
    auto& cancelled = combat->IsPlayer() ? battle.AbilityEnchantmentCancelPlayer : battle.AbilityEnchantmentCancelEnemy;
    if (Release(data.id)) cancelled.Publish(data);
}

static const std::string& IdOfHeld(const HeldEnchantment& held) {
    return held.ability->id;
}

// The first application starts with a count of 1, whatever `step` is; only further ones add it.
// With a step of 1, three applications give 3.
bool FighterAbilityEnemy::Hold(const Ability& ability, int step) {
    auto held = std::ranges::find(enchantments, ability.id, IdOfHeld);
    bool isFirst = held == enchantments.end();
    if (isFirst)
        enchantments.push_back({ability.Copy()});
    else
        held->count += step;
    return isFirst;
}

bool FighterAbilityEnemy::Release(const std::string& abilityId) {
    auto held = std::ranges::find(enchantments, abilityId, IdOfHeld);
    // An unknown id returns false before anything is counted. With a count of 2, the first call
    // lowers it to 1 and returns false, and the second removes the entry and returns true.
    if (held == enchantments.end() || --held->count > 0) return false;
    enchantments.erase(held);
    return true;
}

bool FighterAbilityEnemy::EnchantmentAlreadyApplied(const std::string& abilityId) const {
    return std::ranges::count(enchantments, abilityId, IdOfHeld);
}

bool FighterAbilityEnemy::UnApplyEnchantment(const Ability& ability) {
    // Works on a copy, since `cancel` can lead to Remove, which erases from `runs` and would
    // invalidate a loop over it. The copied pointers also keep each enchantment alive during its
    // own callback.
    auto ofAbility = runs;
    std::erase_if(ofAbility, [&](auto& run) { return run->data.id != ability.id; });
    for (auto& run : ofAbility) run->cancel();
    return !ofAbility.empty();
}
