/*
 * Supplies what differs for enemies: the markers come from fields of Enemy, and the lookup of the
 * base class is only the fallback.
 */
#include "abilities/owners/EnemyAbilityEnemy.h"

#include "engine/animation/Animator.h"

void EnemyAbilityEnemy::OnCreate() {
    FighterAbilityEnemy::OnCreate();
    enemy = Owner().Find<Enemy>();
}

Object& EnemyAbilityEnemy::CentreMarker() const {
    return enemy->marketCenter ? *enemy->marketCenter : FighterAbilityEnemy::CentreMarker();
}
Object& EnemyAbilityEnemy::SpawnMarker() const {
    if (enemy->markerAttackSpawn) return *enemy->markerAttackSpawn;
    return enemy->marketCenter ? *enemy->marketCenter : FighterAbilityEnemy::SpawnMarker();
}

void EnemyAbilityEnemy::LockModel(bool locked, bool lockAnimation) {
    enemy->allowDieAnimation = !locked;
    auto* animator = Owner().FindInChildren<Animator>();
    // Unlocking needs the same `lockAnimation` as locking did, or else the animator stays at speed
    // 0.
    if (lockAnimation && animator) animator->playbackSpeed = locked ? 0 : 1;
}
