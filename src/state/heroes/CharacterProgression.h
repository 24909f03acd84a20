#pragma once

#include "core/events/ReactiveProperty.h"
#include "state/heroes/PlayerSettingsSync.h"

class FloatVariable;

/// The player's progress with one hero. Setting `level` or `rating` saves it and notifies the subscribers.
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

    /// These functions pay for the next level or rank, or return why that isn't possible.
    CanUpgradeHeroResult UpgradeLevelIntent();
    CanUpgradeRatingResult UpgradeRatingIntent();
    /// Updates this object after the saved state was replaced.
    void Reload();

private:
    void FillData();
    void Subscribe();
    void PayOffUpgradeLevel();
    void PayOffUpgradeRating();
};
