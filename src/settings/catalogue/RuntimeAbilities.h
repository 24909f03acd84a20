#pragma once

#include "settings/catalogue/Ability.h"

/// Abilities that are started by reviving, gear and hazards, not by the player.
struct RuntimeAbilities {
    std::shared_ptr<Ability> unbreakableRevive, walkThroughWallsRevive, unbreakableExtraLife;
    // Gear
    std::shared_ptr<Ability> inFire, inSlow, closeRangeImpactOnHit, closeRangeImpactOnShot;
    std::shared_ptr<Ability> gearDamageReflection, gearDamageReflectionBoss;
    // Hazards
    std::shared_ptr<Ability> lazer, mineEnchantment, trapEnchantment;

    FIELDS(RuntimeAbilities, unbreakableRevive, walkThroughWallsRevive, unbreakableExtraLife, inFire, inSlow,
           closeRangeImpactOnHit, closeRangeImpactOnShot, gearDamageReflection, gearDamageReflectionBoss, lazer,
           mineEnchantment, trapEnchantment)
};
