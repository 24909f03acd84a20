#pragma once

#include "sound/modules/SoundsManagerModule.h"

struct BulletEventData;
struct SectionSoundMetadata;

/// The sounds of a battle's world: music, air and water, steps on its ground, boxes and fences.
class EnvironmentSoundsManager : public SoundsManagerModule {
public:
    explicit EnvironmentSoundsManager(const Shared&);

    void PlayDefaultStepSound(Object& source) const;
    /// False while a mini-game covers the battle: the sounds of its world stop.
    void SetBattleShown(bool) const;

private:
    const WorldEnvironmentConfig& ConfigOfWorld() const;
    void OnLevelLoaded() const;
    void OnLevelEnd() const;
    void OnSectionChanged(const SectionSoundMetadata&) const;
    void OnCollision(const BulletEventData&) const;

    SoundTable<WorldEnvironmentConfig> envConfig{config.environmentSoundConfig.worlds};
};
