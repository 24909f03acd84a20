#pragma once

#include "engine/world/Object.h"
#include "minigame/road/StickmanPartyData.h"

namespace RozizuzuZizizod {

class PartyView;
class RoadNode;

/// A squad on the map. Only the player's moves, and only his changes its look.
class StickmansParty : public Component {
public:
    Ref<StickmansParty> myEnemy;               ///< the one that it fought last
    RozizuzuZizizod::PivotSchema PivotSchema;  ///< its places in that fight
    RozizuzuZizizod::StickmanPartyData StickmanPartyData;
    Ref<RozizuzuZizizod::PartyView> PartyView;  ///< gone when it was beaten
    int ViewIndex = 0;                          ///< its look, one further with each win
    int LastViewIndex = -1, LastCount = 0;      ///< what is shown of it
    bool AmILeft = false;                       ///< of its opponent

    bool IsPlayers() const { return StickmanPartyData.BattleSide == BattleSide::Player; }
    /// Nullptr for an enemy who was beaten.
    RoadNode* Node() const;

    void Go(RoadNode&);
    /// From a node's middle to where this squad stops before it.
    glm::vec3 Pivot(const RoadNode&) const;
    /// Shows its new look and counts its number up.
    void OnNextView(bool isRespawn);
    void RespawnView(bool isRespawn);

    void OnStart() override;

private:
    void TakeSide(bool isLeft);
    void Arrive(RoadNode&, StickmansParty* enemy);
};

}  // namespace RozizuzuZizizod
