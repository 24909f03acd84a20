/*
 * Covers the change from one scene to another with a fading overlay, the curtain, and fades the
 * sounds with it. A change lets the curtain fall first and loads the scene only then. The work
 * that spans several frames is done in static coroutines, which hold a `Ref` or nothing of the
 * SceneChanger, because the object may be destroyed with its scene while they wait.
 */
#include "core/SceneChanger.h"

#include "abilities/AbilityContextController.h"
#include "core/Constants.h"
#include "core/GameSceneManager.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/loading/LoadingListener.h"
#include "core/pools/SOContext.h"
#include "engine/Engine.h"
#include "engine/world/Scenes.h"
#include "engine/world/Template.h"
#include "settings/bundles/PlayModeSettings.h"
#include "sound/AudioSource.h"

constexpr float fadeSeconds = 0.15f;

SceneChanger* SceneChanger::Instance() {
    auto& scenes = Engine::Scenes();
    // Searches from the last scene back to the second. `rend() - 1` is the first scene, so it is
    // the result when no later one is shown, and `top` can be dereferenced as long as one scene
    // exists. With scenes A, B and C, of which only A and B are shown, it finds B.
    auto top =
        std::find_if(scenes.All().rbegin(), scenes.All().rend() - 1, [](auto& scene) { return scene->IsShown(); });
    for (auto* root : (*top)->Roots())
        if (auto* found = root->FindInChildren<SceneChanger>()) return found;
    auto* shown = scenes.FindFirst<SceneChanger>();
    // While the mini-game is played before a battle, the battle is hidden, and its SceneChanger is switched off.
    return shown ? shown : scenes.FindFirst<SceneChanger>(true);
}

// A scene starts behind a closed curtain, and stays covered until `LiftCurtain` is called.
void SceneChanger::OnCreate() {
    if (!overlay) return;
    overlay->Owner().SetActive(true);
    overlay->opacity = 1;
}

static std::vector<AudioSource*> AudioSources() {
    std::vector<AudioSource*> all;
    for (auto& scene : Engine::Scenes().All())
        for (auto* root : scene->Roots()) std::ranges::copy(root->FindAllInChildren<AudioSource>(), back_inserter(all));
    return all;
}

static void FadeSource(AudioSource& source, float from, float to) {
    source.SetVolume(from);
    TweenBetween(source, from, to, fadeSeconds, [&source](float volume) { source.SetVolume(volume); });
}

void SceneChanger::LiftCurtain() {
    for (auto* source : AudioSources()) FadeSource(*source, 0, source->Volume());
    if (!overlay) return;
    overlay->hits = false;  // the player's taps go through, since the battle may begin before the fade ends
    TweenTo(*overlay, overlay->opacity, 0, fadeSeconds).OnComplete([this] { overlay->Owner().SetActive(false); });
}

Tween SceneChanger::AnimateChangeScene() {
    for (auto* source : AudioSources()) FadeSource(*source, source->Volume(), 0);
    // Without an overlay there is nothing to wait for, but the sounds have begun to fade.
    if (!overlay) return {};
    overlay->Owner().SetActive(true);
    overlay->hits = true;
    return TweenTo(*overlay, overlay->opacity, 1, fadeSeconds);
}

// Takes the name by value, since the coroutine still needs it after the fade, when the caller's
// string may be gone.
static Task<std::shared_ptr<SceneLoading>> LoadAfterFade(Tween curtain, std::string sceneName, bool fromBundle) {
    co_await curtain;
    co_return GameSceneManager::LoadSceneAsync(sceneName, LoadSceneMode::Single, fromBundle);
}

Task<std::shared_ptr<SceneLoading>> SceneChanger::ChangeScene(std::string sceneName, bool fromBundle) {
    return LoadAfterFade(AnimateChangeScene(), std::move(sceneName), fromBundle);
}

Task<std::shared_ptr<SceneLoading>> SceneChanger::ChangeToBattleMap(std::string levelName, BattleMapInput input) {
    // If a loading is already going on, it isn't announced again.
    if (!LoadingListener::Instance || !LoadingListener::Instance->IsLoadingNow())
        Runtime::EventService().Game.Loading.Publish(true, nullptr);
    return OpenBattle(this, std::move(levelName), std::move(input));
}

// After a wait, `self` is tested before it is used again.
Task<std::shared_ptr<SceneLoading>> SceneChanger::OpenBattle(Ref<SceneChanger> self, std::string levelName,
                                                             BattleMapInput input) {
    self->Run(SceneTemplate::LoadAhead(levelName));  // while the curtain falls
    co_await self->AnimateChangeScene();
    if (self && !self->overlay)
        // The loading screen has no curtain. It must stay until the overlay of LoadingListener has covered it.
        co_await RealSeconds(0.2);
    try {
        auto loading = co_await PlayModeSettingsProvider::Load().ChangeBattleScene(levelName, std::move(input));
        // Waits inside the try, so that a failure in the middle of loading is handled like one at
        // its start.
        co_await *loading;
        co_return loading;
    } catch (...) {
        Runtime::EventService().Game.LoadingFailed.Publish("loading.failed");
        if (self) self->LiftCurtain();  // loading has failed, so the old scene is shown again
        // The caller learns of the failure too, and doesn't go on as if the battle were open.
        throw;
    }
}

static Task<> OpenMain(Ref<SceneChanger> changer, std::function<void()> whenThere) {
    if (!changer) co_return;
    auto loading = co_await changer->ChangeScene(Constants::SceneNames::Main);
    co_await *loading;
    if (whenThere) whenThere();
}

void SceneChanger::ChangeToMain(std::function<void()> whenThere) {
    if (!Runtime::InBattleNow()) {
        OpenMain(this, std::move(whenThere));
        return;
    }
    // Abilities end before the event, so its listeners run when none is active any more.
    if (auto& abilities = Runtime::OnBattle().AbilityContextController) abilities->EndAllAbilitiesNow();
    Runtime::EventService().Battle.BeforeExitToMain.Publish();
    // Listeners of the event get 0.1 seconds before the scene begins to change. If this object is
    // destroyed meanwhile, `OpenMain` finds `self` empty and returns without calling `whenThere`.
    Runtime::Context().ExecuteAfter(
        RealSeconds(0.1),
        [self = Ref<SceneChanger>(this), whenThere = std::move(whenThere)] { OpenMain(self, whenThere); });
}
