#include "settings/GameSettings.h"

std::shared_ptr<GameSettings> GameSettings::LoadBuildIn() {
    return LoadAsset<GameSettings>("GameSettings");
}
