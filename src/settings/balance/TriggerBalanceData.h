/*
 * Describes an event as a set of fields, where an empty text, false or an absent value is the
 * default.
 */
#pragma once

#include <optional>
#include <string>

#include "engine/data/Type.h"

/// The event of the game that fires a trigger.
struct TriggerBalanceData {
    std::string heroPurchased;
    bool notEnoughEnergy = false;
    std::string uiElementClicked;
    bool dungeonOpened = false, canFirstHeroUpgrade = false;
    // These have three states: absent, false and true. A plain bool couldn't tell a false that was
    // given from a missing value.
    std::optional<bool> mainMenuLoaded, mainMenuFree;
    bool abilityPickedUp = false, anyPurchase = false, afterResourcesReward = false;
    std::optional<bool> heroUpgrade, gearUpgrade, gearFuse;
    FIELDS(TriggerBalanceData, heroPurchased, notEnoughEnergy, uiElementClicked, dungeonOpened, canFirstHeroUpgrade,
           mainMenuLoaded, mainMenuFree, abilityPickedUp, anyPurchase, afterResourcesReward, heroUpgrade, gearUpgrade,
           gearFuse)
};
