#pragma once

#include "sound/modules/AbilitySoundsManager.h"
#include "sound/modules/EnemySoundsManager.h"
#include "sound/modules/ObstacleSoundsManager.h"
#include "sound/modules/PlayerSoundsManager.h"

class Combat;
enum class GearType;

/// The course of a battle: its phases, jingles, gates and pick-ups. It also holds the player's two volumes.
class GameplaySoundsManager : public SoundsManagerModule {
public:
    explicit GameplaySoundsManager(const Shared&);

    void ToggleMusicVolume(bool isEnabled) const;
    void ToggleFxVolume(bool isEnabled) const;
    void TempMuteVolume() const;  ///< for an ad
    void RestoreVolume() const;   ///< as the player's settings say

    /// A hit that is allowed starts the next cooldown of its key.
    bool IsHitAllowedByCooldown(const std::string& key);
    /// He lives, and no fighter of his name was heard just now.
    bool IsHitHeard(const Combat&);

    // They hear a channel in this order, and before this module.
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
