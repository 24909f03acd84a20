/*
 * Gives test scenes an attacker that strikes whatever target it finds, and a component that turns
 * enemy deaths into ability drops. The second splits its text field into a queue at start; each
 * death event then takes one name from the front until none is left.
 */
#include "debug/battle/DevelopTools.h"

#include <sstream>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/actors/drops/DropController.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/world/Object.h"
#include "settings/catalogue/GameObjectsFactory.h"

void DevelopAttackEnemy::OnStart() {
    ownPower.SyncValue(damage);
    power = &ownPower;
    SetBattleSide(BattleSide::Player1());
}

void DevelopAttackEnemy::AttackAnyEnemy() {
    if (auto* target = FindAimObject()) target->TakeDamage("BUTTON", *this, 1, false, AttackType::Default);
}

void DevelopDropAbility::OnStart() {
    std::istringstream names(abilities);
    // Splits at single spaces: "a b" queues a, then b. Two spaces in a row would queue an empty
    // name between them.
    for (std::string name; std::getline(names, name, ' ');) raw.push_back(name);
    disposables += Runtime::EventService().Battle.GenericDieEnemy.Subscribe(
        [this](const DieEventData& death) { OnEnemyDie(death); });
}

void DevelopDropAbility::OnEnemyDie(const DieEventData& death) {
    if (raw.empty()) return Log::Info("Debug abilities empty");
    std::string name = std::move(raw.front());
    raw.pop_front();
    auto& battle = Runtime::OnBattle();
    battle.DropController->DropAbility(battle.GameObjectsFactory->AbilityInstantiate(name),
                                       death.self.Owner().Position(), false);
}
