#include "abilities/gear/EffectModificator.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/base/Error.h"
#include "engine/base/Number.h"
#include "state/heroes/PlayerSettingsSync.h"

AddStatsValue& AddStatsValue::operator+=(const AddStatsValue& other) {
    hp += other.hp;
    damage += other.damage;
    attackSpeed += other.attackSpeed;
    movementSpeed += other.movementSpeed;
    return *this;
}

struct EffectKind {
    std::string_view name;
    ModificatorStatType statType = ModificatorStatType::Percent;
    AddStatsValue (*absolute)(float value) = nullptr;
    AddStatsValue (*relative)(const PlayerSettingsSync&, float value) = nullptr;
};

static constexpr auto Value = ModificatorStatType::Value, Percent = ModificatorStatType::Percent;

static const EffectKind kinds[] = {
    {"AtkSpeed", Percent, nullptr,
     [](auto& hero, float v) { return AddStatsValue{.attackSpeed = hero.AttackSpeed() * v / 100}; }},
    {"AtkSpeedBonusPower", Percent},
    {"BossCritChance", Percent},
    {"BossCritPower", Percent},
    {"ChanceToBurn", Percent},
    {"ChanceToSlow", Percent},
    {"CloseRangeImpactOnHit", Value},
    {"CloseRangeImpactOnHitSelf", Value},
    {"CloseRangeImpactOnShot", Value},
    {"CoinsDrop", Percent},
    {"CritChance", Percent},
    {"CritDamage", Value},
    {"CritPower", Percent},
    {"Damage", Value, [](float v) { return AddStatsValue{.damage = ToInt(v)}; }},
    {"DamageBonusPower", Percent},
    {"DamageBoss", Value},
    {"DamageBossMultiplier", Percent},
    {"DamageMultiplier", Percent, nullptr,
     [](auto& hero, float v) { return AddStatsValue{.damage = ToInt(hero.Damage() * (v / 100))}; }},
    {"DamageNonBossMultiplier", Percent},
    {"DamageNoneBoss", Value},
    {"DamageReduce", Percent},
    {"DamageReduceBoss", Value},
    {"DamageReflection", Percent},
    {"DamageReflectionBoss", Percent},
    {"Evasion", Percent},
    {"HP", Value, [](float v) { return AddStatsValue{.hp = ToInt(v)}; }},
    {"HPMultiplier", Percent, nullptr,
     [](auto& hero, float v) { return AddStatsValue{.hp = ToInt(hero.Health() * (v / 100))}; }},
    {"HealBonusPower", Percent},
    {"LowHPAtkSpeed", Percent},
    {"LowHPBossDamage", Value},
    {"LowHPDamage", Value},
    {"LowHPDamageBonusPower", Percent},
    {"LowHPDamageMultiplier", Percent},
    {"LowHPNoBossDamage", Value},
    {"MaxHPBossDamage", Value},
    {"MaxHPDamage", Value},
    {"MaxHPDamageBonusPower", Percent},
    {"MaxHPDamageMultiplier", Percent},
    {"MaxHPMovementSpeed", Percent},
    {"MaxHPNoBossDamage", Value},
    {"MovementSpeed", Percent, [](float v) { return AddStatsValue{.movementSpeed = v}; }},
    {"ShootAround", Percent},
    {"SoulDrain", Percent},
};

const EffectKind& EffectModificator::Kind() const {
    auto* found = std::ranges::find(kinds, name, &EffectKind::name);
    if (found == std::end(kinds)) throw Error(fmt::format("no gear effect is called \"{}\"", name));
    return *found;
}

float EffectModificator::Value(GearQuality quality, int gearLevel) const {
    float base = quality == GearQuality::Great  ? great
                 : quality == GearQuality::Rare ? rare
                 : quality == GearQuality::Epic ? epic
                                                : common;
    return base + base * (levelUpStep * float(gearLevel - 1));
}

ModificatorStatType EffectModificator::StatType() const {
    return Kind().statType;
}

std::string EffectModificator::GetDescription(GearQuality quality, int gearLevel) const {
    if (std::abs(Value(quality, gearLevel)) < 0.0001f) return {};
    if (name == "DamageBoss") return "equip.modifier.BossDamage";
    if (name == "DamageNoneBoss") return "equip.modifier.NoBossDamage";
    return "equip.modifier." + name;
}

static float ParseFloat(const std::string& text) {
    auto number = ParseNumber(text);
    if (!number) throw Error(fmt::format("Invalid float value \"{}\"", text));
    return *number;
}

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
