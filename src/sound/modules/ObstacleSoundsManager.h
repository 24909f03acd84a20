#pragma once

#include "sound/modules/SoundsManagerModule.h"

/// The sounds of a level's hazards, when they are switched and when they strike.
class ObstacleSoundsManager : public SoundsManagerModule {
public:
    explicit ObstacleSoundsManager(const Shared&);

private:
    SoundTable<ObstacleSoundConfig> obstacleConfig{config.obstaclesSoundConfig};
};
