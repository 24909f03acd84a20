#pragma once

#include "minigame/road/Services.h"

namespace RozizuzuZizizod {

struct MapHelper {
    /// Nullptr for a beaten squad.
    static RoadNode* FindNode(const RoadMap&, const StickmansParty*);
    /// Nullptr when there is no squad on the node.
    static StickmansParty* FindParty(const RoadMap&, const RoadNode&);
};

struct NavigationHelper {
    /// Whether a road leads from the squad's node to the target. A one-way road in the other direction doesn't count.
    static bool CanIGoHere(const StickmansParty* iWantGo, const RoadNode& target, const RoadMap&);
};

struct FightHelper {
    /// Whether the player wins the node: only the squad with the higher number wins, and the loser's number is added to
    /// it.
    static bool DoFight(StickmansParty& player, StickmansParty* enemy);
};

}  // namespace RozizuzuZizizod
