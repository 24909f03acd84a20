/*
 * Finds out whether earlier attacks can still hurt an opponent. Ground marks are asked first, then
 * the bullets in flight, then the emitters that may still fire.
 */
#include "battle/actors/enemies/PendingBlows.h"

#include <algorithm>

#include "abilities/IAbilityEnemy.h"
#include "abilities/bullets/BulletEmission.h"
#include "abilities/bullets/BulletWorld.h"
#include "abilities/effects/SafeGround.h"
#include "abilities/effects/SweptGround.h"
#include "abilities/effects/WarnedGround.h"
#include "battle/actors/combat/AttackLine.h"
#include "battle/actors/enemies/EnemyBoss.h"
#include "core/Runtime.h"

bool AttackAsOne(const Object& one, const Object& other) {
    return &one == &other || (one.Find<EnemyBoss>() && other.Find<EnemyBoss>());
}

static bool MayHit(const Bullet& shot, glm::vec3 opponent) {
    auto& settings = shot.emission->settings;
    const bool willBounce = settings.bounceFromObstacles && shot.bouncedTimes < settings.bounceFromObstaclesCount;
    const bool mayComeBack = willBounce || settings.useMoveCurveAngle;
    // A positive product means that the shot still approaches. With a velocity of -5 along z and
    // the opponent at 0, a shot at 2 gives 10 and counts; at -1 it gives -5 and has passed. Shots
    // that may turn back count wherever they fly.
    return settings.showCircleOnGround || mayComeBack || glm::dot(shot.velocity, opponent - shot.position) > 0;
}

bool HasPendingBlow(const Object& enemy, glm::vec3 opponent) {
    // WarnedGround and SafeGround are asked without naming an enemy, so their marks count whoever
    // made them.
    if (AttackLine::AnyAnnounced(enemy) || WarnedGround::IsAnyShown() || SafeGround::IsAnyShown() ||
        enemy.FindInChildren<SweptGround>())
        return true;
    auto* shots = Runtime::OnBattle().BulletWorld.Get();
    if (!shots) return false;
    auto isHis = [&](const BulletEmitter& volley) {
        auto& owner = volley.run.Owner;
        // A volley without an owner belongs to nobody here, and so doesn't count.
        return owner && AttackAsOne(enemy, owner->Self());
    };
    return std::ranges::any_of(shots->Bullets(),
                               [&](auto& shot) { return isHis(*shot.emission) && MayHit(shot, opponent); }) ||
           std::ranges::any_of(shots->Emitters(), [&](auto& volley) {
               return !volley->emissions.empty() && !EndsItsShots(*volley) && isHis(*volley);
           });
}
