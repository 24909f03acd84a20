#pragma once

#include "abilities/bullets/Bullet.h"

/// What is to be fired now. Once the time is up, or whoever fires is gone or dead and shouldn't go on, nothing is left.
std::vector<Emission> TakeDue(BulletEmitter&);

/// A new shot: where it starts, which way it looks, where it will land. Its owner must be there.
Bullet FireBullet(BulletEmitter&, const Emission&);
