#pragma once

#include "sound/modules/SoundsManagerModule.h"

struct BulletEventData;
struct SectionSoundMetadata;

/// Plays the sounds of a battle's world: music, wind and water, steps on its ground, hits on boxes and fences.
class EnvironmentSoundsManager : public SoundsManagerModule {
public:
    explicit EnvironmentSoundsManager(const Shared&);

    void PlayDefaultStepSound(Object& source) const;
    /// Pass false while a mini-game covers the battle, to stop the sounds of its world.
    void SetBattleShown(bool) const;

private:
    const WorldEnvironmentConfig& ConfigOfWorld() const;
    void OnLevelLoaded() const;
    void OnLevelEnd() const;
    void OnSectionChanged(const SectionSoundMetadata&) const;
    void OnCollision(const BulletEventData&) const;

    SoundTable<WorldEnvironmentConfig> envConfig{config.environmentSoundConfig.worlds};
};
