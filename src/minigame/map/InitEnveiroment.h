#pragma once

#include "minigame/map/LevelSettings.h"

namespace RozizuzuZizizod {

/// Places the background of the level's preset under the map.
class InitEnveiroment : public Component {
public:
    void SpawnBackground() {
        if (auto& land = LevelSettings::Instance->LevelPreset.Background) land->Copy(&Owner());
    }
    void OnStart() override { SpawnBackground(); }

    FIELDS(InitEnveiroment)
};

}  // namespace RozizuzuZizizod
