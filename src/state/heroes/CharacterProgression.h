#pragma once

#include "core/events/ReactiveProperty.h"
#include "state/heroes/PlayerSettingsSync.h"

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
    /// Pay and rise by one, or say why not.
    CanUpgradeHeroResult UpgradeLevelIntent();
    CanUpgradeRatingResult UpgradeRatingIntent();
    /// The saved state has changed below it.
    void Reload();
};
