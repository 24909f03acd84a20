#pragma once

#include "engine/draw/arena/IconView.h"
#include "engine/ui/pointer/PointerEvents.h"
#include "minigame/road/StickmanPartyData.h"

namespace RozizuzuZizizod {

/// A place on the map, with the squad that starts there. Pressing it sends the player's squad to it.
class RoadNode : public Component, public IPointerDown {
public:
    /// The nodes to which roads lead; a road is one-way unless the other node lists this one too.
    std::vector<Ref<RoadNode>> NextNodes;
    StickmanPartyData NodeSettings;
    Ref<IconView> CircleShine;  ///< a ring in the colour of the node's squad; its scale sets where an attacker stops
    Ref<IconView> CircleBase;

    const std::vector<Ref<RoadNode>>& GetNextNodes() const { return NextNodes; }
    bool LeadsTo(const RoadNode&) const;
    void HandleClick();
    void CheckShine();
    void CheckBaseColor();

    void OnStart() override;
    void OnPointerDown(PointerEvent&) override { HandleClick(); }

    FIELDS(RoadNode, NextNodes, NodeSettings, CircleShine, CircleBase)
};

}  // namespace RozizuzuZizizod
