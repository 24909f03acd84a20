#include "app/Initialization.h"

#include "app/AnalyticsStages.h"
#include "app/Initializer.h"
#include "app/PlayerStateLoad.h"
#include "app/ResourceLoading.h"
#include "app/RuntimeInitialization.h"
#include "app/SignIn.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/StartOptions.h"
#include "core/events/EventService.h"
#include "core/pools/SOContext.h"
#include "core/time/Scheduler.h"
#include "debug/DebugLoadingSettings.h"
#include "debug/panel/DebugView.h"
#include "engine/Engine.h"
#include "engine/base/Letters.h"
#include "engine/base/Log.h"
#include "engine/base/Time.h"
#include "engine/system/Http.h"
#include "engine/text/Terms.h"
#include "engine/world/Scenes.h"
#include "engine/world/Template.h"
#include "online/analytics/StatModule.h"
#include "online/kits/AdsStats.h"
#include "online/time/TrustedTimeService.h"
#include "settings/bundles/AssetBundleLoader.h"
#include "settings/catalogue/ConstantGameSettings.h"
#include "settings/catalogue/GameObjects.h"
#include "settings/flags/ABProviderModule.h"
#include "settings/loading/SettingsLoader.h"
#include "settings/loading/SettingsTrial.h"
#include "state/records/PlayerState.h"
#include "ui/widgets/LoadingController.h"

Initialization::Initialization() = default;
Initialization::~Initialization() = default;

/// Reads the largest files during the first frames, when nothing else happens, so that the stages find them loaded.
static Routine PreloadAssets() {
    auto& assets = Engine::Assets();
    co_await NextFrame();
    assets.Find<ConstantGameSettings>("ConstantGameSettings");
    co_await NextFrame();
    assets.Find<GameObjects>("GameObjects");
    co_await NextFrame();
    assets.Find<SceneTemplate>(Constants::SceneNames::Main);
}

void Initialization::OnStart() {
    timeFromStart = Time::SinceProgramStart();
    Scheduler::Instance();  // created now, so that its OnFrame runs before those of later scenes
    AdsStats::Init();
    Run(PreloadAssets());
    Run([](Initialization& self) -> Routine {
        co_await Seconds(0.3);  // leaves time to show the first frame
        self.Execute();
    }(*this));
}

/// Wraps a stage that is a component: the pointer must not delete it, since it belongs to its object.
static std::shared_ptr<InitializationService> StageOnObject(InitializationService* stage) {
    return {std::shared_ptr<void>(), stage};
}

void Initialization::Execute() {
    Engine::Http().AvoidSilentServers(true);
    Engine::Scenes().Keep(Owner());
    loadingContext = &SOContext::Make("Loading");
    auto data = std::make_shared<InitializationSharedData>();
    initializer = std::make_unique<Initializer>(*loadingContext, data);
    initializer->onChangeText.Subscribe([this](const std::string& text) {
        if (loadingStatus) loadingStatus->SetValue(text);
    });
    initializer->OnError.Subscribe([this, data](const std::string& error) { Fail(error, *data); });
    initializer->OnComplete.Subscribe([this] { Complete(); });

    initializer->WithProgressBar(progressBar)
        .EnableDebug()
        .Add(std::make_shared<ResourceLoading>())
        .Add(std::make_shared<TrustedTimeService>())
        .Add(std::make_shared<AssetBundleLoaderService>())
        .Add(std::make_shared<SignIn>())
        .Add(std::make_shared<PlayerStateLoad>())
        .Add(std::make_shared<AmplitudeInitialize>())
        .Add(std::make_shared<ABProviderModule>())
        .Add(StageOnObject(Owner().Find<DebugLoadingSettings>()))
        .Add(std::make_shared<SettingsLoader>())
        .Add(std::make_shared<PerformanceService>())
        .Add(std::make_shared<RuntimeInitialization>())
        .Add(StageOnObject(this))
        .Start();
}

void Initialization::Complete() {
    SettingsTrial::End(true);
    auto& statistics = *GameServices::Instance().statModule;
    statistics.ReportLoadingTime("loading_scene", timeFromStart, timeFromStart);
    for (auto& [stage, time] : initializer->StageLoadingTimes)
        statistics.ReportLoadingTime(stage, time.duration, time.fromStart);
    Owner().Destroy();
}

void Initialization::Fail(const std::string& error, const InitializationSharedData& data) {
    // The downloaded settings may be the cause, so they are forgotten. Otherwise, every start could fail.
    if (data.gameSettings) SettingsTrial::End(false);
    auto& screen = *Owner().Find<LoadingController>();
    screen.SetError(error);
    screen.SetAdvice(initializer->advice);
}

void Initialization::OnDestroy() {
    if (loadingContext) loadingContext->Dispose();
}

Routine Initialization::Init(InitializationSharedData&, Process onProcess) {
    Engine::Http().AvoidSilentServers(false);  // after the start, requests may wait for slow servers
    GameServices::Instance().Init();
    if (Runtime::ConstantGameSettings().isDebug) DebugView::Setup();
    NoteMinigameReferral();
    auto& state = Runtime::PlayerState();
    if (state.level->current == 0 && !state.onboardingData.isOnboardingPassed) {
        try {
            co_await OpenFirstBattle(onProcess);
            co_return;
        } catch (...) {
            Log::Caught("The first battle");
        }
    }
    co_await OpenMenu(onProcess);
}

/// Opens the very first battle. Throws if its scene can't be loaded. If only its map can't be built, BattleFastRender
/// opens the menu.
Routine Initialization::OpenFirstBattle(Process onProcess) {
    auto isSettled = std::make_shared<bool>(false);
    auto& events = Runtime::EventService();
    disposables += events.Battle.LevelLoaded.Subscribe([isSettled] { *isSettled = true; });
    disposables += events.Game.LoadingFailed.Subscribe([isSettled](auto&) { *isSettled = true; });
    auto opening = Runtime::LevelSettingsProvider().Current().PlayWorld();
    while (!opening.IsOver()) {
        onProcess(Engine::Terms().Find("loading.level"), Engine::Scenes().Progress());
        co_await NextFrame();
    }
    opening.Result();
    Log::Info("Next scene loaded");
    while (!*isSettled) co_await NextFrame();
}

Routine Initialization::OpenMenu(Process onProcess) {
    stageName = Constants::Statistic::LoadingStages::loading_main_scene;
    Log::Info("Start loading main scene");
    auto loading = Engine::Scenes().Load(Constants::SceneNames::Main);
    while (!loading->IsDone()) {
        onProcess(Engine::Terms().Find("loading.menu"), loading->Progress());
        co_await NextFrame();
    }
    co_await *loading;
    Log::Info("Next scene loaded");
}

/// Notes whether the player has installed the game because of an advertisement for the mini-game.
void Initialization::NoteMinigameReferral() {
    auto& statistics = *Runtime::PlayerState().statisticData;
    int status = ABProviderModule::GetMiniGamesEnabledStatus();
    if (status == 0 || status == 1)
        statistics.installFromMislead = status == 1;
    else if (LowerCase(StartOptions::Current().link).find("stickman") != std::string::npos)
        statistics.installFromMislead = true;
}
