#include "ui/screens/popups/OpenPopup.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/world/Scenes.h"

std::vector<Object*> LoadPopupScene(const std::string& scene) {
    if (!GameSceneManager::CanOpenPopup(scene)) return {};
    auto& opened = Engine::Scenes().LoadNow(scene, Scenes::Mode::Beside);
    Engine::Time().scale = 0;
    return opened.Roots();
}

void ReportMissingPopup(const std::string& scene) {
    Log::Error(fmt::format("The scene {} has no popup of its kind", scene));
}
