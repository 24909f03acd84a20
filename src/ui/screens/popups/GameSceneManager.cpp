#include "core/GameSceneManager.h"

#include <fmt/format.h>

#include "core/Runtime.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Letters.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/world/Scenes.h"
#include "settings/bundles/AssetBundleLoader.h"
#include "ui/screens/popups/Popup.h"
#include "ui/screens/popups/PopupManager.h"

bool GameSceneManager::CanOpenPopup(std::string_view scene) {
    if (auto isShown = PopupManager::IsOpenedPopup(scene)) return !*isShown;
    if (!Engine::Scenes().IsOpen(scene)) return true;
    Log::Info(fmt::format("Scene {} already opened", scene));
    return false;
}

Scene* GameSceneManager::LoadScene(std::string_view scene, LoadSceneMode mode) {
    if (!CanOpenPopup(scene)) return nullptr;
    bool isAlone = mode == LoadSceneMode::Single;
    auto& opened = Engine::Scenes().LoadNow(scene, isAlone ? Scenes::Mode::Replace : Scenes::Mode::Beside);
    Engine::Time().scale = isAlone ? 1 : 0;  // only after loading: a scene that can't be loaded must not stop the game
    return &opened;
}

static std::string FindInMapsBundle(const std::string& scene) {
    auto bundle = AssetBundleLoader::GetLoadedBundle("worlds_maps");
    if (!bundle) throw Error("Maps bundle not found");
    auto known = bundle->SceneNames();
    for (auto& name : known)
        if (name.size() >= scene.size() && EqualsIgnoringCase(name.substr(name.size() - scene.size()), scene))
            return name;
    throw Error(fmt::format("Scene {} not found in {}", scene, fmt::join(known, ", ")));
}

std::shared_ptr<SceneLoading> GameSceneManager::LoadSceneAsync(const std::string& scene, LoadSceneMode mode,
                                                               bool fromBundle) {
    auto name = fromBundle ? FindInMapsBundle(scene) : scene;
    bool isAlone = mode == LoadSceneMode::Single;
    Engine::Time().scale = isAlone ? 1 : 0;
    return Engine::Scenes().Load(name, isAlone ? Scenes::Mode::Replace : Scenes::Mode::Beside);
}

/// A battle stays paused until the last popup is closed, since nobody can dodge behind a popup.
void GameSceneManager::ClosePopupByName(std::string_view scene) {
    Engine::Time().scale = 1;
    auto* open = Engine::Scenes().Find(scene);
    if (!PopupManager::ClosePopup(scene) && open) Engine::Scenes().Unload(*open);
    if (Popup::Top() && Runtime::IsCreated() && Runtime::InBattleNow()) Engine::Time().scale = 0;
}
