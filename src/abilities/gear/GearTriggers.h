#pragma once

#include "engine/base/Disposable.h"

class IAbilityEnemy;
class IAbilityEnvironment;

/// Gear effects that do more than raise a stat. `value` is the strength of the effect. Each
/// lasts until its handle is disposed.
namespace GearTriggers {

Handle ChanceToBurn(float value, IAbilityEnvironment&, IAbilityEnemy& owner);
Handle ChanceToSlow(float value, IAbilityEnvironment&, IAbilityEnemy& owner);
Handle CloseRangeImpactOnHit(float value, IAbilityEnvironment&, IAbilityEnemy& owner);
Handle CloseRangeImpactOnHitSelf(float value, IAbilityEnvironment&, IAbilityEnemy& owner);
Handle CloseRangeImpactOnShot(float value, IAbilityEnvironment&, IAbilityEnemy& owner);
Handle CoinsDrop(float value, IAbilityEnvironment&, IAbilityEnemy& owner);
Handle DamageReduce(float value, IAbilityEnvironment&, IAbilityEnemy& owner);
Handle DamageReduceBoss(float value, IAbilityEnvironment&, IAbilityEnemy& owner);
Handle DamageReflection(float value, IAbilityEnvironment&, IAbilityEnemy& owner);
Handle DamageReflectionBoss(float value, IAbilityEnvironment&, IAbilityEnemy& owner);
Handle ShootAround(float value, IAbilityEnvironment&, IAbilityEnemy& owner);
Handle SoulDrain(float value, IAbilityEnvironment&, IAbilityEnemy& owner);

}  // namespace GearTriggers
