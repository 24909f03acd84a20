#pragma once

#include <deque>
#include <string>

#include "battle/actors/combat/Attacker.h"

struct DieEventData;

/// An attacker on the hero's side, for test scenes: a button makes it attack.
class DevelopAttackEnemy : public Attacker {
public:
    void AttackAnyEnemy();

    void OnStart() override;

protected:
    bool AllowCritical() const override { return false; }

private:
    float damage = 200;
    RuntimeFloatVariable ownPower{IFloatVariable::RoundModeType::None};

public:
    FIELDS_WITH_BASE(DevelopAttackEnemy, Attacker, damage)
    CALLS(AttackAnyEnemy)
};

/// For test scenes: each enemy that dies drops the next ability of a list.
class DevelopDropAbility : public Component {
public:
    void OnEnemyDie(const DieEventData&);

    void OnStart() override;

private:
    std::string abilities;  // the names of the abilities, separated by single spaces
    std::deque<std::string> raw;

public:
    FIELDS(DevelopDropAbility, abilities)
};
