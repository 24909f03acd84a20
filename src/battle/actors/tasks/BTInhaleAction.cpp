/*
 * Pulls fighters towards an enemy by giving them a small push each frame, and strikes other
 * enemies in the hero's name. In BTInhaleAction one timer covers both the delay and the breathing,
 * and `startsAt` tells them apart.
 */
#include "battle/actors/tasks/BTInhaleAction.h"

#include "abilities/AbilityContext.h"
#include "abilities/IAbilityEnemy.h"
#include "abilities/bullets/BulletWorld.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/map/EnemiesNear.h"
#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/physics/Physics.h"
#include "settings/catalogue/Ability.h"

void BTInhaleAction::Draw(Combat& other) const {
    constexpr float heroMass = 3;
    constexpr float slowing = 5;  // an ImpactReceiver takes this part of its speed from a push each second
    const glm::vec3 way = Flat(Position() - other.Owner().Position());
    const float apart = glm::length(way);
    // The lower limit also keeps out a distance of 0, which has no direction.
    if (apart < nearest || apart > reach) return;
    const glm::vec3 eye = Flat(other.Owner().Position()) + glm::vec3(0, 0.5f, 0);
    if (Engine::Physics().Ray(eye, way, apart, Walls())) return;
    // Push and slowing balance at `speed`. With 2.4, the push is 36 a second, which gives a mass
    // of 3 another 12 units of speed; at a speed of 2.4, the slowing takes 5 * 2.4 = 12 as well.
    other.AddImpact(way, speed * heroMass * slowing * Engine::Time().Delta());
}

void BTInhaleAction::OnStart() {
    Stop();
    startsAt = Engine::Time().Game() + delay;
    StartTimer(delay + duration);
}

TaskStatus BTInhaleAction::OnTick() {
    if (Engine::Time().Game() < startsAt) return TaskStatus::Running;
    if (auto* hero = CurrentMap().Player()) Draw(*hero);
    for (auto* other : FightingEnemies())
        if (other != &Self()) Draw(*other);
    if (auto& shots = Runtime::OnBattle().BulletWorld) shots->Attract(Position(), reach);
    return DoneWhen(durationComplete);
}

void BTStrikeFriendsAction::OnStart() {
    auto* hero = CurrentMap().Player();
    if (!hero || !nextGenAbility) return;
    auto& self = *Owner().Find<IAbilityEnemy>();
    auto here = AbilityContext().WithAttackSpawnOverride(Flat(Owner().Position()));
    // The enemy stands at the centre of a blow that counts as the hero's, so it would be hit
    // itself. The protection lasts only as long as the call to Execute().
    self.SetUnbreakable(true);
    nextGenAbility->Execute(here, Runtime::AbilityEnvironment(), *hero->Owner().Find<IAbilityEnemy>());
    self.SetUnbreakable(false);
}
