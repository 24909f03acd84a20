/*
 * Loads the scene for the OpenPopup template, which treats an empty list as "already open" and
 * reports a missing popup only for a list with roots.
 */
#include "ui/screens/popups/OpenPopup.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/world/Scenes.h"

std::vector<Object*> LoadPopupScene(const std::string& scene) {
    auto* opened = GameSceneManager::LoadScene(scene, LoadSceneMode::Additive);
    return opened ? opened->Roots() : std::vector<Object*>();
}

void ReportMissingPopup(const std::string& scene) {
    Log::Error(fmt::format("The scene {} doesn't hold the popup for which it was opened", scene));
}
