/*
 * Creates an enemy at the start of a throw, moves it along with the shot, and finally either hands
 * it to the battle or destroys it. Without an enemy, the methods do nothing.
 */
#include "abilities/bullets/ThrownEnemy.h"

#include "abilities/IAbilityEnvironment.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyAttack.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/level/map/SectionData.h"
#include "core/Runtime.h"
#include "engine/navigation/NavAgent.h"
#include "settings/catalogue/GameObjectsFactory.h"

ThrownEnemy::ThrownEnemy(const EnemyDesignerData& kind, const BattleSide& side, glm::vec3 position) {
    auto& section = Runtime::AbilityEnvironment().CurrentSection().meta;
    enemy = &GameObjectsFactory::EnemyInstantiate(kind, section.enemyLevel, section.enemyProgression, position);
    enemy->Attack().SetBattleSide(side);
}

void ThrownEnemy::Place(glm::vec3 position, glm::quat rotation) {
    if (!enemy) return;
    enemy->Owner().SetPosition(position);
    // Keeps only the turn about the vertical axis, so that the enemy stays upright when the shot
    // is tilted.
    enemy->Owner().SetRotation(FromAngles({0, ToAngles(rotation).y, 0}));
}

void ThrownEnemy::Vanish() {
    if (enemy) enemy->Owner().Destroy();
}

void ThrownEnemy::SetFree() {
    if (!enemy) return;
    Runtime::AbilityEnvironment().EnemySpawn(*enemy, false);
    glm::vec3 place = enemy->Owner().Position();
    auto* agent = enemy->Owner().Find<NavAgent>();
    // A shot can end beside the navigation mesh, so the agent is then moved to the flattened
    // position.
    if (agent && !agent->IsOnMesh()) agent->Warp(Flat(place));
}
