#pragma once

#include "sound/modules/SoundsManagerModule.h"

class Combat;

/// The hero's sounds, and the effect of the hero's health on the music. The hero's object is the listener in a battle.
class PlayerSoundsManager : public SoundsManagerModule {
public:
    explicit PlayerSoundsManager(const Shared&);

    void PlayHeroChoice() const;  ///< when the ability wheel starts to spin

private:
    void OnLevelLoaded() const;
    void OnHit(Combat& hero) const;
    void SetAlive(bool) const;
    void SetHealth(const Combat&) const;

    SoundTable<HeroSoundConfig> playerConfig{config.heroesSoundConfig};
    const std::string& playerHealthRTPC = config.gameplaySoundConfig.playerHealthRTPC;
};
