#pragma once

#include <string>
#include <vector>

#include "core/GameServices.h"
#include "meta/conditions/ConditionChecker.h"
#include "state/gear/EquipGear.h"
#include "ui/screens/gear/tiles/GearItem.h"

/// Finds the tiles that the gear tutorials point at.
struct GearTiles {
    /// The first of the tiles that shows this piece of gear, or nullptr.
    static GearItem* Showing(const std::vector<GearItem*>& tiles, const std::string& gearId) {
        for (auto* tile : tiles)
            if (tile->Model() && tile->Model()->Id() == gearId) return tile;
        return nullptr;
    }

    /// The tile in `container` whose piece of gear can be upgraded, or nullptr. The condition "canUpgradeAnyGear"
    /// chooses the piece.
    static GearItem* Upgradeable(const Object& container) {
        auto result = Check("canUpgradeAnyGear");
        if (!result.IsSatisfied || result.TargetGearId.empty()) return nullptr;
        return Showing(container.FindAllInChildren<GearItem>(), result.TargetGearId);
    }

    static ConditionResult Check(const std::string& conditionId) {
        return GameServices::Instance().conditionChecker->CheckCommon(conditionId);
    }
};
