#include "core/SceneChanger.h"

#include "core/Constants.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/loading/LoadingListener.h"
#include "core/pools/SOContext.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"
#include "engine/world/Scenes.h"
#include "settings/bundles/PlayModeSettings.h"

constexpr float fadeSeconds = 0.15f;

SceneChanger* SceneChanger::Instance() {
    auto& scenes = Engine::Scenes();
    for (auto* root : scenes.All().back()->Roots())
        if (auto* found = root->FindInChildren<SceneChanger>()) return found;
    return scenes.FindFirst<SceneChanger>();
}

void SceneChanger::OnCreate() {
    if (!overlay) return;
    overlay->Owner().SetActive(true);
    overlay->opacity = 1;
}

void SceneChanger::LiftCurtain() {
    if (!overlay) return;
    overlay->hits = false;  // whoever is quick may already play
    TweenTo(*overlay, overlay->opacity, 0, fadeSeconds).OnComplete([this] { overlay->Owner().SetActive(false); });
}

Tween SceneChanger::AnimateChangeScene() {
    if (!overlay) return {};
    overlay->Owner().SetActive(true);
    overlay->hits = true;
    return TweenTo(*overlay, overlay->opacity, 1, fadeSeconds);
}

Task<std::shared_ptr<SceneLoading>> SceneChanger::ChangeScene(std::string sceneName) {
    co_await AnimateChangeScene();
    Engine::Time().scale = 1;
    co_return Engine::Scenes().Load(sceneName);
}

Task<std::shared_ptr<SceneLoading>> SceneChanger::ChangeToBattleMap(std::string levelName, BattleMapInput input) {
    if (!LoadingListener::Instance || !LoadingListener::Instance->IsLoadingNow())
        Runtime::EventService().Game.Loading.Publish(true, nullptr);
    co_await AnimateChangeScene();
    Ref<SceneChanger> self = this;
    try {
        auto loading = co_await PlayModeSettingsProvider::Load().ChangeBattleScene(levelName, std::move(input));
        co_await *loading;
        co_return loading;
    } catch (...) {
        Runtime::EventService().Game.LoadingFailed.Publish("This battle can't be opened.");
        if (self) self->LiftCurtain();  // the player is still where he was
        throw;
    }
}

Task<> SceneChanger::OpenMain(std::function<void()> whenThere) {
    auto loading = co_await ChangeScene(Constants::SceneNames::Main);
    co_await *loading;
    if (whenThere) whenThere();
}

void SceneChanger::ChangeToMain(std::function<void()> whenThere) {
    if (!Runtime::InBattleNow()) {
        OpenMain(std::move(whenThere));
        return;
    }
    Runtime::EventService().Battle.BeforeExitToMain.Publish();
    Runtime::Context().ExecuteAfter(RealSeconds(0.1),
                                    [self = Ref<SceneChanger>(this), whenThere = std::move(whenThere)] {
                                        if (self) self->OpenMain(whenThere);
                                    });
}
