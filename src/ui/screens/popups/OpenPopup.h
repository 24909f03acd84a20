#pragma once

#include <functional>
#include <string>

#include "core/GameSceneManager.h"
#include "engine/world/Object.h"

/// Loads a popup's scene beside the others and stops the game's clock. Its roots; none when it is open already.
std::vector<Object*> LoadPopupScene(const std::string& scene);
void ReportMissingPopup(const std::string& scene);

/// `setUp` gets the popup when its scene stands and before it is first seen.
template <class T>
void OpenPopup(const std::string& scene, const std::function<void(T&)>& setUp = {}) {
    auto roots = LoadPopupScene(scene);
    for (auto* root : roots)
        if (auto* popup = root->FindInChildren<T>()) return setUp ? setUp(*popup) : void();
    if (!roots.empty()) ReportMissingPopup(scene);
}
