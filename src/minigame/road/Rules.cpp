/*
 * Answers who stands where, whether a move is allowed, and who wins a fight. The map of nodes and
 * holders is the shared source: DoFight reads it but doesn't change it, so the caller must move
 * the winner afterwards.
 */
#include "minigame/road/Rules.h"

#include <algorithm>

#include "minigame/road/RoadNode.h"
#include "minigame/road/StickmansParty.h"
#include "minigame/squad/PartyView.h"

namespace RozizuzuZizizod {

RoadNode* MapHelper::FindNode(const RoadMap& map, const StickmansParty* party) {
    // Without the test for null, a null squad would match the first empty node.
    for (auto& [node, holder] : map)
        if (party && holder == party) return node.Get();
    return nullptr;
}

StickmansParty* MapHelper::FindParty(const RoadMap& map, const RoadNode& wanted) {
    for (auto& [node, holder] : map)
        if (node == &wanted) return holder.Get();
    return nullptr;
}

bool NavigationHelper::CanIGoHere(const StickmansParty* iWantGo, const RoadNode& target, const RoadMap& map) {
    auto* here = MapHelper::FindNode(map, iWantGo);
    return here && here->LeadsTo(target);
}

bool FightHelper::DoFight(StickmansParty& player, StickmansParty* enemy) {
    if (!enemy) return true;
    player.myEnemy = enemy;
    enemy->myEnemy = &player;
    enemy->AmILeft = !player.AmILeft;
    int &ours = player.StickmanPartyData.Count, theirs = enemy->StickmanPartyData.Count;
    bool wins = ours > theirs;
    // The enemy must still be on the map here, or there is no node to refer to.
    auto& node = *MapHelper::FindNode(Runtime::Services().GamePlay.Map, enemy);
    player.PartyView->ShowFight(wins, node);
    enemy->PartyView->ShowFight(!wins, node);
    // Writes through the reference: 7 against 5 leaves 12, while 5 against 5 is a defeat and
    // leaves 0. The enemy's number isn't changed.
    ours = wins ? ours + theirs : 0;
    ++(wins ? player : *enemy).ViewIndex;
    return wins;
}

}  // namespace RozizuzuZizizod
