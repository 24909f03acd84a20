#pragma once

#include "sound/modules/AbilitySoundsManager.h"
#include "sound/modules/EnemySoundsManager.h"
#include "sound/modules/ObstacleSoundsManager.h"
#include "sound/modules/PlayerSoundsManager.h"

class Combat;
enum class GearType;

/// The sounds of a battle's events: phases, jingles, gates and pick-ups. It also applies the player's two volume
/// settings.
class GameplaySoundsManager : public SoundsManagerModule {
public:
    explicit GameplaySoundsManager(const Shared&);

    void ToggleMusicVolume(bool isEnabled) const;
    void ToggleFxVolume(bool isEnabled) const;
    void TempMuteVolume() const;  ///< during an ad
    void RestoreVolume() const;   ///< to the player's settings

    /// If a hit sound is allowed, the next cooldown of its key starts.
    bool IsHitAllowedByCooldown(const std::string& key);
    /// Whether the fighter is alive, and no fighter of the same name had a hit sound just now.
    bool IsHitHeard(const Combat&);

    // These modules subscribe to a channel in this order, before GameplaySoundsManager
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
