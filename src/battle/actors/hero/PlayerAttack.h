#pragma once

#include "battle/actors/combat/Attacker.h"
#include "battle/actors/hero/Player.h"
#include "engine/flow/Tween.h"

class Ability;
class AbilityContext;
class IAbilityEnemy;

/// Lets the hero shoot while he stands: he chooses the nearest target, turns to it, fires, and waits for his next shot.
class PlayerAttack : public Attacker, public Player::IOnPlayerSerringsSync {
public:
    RuntimeFloatVariable attackPower{None}, attackSpeed{None};
    RuntimeFloatVariable attackCriticalPercent{None}, attackCriticalMultiplicator{None};
    RuntimeFloatVariable healBonusPercent{None}, attackBonusPercent{None}, attackSpeedBonusPercent{None};
    // Bonuses on the hero's hits, which Enemy::TakeDamage() adds
    RuntimeFloatVariable attackPlusForBoss{None}, attackPlusForNoneBoss{None};
    RuntimeFloatVariable multipleAttackPlusForBoss{None}, multipleAttackPlusForNoneBoss{None};
    RuntimeFloatVariable criticalPlusDamage{None};

    bool allowAttack = true;
    bool canAttack = false;  ///< whether the hero stands and has a target
    /// Duration of the attack animation in seconds. Below 0, it isn't known yet, and the hero can't attack.
    float animationLength = -1;
    float animationSpeed = 1;
    bool isInAttackAnimation = false;
    bool isInAnimationPause = false;
    bool freezeAttack = false;  ///< true: after his shot, the hero stops in the attack animation until this is false

    Signal<> onCancelAttack;
    Signal<Ability&> onAttack, onBaseAbilityChange;

    /// Whether an attack is running. It consists of the wait before a shot, the shot, and the pause after it.
    bool IsInAttack() const { return attack && !attack->IsOver(); }
    Combat* Target() const { return toAttack.target.Get(); }
    glm::vec3 LookOn() const { return lookOn; }  ///< the point to which the hero turns
    /// A context that passes the hero's bonuses to the abilities that he executes.
    AbilityContext CreateContext() const;
    /// In the next frame, the ability becomes the hero's attack, modifies it, or is executed.
    void AddAbility(std::shared_ptr<const Ability>);
    /// The abilities that the hero keeps: attacks, of which only the last is used, and what modifies them.
    const std::vector<std::shared_ptr<const Ability>>& Abilities() const { return abilities; }

    /// The slots for abilities that the player starts by buttons.
    std::vector<std::shared_ptr<ActiveAbilitiesSlot>> busterAbilities;
    /// For a skill: also looks for a target if he has none, and uses up one use of its slot, if any. Returns false when
    /// the hero is dead, or lacks a target that the ability needs.
    bool ExecuteAbility(const Ability&);
    /// False when the ability needs a slot, but each slot holds another ability.
    bool CanPickup(const Ability&) const;
    bool PickupAbility(std::shared_ptr<const Ability>);
    static bool CanPickupInSlot(const Ability&) { return false; }
    /// Whether the ability is executed once when the hero gets it, and not kept.
    static bool IsOneTimeAbility(const Ability&);

    void DenyAttack() { allowAttack = false; }
    void AllowAttack() { allowAttack = true; }
    void FreezeAttack(bool value) { freezeAttack = value; }

    PowerValue CalculatePower(float modificator, AttackType, bool fromDPS, const Combat& to) const override;

    void OnSyncSettings(PlayerSettingsSync&) override;
    void OnCreate() override;
    void OnFrame() override;
    void OnDestroy() override;

private:
    static constexpr auto None = IFloatVariable::RoundModeType::None;
    static constexpr float delayBeforeFire = 0.08f;

    void ArrangeAbilities();
    void Execute(const Ability&);
    std::shared_ptr<ActiveAbilitiesSlot> SlotFor(const Ability&) const;
    void FillSlot(const std::shared_ptr<ActiveAbilitiesSlot>&, const Ability&);
    void NotifySlots() const;
    void ChooseTarget();
    void CancelAttack();
    Routine AttackOnce();
    void TurnToTarget();
    void LookAtTarget();

    std::vector<std::shared_ptr<const Ability>> abilities;
    std::shared_ptr<Ability> attackAbility;
    bool abilitiesChanged = false;

    AimedTarget toAttack;
    Ref<Combat> announced;
    Ref<PlayerMovement> movement;
    Ref<IAbilityEnemy> abilityEnemy;
    RoutineHandle attack;
    TweenOf<glm::quat> turn;
    glm::vec3 lookOn{0};
    float lastAttackTimeAgo = 100500;

public:
    FIELDS(PlayerAttack)
};
