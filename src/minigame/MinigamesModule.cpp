/*
 * Runs the mini-game between the loading of a battle and its start. The battle is hidden, a run
 * opens, and its result comes back through a callback to Conclude(), which counts and reports the
 * attempt. A win unloads the run and offers the reward; a loss asks whether to try again, which
 * starts the cycle anew with the same stored action. `waits` holds the pending steps, and is
 * cleared whenever a scene loads.
 */
#include "minigame/MinigamesModule.h"

#include "battle/level/modes/LevelSettingsProvider.h"
#include "battle/level/result/LevelLifecycle.h"
#include "battle/level/waves/LevelCompleteController.h"
#include "core/DebugSettings.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/device/Haptic.h"
#include "core/events/EventService.h"
#include "core/time/Scheduler.h"
#include "engine/base/Number.h"
#include "engine/world/HiddenScene.h"
#include "engine/world/Scenes.h"
#include "minigame/result/MinigamesUI.h"
#include "minigame/road/GameService.h"
#include "minigame/road/Run.h"
#include "online/analytics/StatModule.h"
#include "sound/SoundsManager.h"
#include "state/records/PlayerState.h"
#include "ui/screens/popups/Popup.h"

static int LevelOfBattle() {
    return Runtime::LevelSettingsProvider().Current().PlayedLevelIndex();
}

MinigamesModule::MinigamesModule() {
    auto& events = Runtime::EventService();
    disposables += events.Game.Loading.Subscribe([this](bool isLoading, auto) {
        // Happens at the start and at the end of loading, so that no step left from the previous
        // battle can act on the new one.
        waits.Dispose();
        if (!isLoading && IsMinigamesEnabled()) OnBattleLoaded();
    });
    disposables += events.Meta.MainMenuLoaded.Subscribe([this] {
        waits.Dispose();
        IsLastAbilityFromMinigame = false;
    });
}

MinigamesModule::~MinigamesModule() {
    RozizuzuZizizod::GameService::RunData = {};  // otherwise its callback would call the destroyed module
}

bool MinigamesModule::IsMinigamesEnabled() const {
    return Runtime::PlayerState().statisticData->installFromMislead || DebugSettings::Current().stickmansAlwaysOn;
}

/// Starts the mini-game a frame later, or as soon as no popup is open: the player may have opened the pause popup while
/// the battle was loading, and may end the battle there.
void MinigamesModule::OnBattleLoaded() {
    waits += Scheduler::WaitWhile(
        [this] {
            // Checked only when the wait is over, because the player may have left or finished the
            // battle in the meantime.
            auto battle = Runtime::InBattleNow() ? Runtime::OnBattle().LevelCompleteController : nullptr;
            if (battle && !battle->LevelFinished()) GoStickmans({});
        },
        [] { return Popup::Top() != nullptr; });
}

// ---- starting a run

void MinigamesModule::GoStickmans(std::function<void()> action) {
    afterStickmans = std::move(action);
    if (Runtime::LevelSettingsProvider().CurrentGameMode() == GameMode::Default) StartStickmans(LevelOfBattle());
}

void MinigamesModule::StartStickmans(int forLevel) {
    // Hides whichever scene is active now, so this must come before the mini-game opens its own.
    SetGameState(false);
    auto& settings = *Runtime::PlayerState().settingsData;
    // Sounds need both the effects and the music setting. `IsRandomExceptFirst` is false for level
    // 0 and true for others, such as level 3.
    RozizuzuZizizodRunData data{
        .Events = {[this](bool won) { OnStickmansComplete(won); }},
        .HapticImplementation = {.HapticLight = [] { Haptic::Hap(HapticTypes::LightImpact); },
                                 .HapticSuccess = [] { Haptic::Hap(HapticTypes::Success); },
                                 .HapticHard = [] { Haptic::Hap(HapticTypes::HeavyImpact); }},
        .MediaSettings = {.IsSFXOn = settings.isSFXOn && settings.isMusicOn, .IsHapticOn = settings.isHapticOn},
        .SceneNum = forLevel,
        .IsRandomExceptFirst = forLevel != 0};
    try {
        auto run = RozizuzuZizizod::Run::With(std::move(data));
        unload = run.IsUnloadDone;
        LevelId = run.LevelId;
    } catch (...) {
        // Without the mini-game the player must still get on: the battle is shown again and the
        // stored action runs as if the run were over.
        Log::Caught("The squad road can't open");
        SetGameState(true);
        AfterStickmans();
    }
}

void MinigamesModule::SetGameState(bool state) {
    if (state)
        HiddenScene::BringBack();
    else if (auto* battle = Engine::Scenes().Active())
        HiddenScene::Put(*battle);
    if (Runtime::InBattleNow()) Runtime::SoundsManager().Environment.SetBattleShown(state);
}

// ---- the end of a run

void MinigamesModule::OnStickmansComplete(bool won) {
    // Half a second in unscaled time, so a slowed or stopped game clock doesn't delay the result.
    waits += Scheduler::AfterGameTime([this, won] { Conclude(won); }, 0.5f, /*unscaled=*/true);
}

void MinigamesModule::Conclude(bool won) {
    // Read before counting up, so that the report names the attempt that just ended: the first one
    // is reported as 1, and the counter then stands at 2.
    int attempt = CurrentAttemptNum();
    IncrementAttemptNum();
    Report(attempt, won ? SectionResult::Win : SectionResult::Loose);
    if (won) {
        // Must be set before UnloadStickmans(), which looks at it through GiveRewardIfNeed().
        isWin = true;
        return UnloadStickmans({}, true);
    }
    GameSceneManager::OpenMinigamesUI([](MinigamesUI& ui) {
        ui.ShowLoose([](bool again) { GameServices::Instance().minigamesModule->TryAgain(again); });
    });
}

void MinigamesModule::TryAgain(bool tryAgain) {
    // For another try the battle stays hidden, and the new run starts only after the old scene is
    // gone. Passing `afterStickmans` along keeps the action for the end of the next run.
    if (tryAgain) return UnloadStickmans([this] { GoStickmans(afterStickmans); }, false);
    UnloadStickmans({}, true);
    // When the player gives up, the action doesn't wait for the unloading, unlike the return of
    // the battle.
    AfterStickmans();
}

void MinigamesModule::UnloadStickmans(std::function<void()> callback, bool withActiveteGameState) {
    // Taking `unload` out of the member prevents a second unloading of the same run. If there is
    // nothing to unload, the substitute reports at once that it is done.
    auto isUnloaded = unload ? std::exchange(unload, {})() : std::function([] { return true; });
    waits += Scheduler::WaitUntil(
        [this, callback = std::move(callback), withActiveteGameState] {
            if (withActiveteGameState) SetGameState(true);
            if (callback) callback();
        },
        isUnloaded);
    // Called for every unloading, without waiting for it to finish; after a loss it does nothing.
    GiveRewardIfNeed();
}

void MinigamesModule::GiveRewardIfNeed() {
    if (isWin != true) return;
    // Reset before the window opens, so that one win offers one reward.
    isWin.reset();
    GameSceneManager::OpenMinigamesUI([](MinigamesUI& ui) {
        ui.ShowWin(LevelOfBattle(), [] { GameServices::Instance().minigamesModule->AfterStickmans(); });
    });
}

void MinigamesModule::AfterStickmans() {
    // Emptied before the call, so the action runs once at most, and may itself store a new one.
    if (auto action = std::exchange(afterStickmans, {})) action();
}

// ---- counting attempts

int& MinigamesModule::Attempts() {
    auto& all = Runtime::PlayerState().statisticData->rozizuzuZizizodAttempts;
    // A level's first attempt is number 1, whereas [] alone would start at 0. The counters are
    // kept per `LevelId` in the player's state, so they go on across battles.
    if (!all.contains(LevelId)) all[LevelId] = 1;
    return all[LevelId];
}

int MinigamesModule::CurrentAttemptNum() {
    return Attempts();
}

void MinigamesModule::IncrementAttemptNum() {
    CountUp(Attempts());
}

// Gets the attempt as an argument, because the counter has already moved on to the next one.
void MinigamesModule::Report(int attempt, SectionResult result) const {
    auto& services = GameServices::Instance();
    auto& level = *services.levelLifecycle;
    services.statModule->MiniGameResult(level.CurrentLevelStatIndex, level.AttemptNumber(), level.AttemptKey, LevelId,
                                        attempt, result, level.IsHardMode());
}
