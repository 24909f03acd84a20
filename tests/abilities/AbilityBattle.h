#pragma once

#include "abilities/AbilityContext.h"
#include "abilities/AbilityNextGen.h"
#include "abilities/bullets/BulletWorld.h"
#include "abilities/owners/FighterAbilityEnemy.h"
#include "battle/actors/Arena.h"
#include "engine/data/Document.h"

/// A fighter who aims at `others`, and records each push in `impacts`. Each of his hits does 10 damage.
class Fighter : public FighterAbilityEnemy {
public:
    std::vector<Combat*> others;  ///< the fighters at whom he can aim; the first one is his target
    std::vector<glm::vec3> impacts;
    bool goesOnWhenDead = false;

    void OnCreate() override {
        FighterAbilityEnemy::OnCreate();
        attacker->power = &power;
    }
    bool AllowProcessAbilitiesAfterDie() const override { return goesOnWhenDead; }
    ::Matter Matter() const override { return {}; }
    glm::vec3 LookOn() const override { return Target() ? Target()->Position() : Position() + Owner().Forward(); }
    std::vector<IAbilityEnemy*> Targets() const override {
        std::vector<IAbilityEnemy*> targets;
        for (auto* other : others) targets.push_back(other->Owner().Find<IAbilityEnemy>());
        return targets;
    }
    Signal<Ability&>& onAttack() override { return attack; }
    Signal<Ability&>& onBaseAbilityChange() override { return attack; }
    IFloatVariable& AttackSpeed() override { return speed; }
    IFloatVariable& MovementSpeed() override { return speed; }
    void Impact(glm::vec3 force) override { impacts.push_back(force); }

    RuntimeFloatVariable power{IFloatVariable::RoundModeType::None, 10}, speed{IFloatVariable::RoundModeType::None, 1};

private:
    Combat* Aim() const override { return others.empty() ? nullptr : others.front(); }
    void Stun(bool) override {}
    Signal<Ability&> attack;
};

/// A battle with the fighters that a test adds. The hero stands at 0, 0, 0 and looks along the z axis.
class AbilityBattle : public Arena {
protected:
    AbilityBattle() : hero(Place({0, 0, 0}, BattleSide::Player1())), self(Self(hero)) {}

    static Dummy& Place(glm::vec3 place, const BattleSide& side) {
        auto& dummy = Arena::Place(place, side);
        dummy.Owner().Find<CapsuleCollider>()->SetCentre({0, 1, 0});
        dummy.Owner().Add<Fighter>();
        return dummy;
    }
    static Dummy& Enemy(glm::vec3 place) { return Place(place, BattleSide::Enemy()); }
    static Fighter& Self(Combat& fighter) { return *fighter.Owner().Find<Fighter>(); }

    /// Reads an ability from YAML, as it would be written in a file.
    static std::shared_ptr<AbilityNextGen> Describe(std::string_view yaml) {
        auto ability = std::make_shared<AbilityNextGen>();
        Read(ParseYaml(yaml, "test"), *ability, {.document = "test", .strict = true});
        return ability;
    }
    static std::function<void()> Execute(const Ability& ability, Combat& owner, const AbilityContext& context = {}) {
        return ability.Execute(context, Runtime::AbilityEnvironment(), Self(owner));
    }
    static const std::vector<Bullet>& Bullets() { return Runtime::OnBattle().BulletWorld->Bullets(); }

    Dummy& hero;
    Fighter& self;
};
