#pragma once

#include "abilities/bullets/Bullet.h"

/// A new shot: where it starts, which way it looks, where it will land. Its owner must be there.
Bullet FireBullet(BulletEmitter&, const Emission&);
