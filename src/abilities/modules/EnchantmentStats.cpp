/*
 * Turns the stat settings of an enchantment into numbers that can be applied and taken back.
 * ChangeStats first has all changes calculated from the fighter's present values and the strength
 * factors, then applies them, and returns a handle that keeps them for the reversal. Multiplying
 * and setting a current value are stored as plain additions, so that changes by others survive the
 * undoing.
 */
#include "abilities/modules/EnchantmentStats.h"

#include "abilities/modules/AtEnd.h"
#include "core/variables/FloatVariable.h"

using enum StatsModificator::StatsType;
using enum StatsModificator::ActionType;

EnchantmentStrength::EnchantmentStrength(const AbilityContext& context)
    : all(context.GetEnchantmentMultiplicator(1)),
      percentAddition(context.GetEnchantmentPercentAddition(0)),
      heal(context.GetEnchantmentHealMultiplicator(1)),
      damage(context.GetEnchantmentDamageMultiplicator(1)),
      attackSpeed(context.GetEnchantmentAttackSpeedMultiplicator(1)) {}

namespace {

using Stat = IFloatVariable& (IAbilityEnemy::*)();

Stat StatOf(StatsModificator::StatsType type) {
    switch (type) {
        case HP:
            return &IAbilityEnemy::HP;
        case MovementSpeed:
            return &IAbilityEnemy::MovementSpeed;
        case AttackSpeed:
            return &IAbilityEnemy::AttackSpeed;
        case CriticalChance:
            return &IAbilityEnemy::CriticalChance;
        case MissChance:
            return &IAbilityEnemy::MissChance;
        case PlusAttackBoss:
            return &IAbilityEnemy::PlusAttackBoss;
        case PlusAttackNoneBoss:
            return &IAbilityEnemy::PlusAttackNoneBoss;
        case DeadShotChance:
            return &IAbilityEnemy::DeadShotChance;
        // Power and AdditionPower both end up here.
        default:
            return &IAbilityEnemy::AttackPower;
    }
}

float BonusFor(StatsModificator::StatsType type, const EnchantmentStrength& strength) {
    if (type == AttackSpeed) return strength.attackSpeed;
    bool isAttack = type == Power || type == AdditionPower || type == PlusAttackBoss || type == PlusAttackNoneBoss;
    return isAttack ? strength.damage : 1;
}

// For an initial value, either `times` is 1 or `plus` is 0, so the inverse is simply 1 / times and
// -plus. For a current value, `times` is 1 and Apply ignores it.
struct Change {
    Stat stat;
    bool affectInitial;
    float times, plus;

    void Apply(IAbilityEnemy& actor) const {
        auto& variable = (actor.*stat)();
        if (affectInitial)
            variable.InitialValue = variable.InitialValue * times + plus;
        else
            variable.SetValue(variable.Value() + plus);
    }
    // A speed of 4 raised by 1, and by 2 from elsewhere, is 7; undoing the first change leaves 6,
    // not the old 4.
    void Undo(IAbilityEnemy& actor) const { Change{stat, affectInitial, 1 / times, -plus}.Apply(actor); }
};

Change ChangeOf(const StatsModificator& modificator, float value, IAbilityEnemy& actor) {
    Change change{StatOf(modificator.type), modificator.affectInitial, 1, value};
    auto& variable = (actor.*change.stat)();
    float now = modificator.affectInitial ? variable.InitialValue : variable.Value();
    // Setting a value of 3 to 5 is stored as +2.
    if (modificator.action == Set) change.plus = value - now;
    if (modificator.action != Multiply) return change;
    if (modificator.affectInitial) return {change.stat, true, value, 0};
    // The full value is the base if there is one: with 100 full, 40 now and a factor of 1.5, the
    // change is +50, which gives 90.
    change.plus = (variable.InitialValue > 0 ? variable.InitialValue : now) * (value - 1);
    return change;
}

/// Calculates all changes before any of them is applied, so that they don't influence each other.
std::vector<Change> GenStatsActions(const std::vector<StatsModificator>& modificators, IAbilityEnemy& actor,
                                    const EnchantmentStrength& strength) {
    std::vector<Change> changes;
    float multiplier = strength.all;  // accumulates: each entry's bonus also applies to all later entries
    for (auto& modificator : modificators) {
        // With a damage bonus of 1.2 and `all` at 1, a Power entry of 1.5 becomes 1.8, and an HP
        // entry of 2 after it becomes 2.4.
        multiplier *= BonusFor(modificator.type, strength);
        changes.push_back(ChangeOf(modificator, modificator.value * multiplier, actor));
    }
    return changes;
}

}  // namespace

Handle ChangeStats(const std::vector<StatsModificator>& modificators, IAbilityEnemy& actor,
                   const EnchantmentStrength& strength) {
    auto changes = GenStatsActions(modificators, actor, strength);
    for (auto& change : changes) change.Apply(actor);
    // Keeps the calculated numbers, since calculating them again from the changed stats would give
    // others.
    return std::make_shared<AtEnd>([changes, actor = Ref<IAbilityEnemy>(&actor)] {
        if (actor)
            for (auto& change : changes) change.Undo(*actor);
    });
}
