#pragma once

#include <array>
#include <string>

/// The hero's side or the enemies' side. There are just these two, so they are compared by their address.
class BattleSide {
public:
    static const BattleSide& Player1();
    static const BattleSide& Enemy();
    static std::array<const BattleSide*, 2> All() { return {&Player1(), &Enemy()}; }

    const int Layer;                        ///< of its own fighters
    const int CollisionLayerTarget;         ///< of its opponents
    const unsigned AbilityTargetLayerMask;  ///< what blocks the view to an opponent: walls, and the opponent itself
    const unsigned CollisionLayerMask;      ///< what stops its shots
    const unsigned CollisionLayerMaskTarget;

    BattleSide(const BattleSide&) = delete;
    bool operator==(const BattleSide& other) const { return this == &other; }
    std::string ToString() const;

private:
    BattleSide(const char* layer, const char* targetLayer);
};
