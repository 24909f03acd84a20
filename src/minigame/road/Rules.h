#pragma once

#include "minigame/road/Services.h"

namespace RozizuzuZizizod {

struct MapHelper {
    /// The node on which the squad stands; nullptr for a beaten squad.
    static RoadNode* FindNode(const RoadMap&, const StickmansParty*);
    /// The squad on the node, or nullptr.
    static StickmansParty* FindParty(const RoadMap&, const RoadNode&);
};

struct NavigationHelper {
    /// Whether a road leads from the squad's node to the target. A one-way road in the other direction doesn't count.
    static bool CanIGoHere(const StickmansParty* iWantGo, const RoadNode& target, const RoadMap&);
};

struct FightHelper {
    /// Lets the player's squad fight for a node, and returns whether it wins. It needs the higher number to win, and
    /// then adds the enemy's number to its own.
    static bool DoFight(StickmansParty& player, StickmansParty* enemy);
};

}  // namespace RozizuzuZizizod
