/*
 * Turns a gear effect, known by its name, into numbers and battle changes. Each public query looks
 * the name up in one static table, whose row says which hero stat is raised, by what formula, at
 * which health, or which trigger is started instead. SyncSettings() has to fill in the numbers per
 * quality first, since Value() derives the strength from them, and the stat previews, Raise() and
 * Apply() build on that. Effects that hold for the whole battle go through Raise(), while those
 * tied to health and the triggers go through Apply(), whose handle undoes them.
 */
#include "abilities/gear/EffectModificator.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "abilities/IAbilityEnemy.h"
#include "abilities/gear/GearTriggers.h"
#include "abilities/modules/AtEnd.h"
#include "core/variables/FloatVariable.h"
#include "engine/base/Error.h"
#include "engine/base/Number.h"
#include "engine/world/Ref.h"
#include "state/heroes/PlayerSettingsSync.h"

/// The bonuses may have any value, since they depend on the gear's level in the save.
AddStatsValue& AddStatsValue::operator+=(const AddStatsValue& other) {
    // The sum is taken in double because two large ints could overflow in int arithmetic, which is
    // undefined behaviour.
    hp = ToInt(double(hp) + other.hp);
    damage = ToInt(double(damage) + other.damage);
    attackSpeed += other.attackSpeed;
    movementSpeed += other.movementSpeed;
    return *this;
}

/// What a gear effect does in a battle. Either it raises a value of the hero, always or only at a certain health, or
/// it starts one of GearTriggers.
struct GearAction {
    // Null for effects that start a trigger. StatsToChange() and IsPermanent() tell the two sorts
    // apart by this pointer.
    IFloatVariable& (IAbilityEnemy::*stat)() = nullptr;
    // Gets the stat as well as the value, so that a percentage can be turned into an amount of
    // that stat.
    float (*amount)(const IFloatVariable& stat, float value) = nullptr;
    // Null means that health doesn't matter, which makes an effect with a stat permanent.
    bool (*isHpMatch)(float partOfHealth) = nullptr;
    Handle (*trigger)(float value, IAbilityEnvironment&, IAbilityEnemy&) = nullptr;
};

// One row of the table below. Function pointers that a row leaves out stay null, and the methods
// take null as "this effect has no such part".
struct EffectKind {
    std::string_view name;
    ModificatorStatType statType = ModificatorStatType::Percent;
    GearAction action;
    // The hero screen bonus that follows from the value alone, such as flat damage.
    AddStatsValue (*absolute)(float value) = nullptr;
    // The hero screen bonus that also needs the hero's own stats. With a Damage() of 200, a
    // "DamageMultiplier" of 15 gives 200 * 0.15 = 30 damage.
    AddStatsValue (*relative)(const PlayerSettingsSync&, float value) = nullptr;
};

static constexpr auto Amount = ModificatorStatType::Value, Percent = ModificatorStatType::Percent;

// The amount formulas capture nothing, so they convert to the plain function pointers that
// GearAction holds.
static constexpr auto Plus = [](const IFloatVariable&, float value) { return value; };
// For stats that are factors rather than percentages: a value of 25 adds 0.25.
static constexpr auto Hundredths = [](const IFloatVariable&, float value) { return value / 100; };
// Takes the percentage from InitialValue and not from the current value, so bonuses on the same
// stat add up instead of compounding. With an InitialValue of 150, a value of 20 adds 30, whatever
// was added before.
static constexpr auto Share = [](const IFloatVariable& stat, float value) { return value / 100 * stat.InitialValue; };
static constexpr auto AtLowHealth = [](float part) { return part <= 0.2f; };
// The limit is a little below 1, so a hero who lacks up to one percent of his health still counts
// as full.
static constexpr auto AtFullHealth = [](float part) { return part >= 0.99f; };
using Hero = IAbilityEnemy;

// Within the braces of an action the order is stat, amount, isHpMatch. A row sets either a stat
// together with its amount, or only a trigger, and Apply() relies on this. The names are the keys
// that the gear data uses, so renaming one here makes Kind() throw for gear that still has the old
// name.
static const EffectKind kinds[] = {
    {"AtkSpeed",
     Percent,
     {&Hero::AttackSpeed, Share},
     nullptr,
     [](auto& hero, float v) { return AddStatsValue{.attackSpeed = hero.AttackSpeed() * v / 100}; }},
    {"AtkSpeedBonusPower", Percent, {&Hero::AttackSpeedBonusPercent, Plus}},
    {"BossCritChance", Percent, {&Hero::PlusBossCriticalChance, Plus}},
    {"BossCritPower", Percent, {&Hero::PlusBossCriticalMultiplicator, Hundredths}},
    {"ChanceToBurn", Percent, {.trigger = GearTriggers::ChanceToBurn}},
    {"ChanceToSlow", Percent, {.trigger = GearTriggers::ChanceToSlow}},
    {"CloseRangeImpactOnHit", Amount, {.trigger = GearTriggers::CloseRangeImpactOnHit}},
    {"CloseRangeImpactOnHitSelf", Amount, {.trigger = GearTriggers::CloseRangeImpactOnHitSelf}},
    {"CloseRangeImpactOnShot", Amount, {.trigger = GearTriggers::CloseRangeImpactOnShot}},
    {"CoinsDrop", Percent, {.trigger = GearTriggers::CoinsDrop}},
    {"CritChance", Percent, {&Hero::CriticalChance, Plus}},
    {"CritDamage", Amount, {&Hero::CriticalPlusDamage, Plus}},
    {"CritPower", Percent, {&Hero::CriticalMultiplicator, Share}},
    {"Damage", Amount, {&Hero::AttackPower, Plus}, [](float v) { return AddStatsValue{.damage = ToInt(v)}; }},
    {"DamageBonusPower", Percent, {&Hero::AttackBonusPercent, Plus}},
    {"DamageBoss", Amount, {&Hero::PlusAttackBoss, Plus}},
    {"DamageBossMultiplier", Percent, {&Hero::MultipleAttackBoss, Hundredths}},
    {"DamageMultiplier",
     Percent,
     {&Hero::AttackPower, Share},
     nullptr,
     [](auto& hero, float v) { return AddStatsValue{.damage = ToInt(hero.Damage() * (v / 100))}; }},
    {"DamageNonBossMultiplier", Percent, {&Hero::MultipleAttackNoneBoss, Hundredths}},
    {"DamageNoneBoss", Amount, {&Hero::PlusAttackNoneBoss, Plus}},
    {"DamageReduce", Percent, {.trigger = GearTriggers::DamageReduce}},
    {"DamageReduceBoss", Amount, {.trigger = GearTriggers::DamageReduceBoss}},
    {"DamageReflection", Percent, {.trigger = GearTriggers::DamageReflection}},
    {"DamageReflectionBoss", Percent, {.trigger = GearTriggers::DamageReflectionBoss}},
    {"Evasion", Percent, {&Hero::MissChance, Plus}},
    {"HP", Amount, {&Hero::HP, Plus}, [](float v) { return AddStatsValue{.hp = ToInt(v)}; }},
    {"HPMultiplier",
     Percent,
     {&Hero::HP, Share},
     nullptr,
     [](auto& hero, float v) { return AddStatsValue{.hp = ToInt(hero.Health() * (v / 100))}; }},
    {"HealBonusPower", Percent, {&Hero::HealBonusPercent, Plus}},
    {"LowHPAtkSpeed", Percent, {&Hero::AttackSpeed, Share, AtLowHealth}},
    {"LowHPBossDamage", Amount, {&Hero::PlusAttackBoss, Plus, AtLowHealth}},
    {"LowHPDamage", Amount, {&Hero::AttackPower, Plus, AtLowHealth}},
    {"LowHPDamageBonusPower", Percent, {&Hero::AttackBonusPercent, Plus, AtLowHealth}},
    {"LowHPDamageMultiplier", Percent, {&Hero::AttackPower, Share, AtLowHealth}},
    {"LowHPNoBossDamage", Amount, {&Hero::PlusAttackNoneBoss, Plus, AtLowHealth}},
    {"MaxHPBossDamage", Amount, {&Hero::PlusAttackBoss, Plus, AtFullHealth}},
    {"MaxHPDamage", Amount, {&Hero::AttackPower, Plus, AtFullHealth}},
    {"MaxHPDamageBonusPower", Percent, {&Hero::AttackBonusPercent, Plus, AtFullHealth}},
    {"MaxHPDamageMultiplier", Percent, {&Hero::AttackPower, Share, AtFullHealth}},
    {"MaxHPMovementSpeed", Percent, {&Hero::MovementSpeed, Share, AtFullHealth}},
    {"MaxHPNoBossDamage", Amount, {&Hero::PlusAttackNoneBoss, Plus, AtFullHealth}},
    {"MovementSpeed",
     Percent,
     {&Hero::MovementSpeed, Share},
     [](float v) { return AddStatsValue{.movementSpeed = v}; }},
    {"ShootAround", Percent, {.trigger = GearTriggers::ShootAround}},
    {"SoulDrain", Percent, {.trigger = GearTriggers::SoulDrain}},
};

// Finds the row by exact, case-sensitive name. An unknown name throws, and so do the methods that
// start from the row. The reference stays valid for the whole program because the table is static,
// so handles may keep it.
const EffectKind& EffectModificator::Kind() const {
    auto* found = std::ranges::find(kinds, name, &EffectKind::name);
    if (found == std::end(kinds)) throw Error(fmt::format("no gear effect is called \"{}\"", name));
    return *found;
}

// Any quality other than Great, Rare and Epic gets the common value.
float EffectModificator::Value(GearQuality quality, int gearLevel) const {
    float base = quality == GearQuality::Great  ? great
                 : quality == GearQuality::Rare ? rare
                 : quality == GearQuality::Epic ? epic
                                                : common;
    // Level 1 gives the plain base, and each further level adds the same share of it, without
    // compounding. With a base of 10 and a step of 0.1, level 3 gives 10 + 10 * 0.2 = 12.
    return base + base * (levelUpStep * (float(gearLevel) - 1));
}

ModificatorStatType EffectModificator::StatType() const {
    return Kind().statType;
}

std::string EffectModificator::GetDescription(GearQuality quality, int gearLevel) const {
    // Compares with a tolerance, since the value is a computed float. The sign is ignored, so a
    // negative effect is described too.
    if (std::abs(Value(quality, gearLevel)) < 0.0001f) return {};
    // These two effects have terms that differ from their names. The others use the name as it is.
    if (name == "DamageBoss") return "equip.modifier.BossDamage";
    if (name == "DamageNoneBoss") return "equip.modifier.NoBossDamage";
    return "equip.modifier." + name;
}

static float ParseFloat(const std::string& text) {
    auto number = ParseNumber(text);
    if (!number) throw Error(fmt::format("Invalid float value \"{}\"", text));
    return *number;
}

// The four quality values arrive as text, and one that isn't a number throws instead of counting
// as 0.
void EffectModificator::SyncSettings(const EquipmentParameter& parameter) {
    levelUpStep = parameter.levelUpStep;
    common = ParseFloat(parameter.common);
    great = ParseFloat(parameter.great);
    rare = ParseFloat(parameter.rare);
    epic = ParseFloat(parameter.epic);
}

AddStatsValue EffectModificator::GetAbsoluteAddStats(GearQuality quality, int gearLevel) const {
    auto* add = Kind().absolute;
    return add ? add(Value(quality, gearLevel)) : AddStatsValue();
}

AddStatsValue EffectModificator::GetRelativeAddStats(const PlayerSettingsSync& hero, GearQuality quality,
                                                     int gearLevel) const {
    auto* add = Kind().relative;
    return add ? add(hero, Value(quality, gearLevel)) : AddStatsValue();
}

// The pointers lead to the owner's own variables, so they must not be used after the owner is
// gone.
std::vector<IFloatVariable*> EffectModificator::StatsToChange(IAbilityEnemy& owner) const {
    auto stat = Kind().action.stat;
    return stat ? std::vector{&(owner.*stat)()} : std::vector<IFloatVariable*>();
}

// Triggers have no stat, so they are not permanent here and are left to Apply().
bool EffectModificator::IsPermanent() const {
    return Kind().action.stat && !Kind().action.isHpMatch;
}

// Returns 0 for triggers. The health condition isn't checked here, so the caller has to ask
// IsPermanent() first.
float EffectModificator::Raise(const IFloatVariable& stat, GearQuality quality, int gearLevel) const {
    auto* amount = Kind().action.amount;
    return amount ? amount(stat, Value(quality, gearLevel)) : 0;
}

/// Adds `value` to the stat while the owner's health is in the range of the effect, and subtracts the same
/// amount when it leaves that range.
static Handle RaiseByHealth(const GearAction& action, float value, Ref<IAbilityEnemy> owner) {
    // The lambda is copied into both the health listener and the final handle. The added amount is
    // shared between the copies, so that the handle subtracts what the listener added.
    auto set = [&action, value, owner, added = std::make_shared<float>(0)](bool on) {
        // An amount other than 0 also serves as the mark that the bonus is on. Health updates that
        // stay on the same side of the limit therefore change nothing.
        if (!owner || on == (*added != 0)) return;
        auto& stat = ((*owner).*action.stat)();
        // The amount is worked out only when the bonus is switched on and then remembered, so the
        // same number is taken off even if the stat's InitialValue has changed since. If 30 was
        // added, switching off sets the stat to its value + 0 - 30.
        float before = std::exchange(*added, on ? action.amount(stat, value) : 0);
        stat.SetValue(stat.Value() + *added - before);
    };
    auto check = [&action, &hp = owner->HP(), set] { set(action.isHpMatch(hp.Value() / hp.InitialValue)); };
    // The health may already be in the range at the start, and the subscription only reports later
    // updates.
    check();
    return std::make_shared<AtEnd>([listening = owner->HP().OnUpdate.Subscribe(check), set] {
        // Listening ends first, so that no health update can switch the bonus on again after it
        // has been taken off.
        listening->Dispose();
        set(false);
    });
}

Handle EffectModificator::Apply(GearQuality quality, int gearLevel, IAbilityEnvironment& env,
                                IAbilityEnemy& owner) const {
    auto& action = Kind().action;
    const float value = Value(quality, gearLevel), base = Value(quality, 1);
    // Permanent effects get an empty handle, because their amount is counted through Raise() and
    // would otherwise be added twice.
    if (value == 0 || IsPermanent()) return {};  // value 0: gear of this quality doesn't have the effect
    if (action.trigger) return action.trigger(value, env, owner);
    // Unlike Value(), this rounds the part gained by levels to a whole number. With a base of 10,
    // a step of 0.12 and level 4, that part is 3.6, so the result is 14 instead of 13.6.
    return RaiseByHealth(action, base + float(RoundToInt(levelUpStep * (float(gearLevel) - 1) * base)), &owner);
}
