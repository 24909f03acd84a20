#pragma once

#include "sound/modules/AbilitySoundsManager.h"
#include "sound/modules/EnemySoundsManager.h"
#include "sound/modules/ObstacleSoundsManager.h"
#include "sound/modules/PlayerSoundsManager.h"

class Combat;
enum class GearType;

/// Plays the sounds for events of a battle: its phases, jingles, gates and pick-ups. Also applies the player's two
/// switches, for music and for sound effects.
class GameplaySoundsManager : public SoundsManagerModule {
public:
    explicit GameplaySoundsManager(const Shared&);

    void ToggleMusicVolume(bool isEnabled) const;
    void ToggleFxVolume(bool isEnabled) const;
    void TempMuteVolume() const;  ///< mutes all sounds during an ad
    void RestoreVolume() const;   ///< restores the player's volume settings

    /// Returns whether a hit sound may be played now. If so, the cooldown for this key starts again.
    bool IsHitAllowedByCooldown(const std::string& key);
    /// Returns whether a hit on this fighter should be heard. It isn't if the fighter is dead, or if a fighter of the
    /// same name had a hit sound just before.
    bool IsHitHeard(const Combat&);

    // These modules subscribe to events in this order, and before GameplaySoundsManager, so their sounds start first.
    AbilitySoundsManager Ability;
    ObstacleSoundsManager Obstacle;
    PlayerSoundsManager Player;
    EnemySoundsManager Enemy;

private:
    void SetPhase(std::string_view) const;
    const SoundEvent& PickupOf(GearType) const;

    const GameplaySoundConfig& config;
    std::unordered_map<std::string, std::int64_t> lastHitEvent;
};
