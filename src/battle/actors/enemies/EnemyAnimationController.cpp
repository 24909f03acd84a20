#include "battle/actors/enemies/EnemyAnimationController.h"

#include "engine/animation/Animator.h"
#include "engine/world/Object.h"

void EnemyAnimationController::OnCreate() {
    animator = Owner().Find<Animator>();
    if (!animator) return;
    initialRunSpeed = animator->Number("Speed");
    initialAttackSpeed = animator->Number("AttackSpeed");
}

void EnemyAnimationController::SetIsRun(bool on) {
    if (animator && !inAttack) animator->Set("IsRun", on);
}

void EnemyAnimationController::SetInFly(bool on) {
    if (!animator || inAttack) return;
    if (on && !animator->Flag("InFly")) animator->Trigger("Fly");
    animator->Set("InFly", on);
}

void EnemyAnimationController::SetIsDead(bool on) {
    if (!animator) return;
    animator->Set("IsRun", false);
    animator->Set("IsDead", on);
}

void EnemyAnimationController::SetWalkRunBlend(float part) {
    if (animator) animator->Set("WalkRunBlend", part);
}

void EnemyAnimationController::SetPace(float running, float attacking) {
    if (!animator) return;
    animator->Set("Speed", initialRunSpeed * running);
    animator->Set("AttackSpeed", initialAttackSpeed * attacking * attackSpeedMul);
}

void EnemyAnimationController::SetInAttack(bool on) {
    SetIsRun(false);
    SetInFly(false);
    inAttack = on;
}

void EnemyAnimationController::Attack() {
    if (!animator) return;
    SetInAttack(true);
    animator->Trigger("Attack");
}

void EnemyAnimationController::TakeDamage() {
    if (animator) animator->Trigger("TakeDamage");
}

void EnemyAnimationController::DoHello() {
    if (animator) animator->Trigger("Hello");
}
