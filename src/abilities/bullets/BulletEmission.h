#pragma once

#include "abilities/bullets/Bullet.h"

/// Notes how they stand, for the next frame's shots. Of one who is gone, what was last seen holds.
void SeeOwnerAndTarget(BulletEmitter&);

/// Its shots in flight are to end: it was stopped, or its owner fell in the middle of a volley that dies with him.
bool EndsItsShots(const BulletEmitter&);

/// What is to be fired now: nothing once the time is up, or whoever fires is dead and shouldn't go on.
std::vector<Emission> TakeDue(BulletEmitter&);

/// A new shot: where it starts, which way it looks, where it will land.
Bullet FireBullet(BulletEmitter&, const Emission&);
