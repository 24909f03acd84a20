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

/// Marks a piece that can be upgraded as "equipUpgradeTarget".
class UIMarkerToUpgradeableGearItem : public Component {
public:
    std::vector<Ref<Object>> m_containers;

    void Execute();

    FIELDS(UIMarkerToUpgradeableGearItem, m_containers)
    CALLS(Execute)
};

/// Marks the first pieces that can be fused with each other as "fuseTarget0", "fuseTarget1" and so on.
class UIMarkersToFuseableGearItems : public Component {
public:
    void Execute();

    FIELDS(UIMarkersToFuseableGearItems)
    CALLS(Execute)
};
