#pragma once

#include "sound/modules/SoundsManagerModule.h"

/// The hazards of a level, as they are switched and as they strike.
class ObstacleSoundsManager : public SoundsManagerModule {
public:
    explicit ObstacleSoundsManager(const Shared&);

private:
    SoundTable<ObstacleSoundConfig> obstacleConfig{config.obstaclesSoundConfig};
};
