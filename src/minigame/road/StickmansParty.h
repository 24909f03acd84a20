#pragma once

#include "engine/world/Object.h"
#include "minigame/road/StickmanPartyData.h"

namespace RozizuzuZizizod {

class PartyView;
class RoadNode;

/// A squad on the map. Only the player's squad moves and changes its look.
class StickmansParty : public Component {
public:
    Ref<StickmansParty> myEnemy;               ///< the squad that this squad fought last
    RozizuzuZizizod::PivotSchema PivotSchema;  ///< the positions of this squad's figures in that fight
    RozizuzuZizizod::StickmanPartyData StickmanPartyData;
    Ref<RozizuzuZizizod::PartyView> PartyView;  ///< null once the squad's defeat has been shown
    int ViewIndex = 0;                          ///< index of the squad's present look, raised by each win
    int LastViewIndex = -1, LastCount = 0;      ///< the look and the number that are now on the screen
    bool AmILeft = false;                       ///< whether the squad stands on the left in a fight

    bool IsPlayers() const { return StickmanPartyData.BattleSide == BattleSide::Player; }
    /// The node on which it stands; nullptr for a beaten squad.
    RoadNode* Node() const;

    void Go(RoadNode&);
    /// The offset from a node's centre to the place where this squad stops to fight there.
    glm::vec3 Pivot(const RoadNode&) const;
    /// Shows the new look and counts up to the new number.
    void OnNextView(bool isRespawn);
    void RespawnView(bool isRespawn);

    void OnStart() override;

private:
    void TakeSide(bool isLeft);
    void Arrive(RoadNode&, StickmansParty* enemy);
};

}  // namespace RozizuzuZizizod
