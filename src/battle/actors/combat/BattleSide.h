#pragma once

#include <array>
#include <string>

/// The hero's side or the enemies' side. Only these two objects exist, so sides are compared by their address.
class BattleSide {
public:
    static const BattleSide& Player1();
    static const BattleSide& Enemy();
    static std::array<const BattleSide*, 2> All() { return {&Player1(), &Enemy()}; }

    const int Layer;                        ///< the physics layer of this side's fighters
    const int CollisionLayerTarget;         ///< the physics layer of its opponents
    const unsigned AbilityTargetLayerMask;  ///< what a ray towards an opponent hits: walls, and opponents
    const unsigned CollisionLayerMask;      ///< what stops the shots of this side
    const unsigned CollisionLayerMaskTarget;

    BattleSide(const BattleSide&) = delete;
    bool operator==(const BattleSide& other) const { return this == &other; }
    std::string ToString() const;

private:
    BattleSide(const char* layer, const char* targetLayer);
};
