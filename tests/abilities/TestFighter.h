/*
 * Stands in for a fighter where an ability needs an owner or a target, without health, sides or
 * enchantments behind it. Make puts it on a layer, and that layer alone decides through Foes whom
 * the masks and IsTarget accept. Whom it aims at is a separate matter: Target, Targets and LookOn
 * follow the list in others, which the test fills. TakeDamage and Impact write down what arrives,
 * and most other calls do nothing or give a fixed answer.
 */
#pragma once

#include "abilities/Ability.h"
#include "abilities/IAbilityEnemy.h"
#include "core/FloatVariable.h"
#include "engine/physics/Collider.h"
#include "engine/world/Layers.h"

/// A fighter that stands where it is put, aims at whom it is told, and keeps every hit.
class TestFighter : public Component, public IAbilityEnemy {
public:
    // Can be compared as a whole, so a test can check the entire list of hits at once.
    struct Taken {
        std::string ability;
        float value;
        bool isFixed;
        bool operator==(const Taken&) const = default;
    };
    std::vector<Taken> hits;
    // The forces as they came; none of them moves the fighter.
    std::vector<glm::vec3> impacts;
    std::vector<IAbilityEnemy*> others;  ///< whom it could aim at; the first one is its target
    // Set by the test. Hits don't change it, however much damage they carry.
    bool isDead = false;
    // Called after the hit has been stored, so it can look at hits.back(). It is called without a
    // check, so replace it with another function and not with an empty one.
    std::function<void()> onTakeDamage = [] {};

    // The layer's name also becomes the object's name. "Player" makes a fighter whose foes are on
    // "Enemy"; with another layer the foes are on "Player".
    static TestFighter& Make(const char* layer, glm::vec3 place) {
        auto& object = Object::Make(layer);
        object.layer = Layers::Named(layer);
        object.SetPosition(place);
        // Centred 1 above the ground, the same point that Center returns.
        object.Add<CapsuleCollider>().SetCentre({0, 1, 0});
        return object.Add<TestFighter>();
    }

    Object& Self() const override { return Owner(); }
    bool IsBossEnemy() const override { return false; }
    bool IsDead() const override { return isDead; }
    bool AllowProcessAbilitiesAfterDie() const override { return false; }
    ::Matter Matter() const override { return {}; }
    glm::vec3 Position() const override { return Owner().Position(); }
    glm::vec3 Center() const override { return Position() + glm::vec3(0, 1, 0); }
    glm::quat Rotation() const override { return Owner().Rotation(); }
    glm::vec3 AbilitySpawn() const override { return Position() + glm::vec3(0, 0.5f, 0); }
    glm::quat AbilitySpawnRotation() const override { return Rotation(); }
    // Without a target it looks at a point straight ahead, so there is a direction even when
    // others is empty.
    glm::vec3 LookOn() const override { return Target() ? Target()->Position() : Position() + Owner().Forward(); }

    // Code that asks for the side fails loudly here instead of going on with a made-up one.
    const ::BattleSide& BattleSide() const override { throw Error("it takes no side"); }
    void SetBattleSide(const ::BattleSide&) override {}
    // Walls and the floor can be struck as well as foes, whereas the mask below lets through foes
    // alone.
    unsigned CollisionMask() const override { return Layers::Mask({"LevelWall", "Wall", "Floor", Foes()}); }
    unsigned CollisionMaskTarget() const override { return Layers::Mask({Foes()}); }
    // Goes by the layer and doesn't look at others, so a foe that was not listed there still
    // counts.
    bool IsTarget(const Object& object) const override { return object.layer == Layers::Named(Foes()); }
    IAbilityEnemy* Target() const override { return others.empty() ? nullptr : others.front(); }
    std::vector<IAbilityEnemy*> Targets() const override { return others; }

    // One signal serves these three, so a listener to one also hears what is sent through the
    // other two. This class sends nothing by itself.
    Signal<>& onBeforeDie() override { return event; }
    Signal<>& onAfterDie() override { return event; }
    Signal<>& onDestroy() override { return event; }
    Signal<float, AttackType, bool>& onHit() override { return hit; }
    // Shared in the same way with onBaseAbilityChange.
    Signal<Ability&>& onAttack() override { return attack; }
    Signal<Ability&>& onBaseAbilityChange() override { return attack; }

    // A single variable stands behind this and the stats below. If a test sets HP to 50, the
    // attack power and the chance to miss read 50 too, so use one stat at a time.
    IFloatVariable& HP() override { return stat; }
    IFloatVariable& AttackPower() override { return stat; }
    IFloatVariable& AttackSpeed() override { return stat; }
    IFloatVariable& MovementSpeed() override { return stat; }
    IFloatVariable& CriticalChance() override { return stat; }
    IFloatVariable& CriticalMultiplicator() override { return stat; }
    IFloatVariable& CriticalPlusDamage() override { return stat; }
    IFloatVariable& PlusBossCriticalChance() override { return stat; }
    IFloatVariable& PlusBossCriticalMultiplicator() override { return stat; }
    IFloatVariable& MissChance() override { return stat; }
    IFloatVariable& PlusAttackBoss() override { return stat; }
    IFloatVariable& PlusAttackNoneBoss() override { return stat; }
    IFloatVariable& MultipleAttackNoneBoss() override { return stat; }
    IFloatVariable& MultipleAttackBoss() override { return stat; }
    IFloatVariable& AttackBonusPercent() override { return stat; }
    IFloatVariable& HealBonusPercent() override { return stat; }
    IFloatVariable& AttackSpeedBonusPercent() override { return stat; }
    IFloatVariable& DeadShotChance() override { return stat; }

    bool Unbreakable() const override { return false; }
    // This and the setters below forget what they are given, and their getters go on answering
    // false.
    void SetUnbreakable(bool) override {}
    bool Hidden() const override { return false; }
    void SetHidden(bool) override {}
    bool Stunned() const override { return false; }
    void SetStunned(bool) override {}
    bool CantDamageByObstacles() const override { return false; }
    void SetCantDamageByObstacles(bool) override {}

    bool TakeDamage(const Ability& ability, IAbilityEnemy&, const DamageValue& damage) override {
        // Stores the damage as it was passed in, before any stat is applied. The attacker is not
        // kept, and a dead fighter takes hits as well.
        hits.push_back({ability.id, damage.value, damage.isFixed});
        onTakeDamage();
        return true;
    }
    void Impact(glm::vec3 force) override { impacts.push_back(force); }
    void Heal(int) override {}
    void HealPercent(float) override {}
    // The middleware is not stored, so it won't change later hits, and the handle that comes back
    // is an empty one.
    Handle AddDamageMiddleware(DamageMiddleware) override { return {}; }
    void LockModel(bool, bool) override {}
    // Nothing is applied, and the callback is not called.
    Handle ApplyEnchantment(const Ability&, bool, std::function<void()>) override { return {}; }
    bool UnApplyEnchantment(const Ability&) override { return false; }

private:
    const char* Foes() const { return Owner().layer == Layers::Named("Player") ? "Enemy" : "Player"; }
    Signal<> event;
    Signal<float, AttackType, bool> hit;
    Signal<Ability&> attack;
    RuntimeFloatVariable stat{IFloatVariable::RoundModeType::None};
};
