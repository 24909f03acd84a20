#pragma once

#include "sound/modules/SoundsManagerModule.h"

class Combat;

/// The hero's voice, and what the music knows of his health. He is the one who hears the battle.
class PlayerSoundsManager : public SoundsManagerModule {
public:
    explicit PlayerSoundsManager(const Shared&);

    void PlayHeroChoice() const;  ///< the wheel of abilities starts to spin

private:
    void OnLevelLoaded() const;
    void OnHit(Combat& hero) const;
    void SetAlive(bool) const;
    void SetHealth(const Combat&) const;

    SoundTable<HeroSoundConfig> playerConfig{config.heroesSoundConfig};
    const std::string& playerHealthRTPC = config.gameplaySoundConfig.playerHealthRTPC;
};
