#pragma once

#include <deque>
#include <string>

#include "battle/actors/combat/Attacker.h"

struct DieEventData;

/// An attacker on the hero's side who strikes when a button of a test scene says so.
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

/// Each enemy who dies in a test scene leaves the next ability of a list.
class DevelopDropAbility : public Component {
public:
    void OnEnemyDie(const DieEventData&);

    void OnStart() override;

private:
    std::string abilities;  // with one space between two
    std::deque<std::string> raw;

public:
    FIELDS(DevelopDropAbility, abilities)
};
