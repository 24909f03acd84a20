#pragma once

#include <set>

#include "state/gear/EquipData.h"

/// Three pieces of one gear and one quality make one of the next quality, on the highest of their levels.
struct Fusing {
    static constexpr std::size_t piecesNeeded = 3;

    /// What pieces must share.
    using Kind = std::pair<std::string, GearQuality>;
    static Kind KindOf(const EquipGear& piece) { return {piece.gear->id, piece.properties.quality}; }
    /// Its quality isn't the highest that fusing leads to.
    static bool CanRise(const EquipGear&);

    /// The kinds of which there are enough among these.
    static std::set<Kind> ReadyKinds(const EquipData::Gears&);
    /// Each kind together, those that are ready first; otherwise in the order in which they come.
    static EquipData::Gears ReadyFirst(const EquipData::Gears&);
    static int LevelOfResult(const EquipData::Gears& pieces);

    /// The player has the result in place of the pieces, in one change of his state. False when one of them isn't his
    /// any more; then nothing happens.
    static bool Replace(const EquipData::Gears& pieces, std::shared_ptr<EquipGear> result);
};
