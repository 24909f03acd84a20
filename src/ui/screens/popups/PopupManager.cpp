/*
 * Keeps some popups loaded but hidden during a battle, so that showing one only means activating
 * its roots. InitForBattle makes this the shared instance and loads the popups; the static methods
 * then look names up through Cached. A name that isn't in `popups` yields no value or false, which
 * tells callers to treat it as an ordinary scene.
 */
#include "ui/screens/popups/PopupManager.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/draw/Screen.h"
#include "engine/world/Scenes.h"

/// Loads one popup in each frame after the battle was set up, while the loading screen still covers the map.
Routine PopupManager::InitForBattle() {
    instance = this;
    co_await Until([] { return !Engine::Screen().IsFrozen(); });
    for (const char* name : {"ChooseAbility", "LuckySpinPopup"}) {
        co_await NextFrame();
        InitPopup(name);
    }
}

void PopupManager::InitPopup(const std::string& name) {
    if (Engine::Scenes().Find(name)) return;  // already open; whoever has opened the popup will unload it
    auto& scene = Engine::Scenes().LoadNow(name, Scenes::Mode::Hidden);
    auto* popup = GetComponentInScene<ICachedPopup>(scene.Roots());
    if (!popup) {
        Engine::Scenes().Unload(scene);
        throw Error("The scene " + name + " has no popup that can be kept ready");
    }
    // The name is noted only after the popup was found, so a scene that was unloaded again, or
    // opened by others, never counts as cached.
    popups.push_back(name);
    popup->InCacheContext();
    Run(popup->PaintAhead());
}

void PopupManager::Unload() {
    // Another manager may have taken over `instance` already, and must not lose it here.
    if (instance.Get() == this) instance = {};
}

Scene* PopupManager::Cached(std::string_view name) {
    return instance && std::ranges::count(instance->popups, name) ? Engine::Scenes().Find(name) : nullptr;
}

std::optional<bool> PopupManager::IsOpenedPopup(std::string_view name) {
    auto* scene = Cached(name);
    return scene ? std::optional(scene->IsShown()) : std::nullopt;
}

std::vector<Object*> PopupManager::Show(const std::string& name) {
    // Needs a cached name, which the caller has to check with IsOpenedPopup first.
    auto roots = Cached(name)->Roots();
    // The roots become active before Init() runs, so Init() works on a popup that is already
    // enabled.
    for (auto* root : roots) root->SetActive(true);
    GetComponentInScene<ICachedPopup>(roots)->Init();
    return roots;
}

bool PopupManager::ClosePopup(std::string_view name) {
    auto* scene = Cached(name);
    if (!scene) return false;
    for (auto* root : std::vector(scene->Roots())) root->SetActive(false);
    return true;
}
