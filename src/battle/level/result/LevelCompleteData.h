#pragma once

#include "battle/actors/drops/PickedDrop.h"
#include "core/events/SectionResult.h"

/// The result of a level, or of a death after which the hero may be revived.
struct LevelCompleteData {
    bool isQuit = false;  ///< true: the player gave up the battle
    bool isWin = false;
    bool isNewWorldUnlocked = false;
    int coins = 0, energy = 0, keys = 0;  ///< the reward for the level
    bool x2Allowed = false;               ///< true: the player can double the reward by watching an ad
    bool isAllowRevive = false;           ///< true: at least one of the next two is true
    bool isAdReviveAllowed = false, isGemReviveAllowed = false;
    bool isFreeRevive = false;  ///< true: a revive costs nothing, because it is the player's first
    int currentChapter = 0;     ///< number of the level, from 1
    int stageReached = 0;       ///< number of the section, from 1
    bool isNewBest = false;     ///< true: the player has never come this far in this game mode
    int hpHeft = 0;             ///< always 0
    PickedDrop pickedDrop{};    ///< what the player found; gear and receipts are his already, hero parts aren't
};

/// What the player chooses on the result screen.
enum class AfterLevelCompleteAction { skipRevive, collect, revive, adRevive, collectX2 };
