#pragma once

#include <string>
#include <vector>

#include "ui/widgets/input/UIMarker.h"

// These components place markers on objects that exist only once a list is filled. A TutorialExecutor calls them.

/// Marks the first child of its object, as soon as there is one.
class UIMarkerToFirstChild : public Component {
public:
    std::string Id;
    ::InteractionType InteractionType = ::InteractionType::Click;

    void Execute();

    FIELDS(UIMarkerToFirstChild, Id, InteractionType)
    CALLS(Execute)
};

/// Places the marker "equipUpgradeTarget" on a piece of gear that can be upgraded.
class UIMarkerToUpgradeableGearItem : public Component {
public:
    std::vector<Ref<Object>> m_containers;

    void Execute();

    FIELDS(UIMarkerToUpgradeableGearItem, m_containers)
    CALLS(Execute)
};

/// Places markers on the first pieces of gear that can be fused with each other: "fuseTarget0", "fuseTarget1" and so
/// on.
class UIMarkersToFuseableGearItems : public Component {
public:
    void Execute();

    FIELDS(UIMarkersToFuseableGearItems)
    CALLS(Execute)
};
