/*
 * Moves between scenes behind a curtain. A new scene starts with the curtain closed and opens it
 * in OnStart(); a change closes it again, waits for that, and only then loads the next scene.
 * ChangeToBattleMap() also reports loading and failure through the event service, and opens the
 * curtain again if the battle can't be loaded.
 */
#include "core/SceneChanger.h"

#include "core/Constants.h"
#include "core/EventService.h"
#include "core/LoadingListener.h"
#include "core/Runtime.h"
#include "core/SOContext.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/world/Scenes.h"
#include "settings/PlayModeSettings.h"

constexpr float fadeSeconds = 0.15f;

SceneChanger* SceneChanger::Instance() {
    auto& scenes = Engine::Scenes();
    // The last scene is searched first, because FindFirst() might return the SceneChanger of an
    // older scene that is still there.
    for (auto* root : scenes.All().back()->Roots())
        if (auto* found = root->FindInChildren<SceneChanger>()) return found;
    return scenes.FindFirst<SceneChanger>();
}

void SceneChanger::OnCreate() {
    if (!overlay) return;
    overlay->Owner().SetActive(true);
    overlay->opacity = 1;
}

void SceneChanger::OnStart() {
    if (!overlay) return;
    // Starts from the present opacity, so it also works after a failed change, when the curtain is
    // closed. The overlay is switched off only when the fade is complete.
    TweenTo(*overlay, overlay->opacity, 0, fadeSeconds).OnComplete([this] { overlay->Owner().SetActive(false); });
}

Tween SceneChanger::AnimateChangeScene() {
    // Without an overlay there is nothing to fade, and the callers await an empty tween.
    if (!overlay) return {};
    overlay->Owner().SetActive(true);
    return TweenTo(*overlay, overlay->opacity, 1, fadeSeconds);
}

Task<std::shared_ptr<SceneLoading>> SceneChanger::ChangeScene(std::string sceneName) {
    co_await AnimateChangeScene();
    // The old scene may have changed the time scale; the next one must not inherit it.
    Engine::Time().scale = 1;
    co_return Engine::Scenes().Load(sceneName);
}

Task<std::shared_ptr<SceneLoading>> SceneChanger::ChangeToBattleMap(std::string levelName, BattleMapInput input) {
    // If a loading is already being shown, it isn't announced a second time.
    if (!LoadingListener::Instance || !LoadingListener::Instance->IsLoadingNow())
        Runtime::EventService().Game.Loading.Publish(true, nullptr);
    co_await AnimateChangeScene();
    Ref<SceneChanger> self = this;
    try {
        auto loading = co_await PlayModeSettingsProvider::Load().ChangeBattleScene(levelName, std::move(input));
        // Waits for the loading itself, so that an error during it also reaches the catch below.
        co_await *loading;
        co_return loading;
    } catch (...) {
        Runtime::EventService().Game.LoadingFailed.Publish("This battle can't be opened.");
        if (self) self->OnStart();  // the player is still where he was
        throw;
    }
}

void SceneChanger::ChangeToMain() {
    if (!Runtime::InBattleNow()) {
        ChangeScene(Constants::SceneNames::Main);
        return;
    }
    // The listeners run within this call, so they are done before the wait begins.
    Runtime::EventService().Battle.BeforeExitToMain.Publish();
    Runtime::Context().ExecuteAfter(RealSeconds(0.1), [self = Ref<SceneChanger>(this)] {
        if (self) self->ChangeScene(Constants::SceneNames::Main);
    });
}
