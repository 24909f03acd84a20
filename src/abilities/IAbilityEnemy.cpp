/*
 * Builds two helpers on the virtual functions: a list of layers from a mask, and damage from a
 * plain coefficient.
 */
#include "abilities/IAbilityEnemy.h"

std::vector<int> IAbilityEnemy::CollisionLayersTarget() const {
    std::vector<int> layers;
    // A mask of binary 1010 gives the layers 1 and 3; a mask of 0 gives an empty list.
    for (int layer = 0; layer < 32; ++layer)
        if (CollisionMaskTarget() >> layer & 1) layers.push_back(layer);
    return layers;
}

IDamageResult IAbilityEnemy::TakeDamage(const Ability& ability, IAbilityEnemy& from, float coefficient) {
    return TakeDamage(ability, from, DamageValue(coefficient, false));
}
