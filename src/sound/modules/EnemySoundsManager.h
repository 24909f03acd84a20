/*
 * Declares the module that gives enemies their sounds, mostly from battle events; turns and
 * summons reach it by direct calls to its public methods.
 */
#pragma once

#include "sound/modules/SoundsManagerModule.h"

class Enemy;
struct StepSoundEventData;

/// Plays the sounds of enemies: when they appear, move, are hit and die.
class EnemySoundsManager : public SoundsManagerModule {
public:
    explicit EnemySoundsManager(const Shared&);

    void PlayEnemyRotationStart(const std::string& baseName, Object& source) const;
    void PlayEnemyRotationEnd(const std::string& baseName, Object& source) const;
    void PlayEnemySummonSound(const std::string& baseName, Object& source) const;

private:
    void OnDisabled(Enemy&) const;
    void OnStep(const StepSoundEventData&) const;
    void StopAllEnemies() const;

    SoundTable<EnemySoundConfig> enemyConfig{config.enemiesSoundConfig};
    // Used when an enemy's record has no spawn sound.
    const SoundEvent& defaultEnemySpawn = config.gameplaySoundConfig.defaultEnemySpawn;
};
