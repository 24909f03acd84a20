#pragma once

#include "sound/modules/SoundsManagerModule.h"

class Combat;

/// Plays the hero's sounds, and changes the music with the hero's health. In a battle, sounds are heard from the hero's
/// position.
class PlayerSoundsManager : public SoundsManagerModule {
public:
    explicit PlayerSoundsManager(const Shared&);

    void PlayHeroChoice() const;  ///< played when the ability wheel starts to spin

private:
    void OnLevelLoaded() const;
    void OnHit(Combat& hero) const;
    void SetAlive(bool) const;
    void SetHealth(const Combat&) const;

    SoundTable<HeroSoundConfig> playerConfig{config.heroesSoundConfig};
    const std::string& playerHealthRTPC = config.gameplaySoundConfig.playerHealthRTPC;
};
