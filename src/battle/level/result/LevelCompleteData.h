#pragma once

#include "battle/actors/drops/PickedDrop.h"
#include "core/events/SectionResult.h"

/// The result of a level, or of a death after which the hero may be revived.
struct LevelCompleteData {
    bool isQuit = false;  ///< the battle was given up
    bool isWin = false;
    bool isNewWorldUnlocked = false;
    int coins = 0, energy = 0, keys = 0;  ///< the reward
    bool x2Allowed = false;               ///< an ad may double the reward
    bool isAllowRevive = false;           ///< if at least one of the next two is allowed
    bool isAdReviveAllowed = false, isGemReviveAllowed = false;
    bool isFreeRevive = false;  ///< the player's first revive ever costs nothing
    int currentChapter = 0;     ///< the level's number, from 1
    int stageReached = 0;       ///< the section's, from 1
    bool isNewBest = false;     ///< the player hadn't come that far in this mode before
    PickedDrop pickedDrop{};    ///< the player has its gear and receipts already
};

/// What the player chooses on the result screen.
enum class AfterLevelCompleteAction { skipRevive, collect, revive, adRevive, collectX2 };
