/*
 * Builds the two sides as mirror images: the layer of one is the target layer of the other.
 */
#include "battle/actors/combat/BattleSide.h"

#include <fmt/format.h>

#include "engine/world/Layers.h"

// Members are initialised in the order of their declaration, so AbilityTargetLayerMask must stay
// declared before CollisionLayerMask, which is built from it.
BattleSide::BattleSide(const char* layer, const char* targetLayer)
    : Layer(Layers::Named(layer)),
      CollisionLayerTarget(Layers::Named(targetLayer)),
      AbilityTargetLayerMask(Layers::Mask({"LevelWall", "Wall", targetLayer})),
      CollisionLayerMask(AbilityTargetLayerMask | Layers::Mask({"Floor"})),
      CollisionLayerMaskTarget(Layers::Mask({targetLayer})) {}

const BattleSide& BattleSide::Player1() {
    static const BattleSide side("Player", "Enemy");
    return side;
}

const BattleSide& BattleSide::Enemy() {
    static const BattleSide side("Enemy", "Player");
    return side;
}

std::string BattleSide::ToString() const {
    return fmt::format("BattleSide[{}]", Layers::NameOf(Layer));
}
