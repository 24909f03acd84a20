#include "abilities/owners/FighterAbilityEnemy.h"

#include <algorithm>

#include "abilities/AbilityEvents.h"
#include "abilities/AbilityTexts.h"
#include "battle/actors/combat/BattleSide.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/draw/ModelView.h"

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
    nothing.SyncValue(0);
    return nothing;
}

// ---- whom it fights

unsigned FighterAbilityEnemy::CollisionMask() const {
    return BattleSide().CollisionLayerMask;
}
unsigned FighterAbilityEnemy::CollisionMaskTarget() const {
    return BattleSide().CollisionLayerMaskTarget;
}
bool FighterAbilityEnemy::IsTarget(const Object& object) const {
    return object.layer == BattleSide().TargetLayer;
}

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

// ---- what befalls it

bool FighterAbilityEnemy::TakeDamage(const Ability& ability, IAbilityEnemy& from, const DamageValue& damage) {
    auto* dealer = from.Self().Find<Attacker>();
    if (damage.isFixed)
        return combat->TakeDamage(ability.id, dealer, {Attacker::RoundPowerValue(damage.value), false, false},
                                  damage.attackType);
    if (!dealer) throw Error(from.Self().Path() + " has no power of its own to hit with");
    return combat->TakeDamage(ability.id, *dealer, damage.value, damage.fromDPS, damage.attackType);
}

void FighterAbilityEnemy::Impact(glm::vec3 force) {
    combat->AddImpact(Normalized(force), glm::length(force));
}

void FighterAbilityEnemy::SetUnbreakable(bool now) {
    if (now == Unbreakable()) return;
    if (unbreakable) unbreakable->Dispose();
    unbreakable = now ? combat->AddDamageMiddleware([](auto&) { return std::nullopt; }) : nullptr;
}

void FighterAbilityEnemy::SetStunned(bool now) {
    if (std::exchange(isStunned, now) != now) Stun(now);
}

// ---- how it is seen

void FighterAbilityEnemy::SetHidden(bool now) {
    if (std::exchange(isHidden, now) == now) return;
    for (auto& fade : std::exchange(fades, {})) fade.Kill();
    for (auto* view : Owner().FindAllInChildren<ModelView>(Object::Look::All)) {
        if (!now) view->SetEnabled(true);
        Tween fade = TweenTo(*this, view->opacity, now ? 0 : 1, 0.3f).BoundTo(*view);
        if (now) fade.OnComplete([view] { view->SetEnabled(false); });
        fades.push_back(fade);
    }
}

struct FighterAbilityEnemy::Tinting : IDisposable {
    Ref<FighterAbilityEnemy> on;
    Colour colour;
    void Dispose() override {
        if (!on) return;
        std::erase_if(on->tints, [this](auto& one) { return one.get() == this; });
        on->ShowTint();
    }
};

Handle FighterAbilityEnemy::Tint(Colour colour) {
    if (tints.empty())
        for (auto* view : Owner().FindAllInChildren<ModelView>(Object::Look::All))
            if (view->Owner().tag != "FX") untinted.emplace_back(view, view->tint);
    auto tint = std::make_shared<Tinting>();
    tint->on = this;
    tint->colour = colour;
    tints.push_back(tint);
    ShowTint();
    return tint;
}

void FighterAbilityEnemy::ShowTint() {
    for (auto& [view, own] : untinted)
        if (view) view->tint = tints.empty() ? own : tints.back()->colour;
    if (tints.empty()) untinted.clear();
}

// ---- enchantments

struct FighterAbilityEnemy::Enchantment : IDisposable {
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
               ability.abilityDomain},
          cancel(std::move(cancel)) {}
    void Dispose() override {
        dying->Dispose();
        if (on) on->Remove(*this);
    }
};

Handle FighterAbilityEnemy::ApplyEnchantment(const Ability& ability, bool force, std::function<void()> cancel) {
    bool isFirst = !EnchantmentAlreadyApplied(ability.id);
    if (!isFirst && !force) return {};
    auto enchantment = std::make_shared<Enchantment>(*this, ability, cancel);
    enchantment->dying = combat->OnDie.Subscribe(cancel);
    enchantments.push_back(enchantment);
    auto& battle = Runtime::EventService().Battle;
    auto& applied = combat->IsPlayer() ? battle.AbilityEnchantmentApplyPlayer : battle.AbilityEnchantmentApplyEnemy;
    if (isFirst) applied.Publish(enchantment->data);
    return enchantment;
}

void FighterAbilityEnemy::Remove(const Enchantment& enchantment) {
    auto data = enchantment.data;
    if (!std::erase_if(enchantments, [&](auto& held) { return held.get() == &enchantment; })) return;
    auto& battle = Runtime::EventService().Battle;
    auto& cancelled = combat->IsPlayer() ? battle.AbilityEnchantmentCancelPlayer : battle.AbilityEnchantmentCancelEnemy;
    if (!EnchantmentAlreadyApplied(data.id)) cancelled.Publish(data);
}

bool FighterAbilityEnemy::EnchantmentAlreadyApplied(const std::string& abilityId) const {
    return std::ranges::any_of(enchantments, [&](auto& held) { return held->data.id == abilityId; });
}

bool FighterAbilityEnemy::UnApplyEnchantment(const Ability& ability) {
    bool isApplied = EnchantmentAlreadyApplied(ability.id);
    for (auto& held : std::vector(enchantments))
        if (held->data.id == ability.id) held->cancel();
    return isApplied;
}
