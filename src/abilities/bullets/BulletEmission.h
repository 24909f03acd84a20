#pragma once

#include "abilities/bullets/Bullet.h"

/// Copies the current state of owner and target to the emitter, for the next frame. If one of them has been
/// destroyed, its last state is kept.
void UpdateOwnerAndTarget(BulletEmitter&);

/// Whether the flying shots must end. That is so when the ability was cancelled, or when its owner has died before all
/// shots were fired and `ownerDieAction` is `Destroy`.
bool EndsItsShots(const BulletEmitter&);

/// Removes those shots from `emissions` that must be fired now, and returns them. Returns none when the ability's time
/// is up, or when the owner is dead and `ownerDieAction` forbids further shots.
std::vector<Emission> TakeDueShots(BulletEmitter&);

/// Creates a shot, with its position, direction and landing point.
Bullet FireBullet(BulletEmitter&, const Emission&);
