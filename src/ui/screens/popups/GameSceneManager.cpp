/*
 * Opens and closes scenes by name, and treats popups that PopupManager keeps loaded apart from
 * ordinary scenes. LoadScene first asks CanOpenPopup, which refuses what is already open, while
 * LoadSceneAsync skips that check. Closing offers the name to PopupManager first, and unloads the
 * scene only if it isn't kept there.
 */
#include "core/GameSceneManager.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Letters.h"
#include "engine/base/Log.h"
#include "engine/world/Scenes.h"
#include "settings/bundles/AssetBundleLoader.h"
#include "ui/screens/popups/PopupManager.h"

bool GameSceneManager::CanOpenPopup(std::string_view scene) {
    if (auto isShown = PopupManager::IsOpenedPopup(scene)) return !*isShown;
    if (!Engine::Scenes().IsOpen(scene)) return true;
    Log::Info(fmt::format("Scene {} already opened", scene));
    return false;
}

static Scenes::Mode ModeOf(LoadSceneMode mode) {
    return mode == LoadSceneMode::Single ? Scenes::Mode::Replace : Scenes::Mode::Beside;
}

Scene* GameSceneManager::LoadScene(std::string_view scene, LoadSceneMode mode) {
    if (!CanOpenPopup(scene)) return nullptr;
    return &Engine::Scenes().LoadNow(scene, ModeOf(mode));
}

static std::string FindInMapsBundle(const std::string& scene) {
    auto bundle = AssetBundleLoader::GetLoadedBundle("worlds_maps");
    if (!bundle) throw Error("Maps bundle not found");
    auto known = bundle->SceneNames();
    // Only the end of a name is compared, without regard to case, so "forest" matches
    // "maps/Forest" but also "DarkForest". The first match wins.
    for (auto& name : known)
        if (name.size() >= scene.size() && EqualsIgnoringCase(name.substr(name.size() - scene.size()), scene))
            return name;
    throw Error(fmt::format("Scene {} not found in {}", scene, fmt::join(known, ", ")));
}

std::shared_ptr<SceneLoading> GameSceneManager::LoadSceneAsync(const std::string& scene, LoadSceneMode mode,
                                                               bool fromBundle) {
    auto name = fromBundle ? FindInMapsBundle(scene) : scene;
    return Engine::Scenes().Load(name, ModeOf(mode));
}

bool GameSceneManager::ClosePopupByName(std::string_view scene) {
    auto* open = Engine::Scenes().Find(scene);
    // A popup that was loaded in advance is only hidden, and the result is then false: true means
    // that a scene was unloaded.
    if (PopupManager::ClosePopup(scene) || !open) return false;
    Engine::Scenes().Unload(*open);
    return true;
}
