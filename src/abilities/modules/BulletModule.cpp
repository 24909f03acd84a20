/*
 * Runs the shots of an ability and lets other abilities improve them. Run() hands the shots to the
 * battle's BulletWorld and waits until they are over, while Modify() changes the settings of a
 * BulletModule.
 */
#include "abilities/modules/BulletModule.h"

#include <algorithm>

#include "abilities/AbilityNextGen.h"
#include "abilities/bullets/BulletWorld.h"
#include "core/Runtime.h"

Routine BulletModule::Run(AbilityExecution run) {
    auto emitter = Runtime::OnBattle().BulletWorld->Add(run);
    while (!emitter->isOver && !run.IsCancel()) co_await EndOfFrame();
    // Reached on cancelling as well, where it removes what is still there.
    emitter->destroyNow = true;
}

std::vector<Emission> BulletModule::AllEmissions() const {
    return Repeated(emissions, repeatEmission ? repeatEmissionCount : 1, repeatEmissionDelay);
}

template <class T>
static void Append(std::vector<T>& to, const std::vector<T>& more) {
    to.insert(to.end(), more.begin(), more.end());
}

// Lists grow with each addition, but the numbers for rebirth, impact and bouncing are replaced, so
// the last addition that sets them wins. Without its flag, an addition leaves those numbers alone.
void BulletAdditionModule::Modify(BulletModule& bullet) const {
    Append(bullet.executeAbilityOnCollision, executeAbilityOnCollision);
    Append(bullet.executeAbilityOnDamage, executeAbilityOnDamage);
    Append(bullet.emissions, emissions);
    if (rebornToDifferentTarget) {
        bullet.rebornToDifferentTarget = true;
        bullet.damageCoefficientAfterReborn = damageCoefficientAfterReborn;
        bullet.rebornCount = rebornCount;
    }
    if (doImpact) {
        bullet.doImpact = true;
        bullet.impactForce = impactForce;
    }
    if (bounceFromObstacles) {
        bullet.bounceFromObstacles = true;
        bullet.bounceFromObstaclesCount = bounceFromObstaclesCount;
    }
    bullet.disableDestroyAfterCollision |= disableDestroyAfterCollision;
    if (doMultiplyEmission && doMultiplyEmissionTimes > 0) MultiplyEmission(bullet);
    if (trailFx && !std::ranges::count(bullet.addedTrails, trailFx)) bullet.addedTrails.push_back(trailFx);
}

// Multiplies the rounds and rounds up: 1.5 times 3 rounds gives 5. A count stored while repeating
// is off is ignored and taken as 1.
void BulletAdditionModule::MultiplyEmission(BulletModule& bullet) const {
    float rounds = bullet.repeatEmission ? float(bullet.repeatEmissionCount) : 1;
    bullet.repeatEmissionCount = int(std::ceil(doMultiplyEmissionTimes * rounds));
    // Shots that already repeat keep their own delay.
    if (!std::exchange(bullet.repeatEmission, true)) bullet.repeatEmissionDelay = doMultiplyEmissionDelay;
}
