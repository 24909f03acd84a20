/*
 * Groups the sounds of the user interface into one struct, which SoundConfig holds as
 * uiSoundConfig. They come from the SoundConfig alone: its OnLoad merges records for enemies,
 * heroes, abilities, obstacles and worlds, but nothing for this struct. An event that is left
 * empty is silent, because SoundsManager skips empty events.
 */
#pragma once

#include "engine/sound/SoundEvent.h"

/// The sounds of screens, popups and widgets.
struct UISoundConfig {
    // A loop and its stop, such as tickingLoop and tickingLoopStop, are two separate events, so
    // each has a sound of its own to fill in.
    SoundEvent jingleDefeat, jingleVictory, defaultTap, tickingLoop, tickingLoopStop, countDown, buttonAppears,
        coinCollect, keyCollect, worldSwipe, worldSelect, hardModeEnable, normalModeEnable, menuMusicStart,
        menuMusicStop, itemUpgrade, chainMail, newItem, upgrateButtonTap, attackUpgrade, levelUpgrade, healthUpgrade,
        newAbility, epicGearReward, jewelryGear, socksGear, scroll, abilitySpin, abilityClick, collectButtonTap,
        levelEndCoins, levelEndKeys, rouletteSpawn, rouletteSpin, rouletteSpinNext, rouletteCoins, rouletteGems,
        rouletteKeys, rouletteReceipts, rouletteOther, rouletteDisappear, chestOpen, chestDrop, chestJump,
        chestJumpModal, tokenHeroAppears, cardAppears, chestToken, chestTokenToProgressBar, specialOfferCard,
        specialOfferBag, specialOfferHero, specialOfferChest, specialOfferBuy, coinIncrement, coinIncrementStop,
        gemIncrement, gemIncrementStop, coinCollectStageReward, gemCollectStageReward, keyCollectStageReward,
        coinCollectBuy, gemCollectBuy;

    // The macro gets only the names that are written here, so a new event must be added to this
    // list as well as to the declaration above. The spelling has to be the same in both, as with
    // upgrateButtonTap.
    FIELDS(UISoundConfig, jingleDefeat, jingleVictory, defaultTap, tickingLoop, tickingLoopStop, countDown,
           buttonAppears, coinCollect, keyCollect, worldSwipe, worldSelect, hardModeEnable, normalModeEnable,
           menuMusicStart, menuMusicStop, itemUpgrade, chainMail, newItem, upgrateButtonTap, attackUpgrade,
           levelUpgrade, healthUpgrade, newAbility, epicGearReward, jewelryGear, socksGear, scroll, abilitySpin,
           abilityClick, collectButtonTap, levelEndCoins, levelEndKeys, rouletteSpawn, rouletteSpin, rouletteSpinNext,
           rouletteCoins, rouletteGems, rouletteKeys, rouletteReceipts, rouletteOther, rouletteDisappear, chestOpen,
           chestDrop, chestJump, chestJumpModal, tokenHeroAppears, cardAppears, chestToken, chestTokenToProgressBar,
           specialOfferCard, specialOfferBag, specialOfferHero, specialOfferChest, specialOfferBuy, coinIncrement,
           coinIncrementStop, gemIncrement, gemIncrementStop, coinCollectStageReward, gemCollectStageReward,
           keyCollectStageReward, coinCollectBuy, gemCollectBuy)
};
