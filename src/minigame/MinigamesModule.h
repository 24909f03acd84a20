#pragma once

/// Leads from a battle into a small game and back.
class MinigamesModule {
public:
    bool IsLastAbilityFromMinigame = false;  ///< until the statistics have heard of it
};
