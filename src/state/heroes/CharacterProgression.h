#pragma once

#include "core/events/ReactiveProperty.h"
#include "state/heroes/PlayerSettingsSync.h"

class FloatVariable;

/// One hero as the player has him. Setting his level or rank saves it and tells everybody.
class CharacterProgression {
public:
    explicit CharacterProgression(const std::string& name);
    CharacterProgression(const CharacterProgression&) = delete;

    const std::string name;
    bool isSelected = false, isPreviewed = false;
    PlayerSettingsSync sync;
    ReactiveProperty<int> level, rating;

    bool isOpen() const { return rating.Value() > 0; }
    FloatVariable& MagicParts() const;
    int MaxRating() const { return sync.MaxRating(); }
    int MaxLevel() const { return sync.MaxLevel(); }
    int ExpToNextLevel() const { return sync.ExpToNextLevel(); }
    int ExpToNextRating() const { return sync.ExpToNextRating(); }
    int PartsToNextRating() const { return sync.MagicPartsToNextRating(); }
    CanUpgradeHeroResult CanUpgrade() const { return sync.CanUpgrade(); }
    CanUpgradeRatingResult CanUpgradeRating() const { return sync.CanUpgradeRating(); }

    /// Pay and rise by one, or say why not.
    CanUpgradeHeroResult UpgradeLevelIntent();
    CanUpgradeRatingResult UpgradeRatingIntent();
    /// The saved state has changed below it.
    void Reload();

private:
    void FillData();
    void Subscribe();
    void PayOffUpgradeLevel();
    void PayOffUpgradeRating();
};
