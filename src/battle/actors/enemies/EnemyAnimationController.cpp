/*
 * Passes what an enemy does on to the Animator of the same object, as parameters and triggers.
 * Between SetInAttack(true) and SetInAttack(false) the flags for running and flying are frozen, so
 * code that reports movement in every frame can't disturb an attack. Without an Animator nothing
 * is animated and the readers return their defaults, but teleport events are still published.
 */
#include "battle/actors/enemies/EnemyAnimationController.h"

#include "battle/actors/enemies/Enemy.h"
#include "core/events/BattleEvents.h"
#include "engine/animation/Animator.h"
#include "engine/world/Object.h"

void EnemyAnimationController::OnCreate() {
    animator = Owner().Find<Animator>();
    if (!animator) return;
    initialRunSpeed = RunSpeed();
    // SetAttackSpeedMul() scales `attackSpeed`, so it must hold the Animator's own value until
    // somebody sets another.
    attackSpeed = initialAttackSpeed = AttackSpeed();
}

float EnemyAnimationController::Read(const char* parameter, float withoutAnimator) const {
    return animator ? animator->Number(parameter) : withoutAnimator;
}

void EnemyAnimationController::SetIsRun(bool on) {
    if (animator && !inAttack) animator->Set("IsRun", on);
}

void EnemyAnimationController::SetInFly(bool on) {
    if (!animator || inAttack) return;
    // Fires only on the change from ground to air, because callers may repeat `true` in every
    // frame.
    if (on && !animator->Flag("InFly")) animator->Trigger("Fly");
    animator->Set("InFly", on);
}

void EnemyAnimationController::SetIsDead(bool on) {
    if (!animator) return;
    // Written directly, since SetIsRun() would ignore the call if the enemy dies during an attack.
    animator->Set("IsRun", false);
    animator->Set("IsDead", on);
}

void EnemyAnimationController::SetWalkRunBlend(float part) {
    if (animator) animator->Set("WalkRunBlend", part);
}

void EnemyAnimationController::SetRunSpeed(float speed) {
    if (animator) animator->Set("Speed", speed);
}

void EnemyAnimationController::SetAttackSpeed(float speed) {
    attackSpeed = speed;
    // The member keeps the speed without the factor, so factors don't pile up: 1.5 with factor 2
    // plays at 3, and factor 1 later brings back 1.5.
    if (animator) animator->Set("AttackSpeed", attackSpeed * attackSpeedMul);
}

void EnemyAnimationController::SetAttackSpeedMul(float factor) {
    attackSpeedMul = factor;
    SetAttackSpeed(attackSpeed);
}

void EnemyAnimationController::SetSpecialAttackSpeed(float speed) {
    if (animator) animator->Set("AdditionAttackSpeed", speed);
}

void EnemyAnimationController::SetInAttack(bool on) {
    // Both flags must be cleared before `inAttack` is set, because their setters do nothing once
    // it is true.
    SetIsRun(false);
    SetInFly(false);
    inAttack = on;
}

void EnemyAnimationController::Attack() {
    // Without clips no event would call OnAttackEnd(), and `inAttack` would stay true.
    if (!animator) return;
    SetInAttack(true);
    animator->Trigger("Attack");
}

void EnemyAnimationController::AdditionAttack() {
    if (!animator) return;
    InAdditionAttack = true;
    animator->Trigger("AdditionAttack");
}

void EnemyAnimationController::Spawn() {
    if (!animator) return;
    InSpawn = true;
    animator->Trigger("Spawn");
}

void EnemyAnimationController::StartTeleportAction() {
    if (auto* enemy = Owner().Find<Enemy>()) BattleEvents().EnemyTeleportStart.Publish(*enemy);
    if (animator) animator->Trigger("StartTeleport");
}

void EnemyAnimationController::StopTeleportAction() {
    if (auto* enemy = Owner().Find<Enemy>()) BattleEvents().EnemyTeleportEnd.Publish(*enemy);
    if (animator) animator->Trigger("StopTeleport");
}

void EnemyAnimationController::TakeDamage() {
    if (animator) animator->Trigger("TakeDamage");
}

void EnemyAnimationController::DoHello() {
    if (animator) animator->Trigger("Hello");
}
