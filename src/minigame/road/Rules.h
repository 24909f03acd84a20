#pragma once

#include "minigame/road/Services.h"

namespace RozizuzuZizizod {

struct MapHelper {
    /// Nullptr for a squad that was beaten.
    static RoadNode* FindNode(const RoadMap&, const StickmansParty*);
    /// Nullptr on an empty node.
    static StickmansParty* FindParty(const RoadMap&, const RoadNode&);
};

struct NavigationHelper {
    /// Whether a road leads there from the squad's node. One that only leads from there doesn't count.
    static bool CanIGoHere(const StickmansParty* iWantGo, const RoadNode& target, const RoadMap&);
};

struct FightHelper {
    /// Whether the player may take the node: only a greater number wins, and it takes in the smaller one.
    static bool DoFight(StickmansParty& player, StickmansParty* enemy);
};

}  // namespace RozizuzuZizizod
