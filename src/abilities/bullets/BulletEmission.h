#pragma once

#include "abilities/bullets/Bullet.h"

/// Updates the emitter's copy of its owner's and target's state, for the shots of the next frame. For one that is
/// destroyed, the last state is kept.
void UpdateOwnerAndTarget(BulletEmitter&);

/// Whether the shots in flight must end: the run was stopped, or the owner died during a volley that ends with the
/// owner.
bool EndsItsShots(const BulletEmitter&);

/// Removes and returns the shots that must be fired now. There are none when the time is up, or when the owner is dead
/// and the ability's `ownerDieAction` forbids them.
std::vector<Emission> TakeDueShots(BulletEmitter&);

/// Creates a shot: its position, direction and landing point.
Bullet FireBullet(BulletEmitter&, const Emission&);
