#pragma once

#include "sound/config/SoundRecords.h"
#include "sound/config/UISoundConfig.h"

struct GameplaySoundConfig {
    /// After a hit sound, hits on fighters with the same name are silent for so many milliseconds.
    int anyHitCooldown = 0;
    SoundEvent defaultPickupSound, gearMedallionPickup, gearJewelPickup, gearSocksPickup, receiptPickup,
        bossFightJingle, bossDefeatJingle, sectionCleanJingle, coinsDrop, coinsPickup, spikes, defaultEnemySpawn;
    std::string playerHealthRTPC, impactCountRTPC, musicVolumeRTPC, fxVolumeRTPC;  ///< names of sound parameters

    FIELDS(GameplaySoundConfig, anyHitCooldown, defaultPickupSound, gearMedallionPickup, gearJewelPickup,
           gearSocksPickup, receiptPickup, bossFightJingle, bossDefeatJingle, sectionCleanJingle, coinsDrop,
           coinsPickup, spikes, defaultEnemySpawn, playerHealthRTPC, impactCountRTPC, musicVolumeRTPC, fxVolumeRTPC)
};

struct EnvironmentSoundConfig {
    std::vector<WorldEnvironmentConfig> worlds;
    SoundEvent mapMusicStart, mapMusicStop;

    FIELDS(EnvironmentSoundConfig, worlds, mapMusicStart, mapMusicStop)
};

/// Assigns sounds to the game's objects and events. When it is loaded, it adds all SoundRecords of the content.
class SoundConfig : public Asset {
public:
    std::vector<EnemySoundConfig> enemiesSoundConfig;
    std::vector<HeroSoundConfig> heroesSoundConfig;
    std::vector<AbilitySoundConfig> abilitiesSoundConfig;
    std::vector<ObstacleSoundConfig> obstaclesSoundConfig;
    UISoundConfig uiSoundConfig;
    GameplaySoundConfig gameplaySoundConfig;
    EnvironmentSoundConfig environmentSoundConfig;

    void OnLoad() override;

    FIELDS(SoundConfig, enemiesSoundConfig, heroesSoundConfig, abilitiesSoundConfig, obstaclesSoundConfig,
           uiSoundConfig, gameplaySoundConfig, environmentSoundConfig)
};
