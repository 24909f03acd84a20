/*
 * Offers one function for each sound that the UI asks for. Most are one-liners that post a fixed
 * event from `uiConfig`; those that choose by an argument are defined in the source file. Nothing
 * is remembered between calls except the routine in `counting`, which ends the counting sound of a
 * currency.
 */
#pragma once

#include <optional>

#include "engine/flow/Routine.h"
#include "sound/modules/SoundsManagerModule.h"

// Declaring these enums without their values is enough to pass them by value, and keeps their
// headers out of the files that include this one. The underlying type is `int` and has to stay the
// same in the definitions.
enum class GearType;
enum class ResourceType;
enum class RewardType;
enum class SpecialOfferCategory;

// The moments of opening a chest at which a screen may ask for a sound. A value gets its sound
// from the table in PlayLootBoxSound().
enum class LootBoxSoundItem {
    ChestOpen,
    ChestFall,
    ChestJump,
    ChestJumpMap,
    ChestLoop,
    GearScreen,
    PowerTokensScreen,
    PowerTokensHeroAppears,
    PieceToBar,
    PieceToSlides,
    ProgressBar,
    UpgradeAvailable,
    ResultItemAppears
};
// Repeats the enumerators in the order of the enum, so a new one has to be added in both places.
NAMES(LootBoxSoundItem, ChestOpen, ChestFall, ChestJump, ChestJumpMap, ChestLoop, GearScreen, PowerTokensScreen,
      PowerTokensHeroAppears, PieceToBar, PieceToSlides, ProgressBar, UpgradeAvailable, ResultItemAppears)

/// Plays the sounds of screens, popups and widgets, which call these functions themselves.
class UISoundsManager : public SoundsManagerModule {
public:
    using SoundsManagerModule::SoundsManagerModule;
    // Refers to the shared config and copies nothing. The base class is constructed first, so
    // `config` is already set when this initializer runs.
    const UISoundConfig& uiConfig = config.uiSoundConfig;

    void PlayDefaultBtnClick() const { PlaySoundByEvent(uiConfig.defaultTap); }
    void PlayGearUpgrade() const { PlaySoundByEvent(uiConfig.itemUpgrade); }
    // `chainMail` is also played by PlayGearSelect() for hats and pants and by PlayLootBoxSound()
    // for the gear screen, so another sound in the config changes all of them.
    void PlayGearEquip() const { PlaySoundByEvent(uiConfig.chainMail); }
    void PlayNewGearOpen() const { PlaySoundByEvent(uiConfig.newItem); }
    void PlayScrollSelect() const { PlaySoundByEvent(uiConfig.scroll); }
    void PlayEpicGearReward() const { PlaySoundByEvent(uiConfig.epicGearReward); }
    void PlayHeroUpgradeBtnClick() const { PlaySoundByEvent(uiConfig.upgrateButtonTap); }
    void PlayHeroUpgradeAttack() const { PlaySoundByEvent(uiConfig.attackUpgrade); }
    void PlayHeroUpgradeDefence() const { PlaySoundByEvent(uiConfig.levelUpgrade); }
    void PlayHeroUpgradeHP() const { PlaySoundByEvent(uiConfig.healthUpgrade); }
    void PlayNewAbility() const { PlaySoundByEvent(uiConfig.newAbility); }
    void PlayAbilityChoiceSpin() const { PlaySoundByEvent(uiConfig.abilitySpin); }
    void PlayAbilityChoiceClick() const { PlaySoundByEvent(uiConfig.abilityClick); }
    void PlayCollectButtonClick() const { PlaySoundByEvent(uiConfig.collectButtonTap); }
    void PlayTicking() const { PlaySoundByEvent(uiConfig.tickingLoop); }
    // The loop is ended by an event of its own that is played like a sound, not by
    // StopSoundByEvent().
    void StopTicking() const { PlaySoundByEvent(uiConfig.tickingLoopStop); }
    void PlayTimerChange() const { PlaySoundByEvent(uiConfig.countDown); }
    void PlayUIElementAppear() const { PlaySoundByEvent(uiConfig.buttonAppears); }
    void PlayJingleVictory() const { PlaySoundByEvent(uiConfig.jingleVictory); }
    void PlayJingleDefeat() const { PlaySoundByEvent(uiConfig.jingleDefeat); }
    void PlayRouletteSpawn() const { PlaySoundByEvent(uiConfig.rouletteSpawn); }
    void PlayRouletteSpin() const { PlaySoundByEvent(uiConfig.rouletteSpin); }
    void PlayRouletteSpinNext() const { PlaySoundByEvent(uiConfig.rouletteSpinNext); }
    void PlayRouletteDisappear() const { PlaySoundByEvent(uiConfig.rouletteDisappear); }
    void PlayWorldSwipe() const { PlaySoundByEvent(uiConfig.worldSwipe); }
    void PlaySelectWorld() const { PlaySoundByEvent(uiConfig.worldSelect); }
    // Posts the same event with which PlayMenuWorldSound() begins, but starts no new music.
    void StopMenuWorldSound() const { PlaySoundByEvent(uiConfig.menuMusicStop); }
    void PlaySpecialOfferCard() const { PlaySoundByEvent(uiConfig.specialOfferCard); }
    void PlaySpecialOfferBuy() const { PlaySoundByEvent(uiConfig.specialOfferBuy); }

    void PlayRefusal() const;  ///< the player has tapped something that isn't available
    void PlayLootBoxSound(LootBoxSoundItem) const;
    void PlayRouletteReward(std::optional<RewardType>) const;
    void PlayMenuWorldSound(WorldType) const;
    void PlayGearSelect(GearType) const;
    void PlayHardModeEnabledToggle(bool nextEnabled) const;
    void PlaySpecialOfferOpen(SpecialOfferCategory) const;
    void PlayResourceIncrementStart(ResourceType);  ///< the sound stops after a second at the latest
    void PlayResourceIncrementStop(ResourceType) const;
    void PlayResourceStageReward(RewardType) const;
    void PlayResourceBuy(ResourceType) const;
    void PlayLevelEndResource(RewardType) const;

    /// EnterPause() makes the music quieter while popups are open. ExitPause() restores it at once, however often
    /// EnterPause() was called.
    void EnterPause() const;
    void ExitPause() const;

private:
    // `type` is passed by value, so the coroutine has its own copy after the caller has returned.
    Routine StopAfterASecond(ResourceType) const;

    // Holds the routine that PlayResourceIncrementStart() begins, which uses `this` after its
    // wait. As the last member it is destroyed first, while `uiConfig` and the base class still
    // exist.
    RoutineOwner counting;
};
