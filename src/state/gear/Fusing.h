#pragma once

#include <set>

#include "state/gear/EquipData.h"

/// Fuses three pieces of the same gear and quality into one of the next quality, with the highest of their levels.
struct Fusing {
    static constexpr std::size_t piecesNeeded = 3;

    /// Gear and quality. Only pieces of the same kind can be fused.
    using Kind = std::pair<std::string, GearQuality>;
    static Kind KindOf(const EquipGear& piece) { return {piece.gear->id, piece.properties.quality}; }
    /// Whether the gear can get a higher quality. A remote flag can limit the highest one.
    static bool CanRise(const EquipGear&);

    /// The kinds of which there are enough pieces to fuse.
    static std::set<Kind> ReadyKinds(const EquipData::Gears&);
    /// Groups the pieces by kind, those that can be fused first; otherwise keeps their order.
    static EquipData::Gears ReadyFirst(const EquipData::Gears&);
    static int LevelOfResult(const EquipData::Gears& pieces);

    /// Replaces the pieces by the result, in one change of the player's state. If the player doesn't own one of them
    /// any more, returns false and changes nothing.
    static bool Replace(const EquipData::Gears& pieces, std::shared_ptr<EquipGear> result);
};
