#pragma once

#include "sound/modules/SoundsManagerModule.h"

/// Plays the sounds of a level's hazards, when they are switched on or off and when they strike.
class ObstacleSoundsManager : public SoundsManagerModule {
public:
    explicit ObstacleSoundsManager(const Shared&);

private:
    SoundTable<ObstacleSoundConfig> obstacleConfig{config.obstaclesSoundConfig};
};
