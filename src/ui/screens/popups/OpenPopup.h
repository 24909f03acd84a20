#pragma once

#include <functional>
#include <string>

#include "core/GameSceneManager.h"
#include "engine/world/Object.h"

/// Loads a popup's scene beside the others. Returns the scene's root objects; none if it is already open.
std::vector<Object*> LoadPopupScene(const std::string& scene);
void ReportMissingPopup(const std::string& scene);

/// Opens a popup. `setUp` is called with it once its scene is loaded, before it is first drawn.
template <class T>
void OpenPopup(const std::string& scene, const std::function<void(T&)>& setUp = {}) {
    auto roots = LoadPopupScene(scene);
    for (auto* root : roots)
        if (auto* popup = root->FindInChildren<T>()) return setUp ? setUp(*popup) : void();
    if (!roots.empty()) ReportMissingPopup(scene);
}
