#pragma once

#include <set>

#include "state/gear/EquipData.h"

/// Fuses three pieces of the same gear and quality into one of the next quality, with the highest of their levels.
struct Fusing {
    static constexpr std::size_t piecesNeeded = 3;

    /// Gear and quality, the same for all pieces that are fused.
    using Kind = std::pair<std::string, GearQuality>;
    static Kind KindOf(const EquipGear& piece) { return {piece.gear->id, piece.properties.quality}; }
    /// Whether there is a higher quality for it.
    static bool CanRise(const EquipGear&);

    /// The kinds of which there are enough pieces.
    static std::set<Kind> ReadyKinds(const EquipData::Gears&);
    /// Groups the pieces by kind, those that can be fused first; otherwise keeps their order.
    static EquipData::Gears ReadyFirst(const EquipData::Gears&);
    static int LevelOfResult(const EquipData::Gears& pieces);

    /// Replaces the pieces by the result, in one change of the player's state. False, without a change, when the player
    /// doesn't own one of them any more.
    static bool Replace(const EquipData::Gears& pieces, std::shared_ptr<EquipGear> result);
};
