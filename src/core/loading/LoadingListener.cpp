/*
 * Covers the screen during loading, driven by three channels that OnCreate() subscribes to.
 * `Loading` lowers or lifts the overlay, `LoadingProgress` moves the present bar, and
 * `LoadingFailed` shows a message and later lifts the overlay itself. `started` keeps repeated
 * `Loading` events from restarting the fade. `currentProgressBar` is chosen at the latest in
 * Lower() and cleared in Lift(), so each loading can bring its own bar.
 */
#include "core/loading/LoadingListener.h"

#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "engine/Engine.h"
#include "engine/text/Terms.h"

void LoadingListener::OnCreate() {
    Instance = this;
    background->opacity = 0;
    background->Owner().SetActive(false);
    localProgressBar->SetVisible(false);
    auto& game = Runtime::EventService().Game;
    disposables += game.Loading.Subscribe([this](bool show, LoadingProgressBar* bar) { Loading(show, bar); });
    disposables += game.LoadingProgress.Subscribe([this](float progress) { LoadingProgress(progress); });
    disposables += game.LoadingFailed.Subscribe([this](const std::string& problem) { LoadingFailed(problem); });
}

void LoadingListener::Loading(bool show, Ref<LoadingProgressBar> bar) {
    if (show && bar) currentProgressBar = bar;
    if (show && !started) Lower();
    if (!show && started) Lift();
    started = show;
}

void LoadingListener::Lower() {
    backFaceout.Kill();
    if (!currentProgressBar) currentProgressBar = localProgressBar;
    // A bar that came with the event leaves the background as it is.
    if (currentProgressBar == localProgressBar) {
        background->opacity = 0;
        background->hits = true;
        background->Owner().SetActive(true);
        backFaceout = TweenTo(*background, background->opacity, 1, 0.2f);
    }
    currentProgressBar->SetVisible(false);
    currentProgressBar->SetValue(0);
    SetText({});
}

void LoadingListener::Lift() {
    backFaceout.Kill();
    if (currentProgressBar) currentProgressBar->SetVisible(false);
    currentProgressBar = nullptr;
    background->hits = false;  // the fight has begun: taps must reach the battle through the fading overlay
    backFaceout =
        TweenTo(*background, background->opacity, 0, 0.2f).OnComplete([this] { background->Owner().SetActive(false); });
}

void LoadingListener::LoadingProgress(float progress) {
    // Must stop first, or the old movement would overwrite the 0 set below.
    barMove.Kill();
    if (progress < 0) {
        if (!currentProgressBar) return;
        currentProgressBar->SetVisible(false);
        currentProgressBar->SetValue(0);
        return;
    }
    if (auto bar = currentProgressBar) {
        bar->SetVisible(true);
        barMove = TweenBetween(*bar, bar->Value(), progress, 0.1f, [bar](float value) { bar->SetValue(value); });
    }
    SetText(progress);
}

void LoadingListener::SetText(std::optional<float> progress) {
    // A number is written only while no bar is set, as after Lift(): 0.5 gives 50.
    bool showsNumber = progress && !currentProgressBar;
    if (showsNumber)
        text->SetTerm("loading.percent", {std::to_string(int(*progress * 100))});
    else
        text->SetTerm("loading.battle");
}

void LoadingListener::LoadingFailed(const std::string& problem) {
    // A negative progress hides the bar and returns before SetText(), so the message below isn't
    // replaced.
    LoadingProgress(-1);
    text->SetValue(Engine::Terms().FindOrSame(problem));
    // The listener is a parameter, not a capture, since captures would die with the temporary
    // lambda while the routine still waits.
    Run([](LoadingListener& self) -> Routine {
        co_await RealSeconds(2);  // time for the player to read the message
        self.Loading(false, nullptr);
    }(*this));
}
