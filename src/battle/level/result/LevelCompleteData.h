#pragma once

#include "battle/actors/drops/PickedDrop.h"
#include "core/events/SectionResult.h"

/// The end of a level, or a death that can still be taken back.
struct LevelCompleteData {
    bool isQuit = false;  ///< by the player's wish, without a result
    bool isWin = false;
    bool isNewWorldUnlocked = false;
    int coins = 0, energy = 0, keys = 0;  ///< what he gets
    bool x2Allowed = false;               ///< an ad may double it
    bool isAllowRevive = false;           ///< by one of these two
    bool isAdReviveAllowed = false, isGemReviveAllowed = false;
    bool isFreeRevive = false;  ///< the first one ever costs nothing
    int currentChapter = 0;     ///< the level's number, from 1
    int stageReached = 0;       ///< the section's, from 1
    bool isNewBest = false;     ///< nobody came that far in this mode before
    PickedDrop pickedDrop{};    ///< gear and receipts are his already
};

/// What the player chooses when he sees it.
enum class AfterLevelCompleteAction { skipRevive, collect, revive, adRevive, collectX2 };
