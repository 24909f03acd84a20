#pragma once

#include "sound/modules/SoundsManagerModule.h"

struct BulletEventData;
struct SectionSoundMetadata;

/// The world around a battle: its music, air and water, its ground under the feet, its boxes and fences.
class EnvironmentSoundsManager : public SoundsManagerModule {
public:
    explicit EnvironmentSoundsManager(const Shared&);

    void PlayDefaultStepSound(Object& source) const;
    /// While something else is played over the battle, its world is silent.
    void SetBattleShown(bool) const;

private:
    const WorldEnvironmentConfig& Here() const;
    void OnLevelLoaded() const;
    void OnLevelEnd() const;
    void OnSectionChanged(const SectionSoundMetadata&) const;
    void OnCollision(const BulletEventData&) const;

    SoundTable<WorldEnvironmentConfig> envConfig{config.environmentSoundConfig.worlds};
};
