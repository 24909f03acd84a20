/*
 * Connects an enchantment with the fight: it heals once, and hooks handlers into the battle's
 * events and into the damage done to the fighter. AddPowers chooses them by the module's settings
 * and collects their handles in the caller's `undo`. The handlers run long after that call, so
 * they hold their own copy of the execution. A shield consists of two handlers, one that filters
 * damage and one that answers hits, which share the last hit.
 */
#include "abilities/modules/EnchantmentPowers.h"

#include "abilities/AbilityNextGen.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/schema/GameSettings.h"

using EventSide = EnchantmentModule::EventSide;
using HealType = EnchantmentModule::HealType;

// Also true when the owner is gone or the fighter has no Attacker. The callers act only on false,
// so they can use `run.Owner` afterwards without checking it again. Sides are compared by address.
static bool IsOnSideOf(const AbilityExecution& run, const Component& fighter) {
    auto* attacker = fighter.Owner().Find<Attacker>();
    return !run.Owner || !attacker || attacker->BattleSide() == &run.Owner->BattleSide();
}

/// Starts abilities because `fighter` has died or has hit somebody. They can take him as their target.
static void ExecuteAll(const std::vector<ExecuteAdditionAbility>& all, const AbilityExecution& run,
                       const Component& fighter) {
    glm::vec3 place = fighter.Owner().Position(), way = place - run.Owner->Position();
    for (auto& addition : all) addition.Execute(run, fighter.Owner().Find<IAbilityEnemy>(), place, way);
}

static void HealOnce(const AbilityExecution& run, IAbilityEnemy& actor, const EnchantmentStrength& strength) {
    auto& module = run.Ability->enchantment;
    // The first rewrite in the game settings that names this ability and "healValue" replaces the
    // module's value; later ones are ignored. The factor comes after that: 50 with a factor of 1.2
    // heals 60 points or 60 percent, depending on the type.
    float amount = module.healValue;
    for (auto& rewrite : Runtime::GameSettings().data.abilityRewrite)
        if (rewrite.abilityName == run.Ability->id && rewrite.parameterName == "healValue") {
            amount = rewrite.parameterValueFloat;
            break;
        }
    amount *= strength.heal;
    if (module.heal == HealType::Value) actor.Heal(Attacker::RoundPowerValue(amount));
    if (module.heal == HealType::Percent) actor.HealPercent(amount);
}

static Handle DrainLife(const AbilityExecution& run, IAbilityEnemy& actor) {
    return BattleEvents().GenericDieEnemy.Subscribe(
        [run, actor = Ref<IAbilityEnemy>(&actor)](const DieEventData& death) {
            if (!actor || IsOnSideOf(run, death.self)) return;
            // The fighter is healed, but the owner's full health is the measure: 2 percent of 300
            // gives 6. However small the result, he gets at least 1.
            float part = run.Ability->enchantment.vampirePercent / 100;
            actor->Heal(std::max(1, Attacker::RoundPowerValue(run.Owner->HP().InitialValue * part)));
        });
}

static Handle AnswerDeaths(const AbilityExecution& run) {
    auto& module = run.Ability->enchantment;
    auto& deaths = module.doOnDieEventSource == EventSide::Enemy ? BattleEvents().GenericDieEnemy
                                                                 : BattleEvents().GenericDiePlayer;
    // The chosen event and this check both filter by side, so actions start only if the event
    // reports deaths among the owner's opponents.
    return deaths.Subscribe([run, &module](const DieEventData& death) {
        if (!IsOnSideOf(run, death.self)) ExecuteAll(module.enemyDieActions, run, death.self);
    });
}

static Handle AnswerHits(const AbilityExecution& run) {
    auto& module = run.Ability->enchantment;
    auto& hits = module.doOnHitEventSource == EventSide::Enemy ? BattleEvents().EnemyHit : BattleEvents().PlayerHit;
    return hits.Subscribe([run, &module](const HitEventData& hit) {
        // The side is checked for the one who was hit, but the actions start on the one who hit
        // him. Hits without an attacker are skipped.
        if (hit.from && !IsOnSideOf(run, *hit.to)) ExecuteAll(module.onHitActions, run, *hit.from);
    });
}

namespace {

/// Reduces the damage of hits on the fighter, and starts abilities on the attacker.
class Shield {
public:
    Shield(const AbilityExecution& run, const EnchantmentStrength& strength) : run(run), strength(strength) {}

    std::optional<HitEventData> Filter(HitEventData hit) {
        // Remembered before the check, even for hits that the shield lets pass, because Answer
        // reads these fields and checks them by itself.
        from = hit.from;
        value = float(hit.value);
        attackType = hit.attackType;
        if (!Concerns()) return hit;
        for (auto& item : module.shieldItems) {
            // 30 percent with an addition of 10 and a factor of 1 takes away 40 percent, so a hit
            // of 50 becomes 30. Each item works on what the previous ones left: two of 50 percent
            // turn 100 into 25.
            float part = strength.all * (item.percent + strength.percentAddition) / 100;
            if (item.action == ShieldItemAction::Reject)
                hit.value -= Attacker::RoundPowerValue(part * float(hit.value));
        }
        BattleEvents().ShieldCollision.Publish(run.Ability->id);
        // Parts above 100 percent make the value negative, and such a hit is dropped like one of
        // 0.
        return hit.value < 1 ? std::nullopt : std::optional(hit);
    }

    void Answer() {
        // `from` is empty when the attacker has vanished since Filter stored him. Hits of type
        // PassiveEnchantment get no answer.
        if (!from || !run.Owner || attackType == AttackType::PassiveEnchantment || !Concerns()) return;
        auto* attacker = from->Owner().Find<IAbilityEnemy>();
        if (!attacker || attacker->IsDead()) return;
        glm::vec3 place = attacker->Position(), way = place - run.Owner->Position();
        // Based on the damage before Filter reduced it: 50 percent plus an addition of 10 returns
        // 24 for a hit of 40, with a factor of 1.
        for (auto& item : module.shieldItems)
            if (item.action == ShieldItemAction::ExecuteAbility)
                ExecuteByChance(
                    item.executeAbility, run, attacker, place, way,
                    DamageValue::Fixed((item.percent + strength.percentAddition) / 100 * strength.all * value));
    }

private:
    bool Concerns() const {
        auto* fighter = from ? from->Owner().Find<Combat>() : nullptr;
        return !module.shieldOnlyFromBoss || (fighter && fighter->IsBoss());
    }

    const AbilityExecution run;
    // Initialised from the member `run`, which must therefore stay declared before it.
    const EnchantmentModule& module = run.Ability->enchantment;
    const EnchantmentStrength strength;
    // The last hit, before the shield reduced its damage
    Ref<Attacker> from;
    float value = 0;
    AttackType attackType{};
};

}  // namespace

static void AddShield(Disposables& undo, const AbilityExecution& run, IAbilityEnemy& actor,
                      const EnchantmentStrength& strength) {
    // Both handlers own the same shield, since one stores the hit that the other answers.
    auto shield = std::make_shared<Shield>(run, strength);
    undo += actor.onHit().Subscribe([shield](float, AttackType, bool) { shield->Answer(); });
    undo += actor.AddDamageMiddleware([shield](const HitEventData& hit) { return shield->Filter(hit); });
}

/// Ignores the first hit that would kill the fighter, and heals him instead.
static Handle AddExtraLife(const AbilityExecution& run, IAbilityEnemy& actor, std::function<void()> end) {
    return actor.AddDamageMiddleware(
        [run, end, isUsed = false](const HitEventData& hit) mutable -> std::optional<HitEventData> {
            auto& fighter = *hit.to;
            const float now = fighter.hp.Value();
            // Only a deadly hit reaches the exchange, so weaker ones don't use up the extra life.
            // The flag is needed because `end` merely marks the enchantment as over: until its
            // loop notices, this handler stays and must let a second deadly hit through.
            if (now - float(hit.value) > 0 || std::exchange(isUsed, true)) return hit;
            end();
            // With 200 full health and a part of 0.5, a fighter at 30 gets 70. One who has more
            // than 100 gets 0, so he loses nothing.
            float healed = std::max(fighter.hp.InitialValue * run.Ability->enchantment.extraLifeHPPercent, now);
            fighter.Heal(Attacker::RoundPowerValue(healed - now));
            auto unbreakable = Runtime::ConstantGameSettings().runtimeAbilities.unbreakableExtraLife;
            if (auto* actor = fighter.Owner().Find<IAbilityEnemy>(); actor && unbreakable)
                unbreakable->Execute(AbilityContext(), *run.Env, *actor);
            auto words = Engine::Terms().FindOrSame("battle.extralife");
            BattleEvents().CustomHitText.Publish({fighter, words, CustomHitTextStyle::LikeHeal});
            return {};
        });
}

void AddPowers(Disposables& undo, const AbilityExecution& run, IAbilityEnemy& actor,
               const EnchantmentStrength& strength, std::function<void()> end) {
    auto& module = run.Ability->enchantment;
    if (module.useVampire) undo += DrainLife(run, actor);
    // Leaves nothing in `undo`: the health stays when the enchantment ends.
    if (module.heal != HealType::None) HealOnce(run, actor, strength);
    if (module.doOnEnemyDie) undo += AnswerDeaths(run);
    if (module.doOnHit) undo += AnswerHits(run);
    if (module.useShield) AddShield(undo, run, actor, strength);
    if (module.extraLife) undo += AddExtraLife(run, actor, std::move(end));
}
