/*
 * Builds the game on top of the engine, runs it in real time and brings it to an orderly end. The
 * constructor registers all types and then loads the first scene; Play() repeats frames until the
 * window closes or a quit is requested. When the window is in the background, the game stops
 * advancing and only notifications and window events are handled. Close() must follow while the
 * engine still exists, because it saves and runs a few more frames.
 */
#include "app/Game.h"

#include <chrono>
#include <thread>

#include "abilities/RegisterAbilities.h"
#include "app/RegisterApp.h"
#include "battle/actors/combat/RegisterCombat.h"
#include "battle/actors/drops/RegisterDrops.h"
#include "battle/actors/enemies/RegisterEnemies.h"
#include "battle/actors/hero/RegisterHero.h"
#include "battle/actors/tasks/RegisterTasks.h"
#include "battle/level/RegisterLevel.h"
#include "battle/level/result/ILevelCompleteView.h"
#include "core/GameServices.h"
#include "core/RegisterCore.h"
#include "core/Runtime.h"
#include "debug/RegisterDebug.h"
#include "engine/draw/Screen.h"
#include "engine/system/Device.h"
#include "engine/system/Files.h"
#include "engine/world/Scenes.h"
#include "engine/world/Types.h"
#include "engine/world/World.h"
#include "meta/ads/RegisterAds.h"
#include "meta/shop/RegisterShopRules.h"
#include "minigame/RegisterMinigame.h"
#include "online/RegisterOnline.h"
#include "online/kits/AdsStats.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/RegisterSettings.h"
#include "settings/loading/SettingsTrial.h"
#include "sound/RegisterSound.h"
#include "state/RegisterState.h"
#include "tutorial/RegisterTutorial.h"
#include "ui/hud/RegisterHud.h"
#include "ui/hud/abilities/RegisterAbilityHud.h"
#include "ui/screens/claims/RegisterClaims.h"
#include "ui/screens/gear/RegisterGearScreens.h"
#include "ui/screens/heroes/RegisterHeroScreens.h"
#include "ui/screens/herorun/RegisterHeroRun.h"
#include "ui/screens/levelend/RegisterLevelEnd.h"
#include "ui/screens/luckyspin/RegisterLuckySpin.h"
#include "ui/screens/menu/RegisterMenu.h"
#include "ui/screens/popups/RegisterPopups.h"
#include "ui/screens/rewards/RegisterRewardScreens.h"
#include "ui/screens/settings/RegisterSettingsScreens.h"
#include "ui/screens/shop/RegisterShopScreens.h"
#include "ui/screens/wheel/RegisterWheel.h"
#include "ui/screens/worlds/RegisterWorlds.h"
#include "ui/widgets/RegisterKit.h"

// Must run before any scene is loaded, since content refers to these classes.
void RegisterGame(Types& types) {
    RegisterCore(types);
    RegisterSettings(types);
    RegisterState(types);
    RegisterAbilities(types);
    RegisterCombat(types);
    RegisterHero(types);
    RegisterEnemies(types);
    RegisterTasks(types);
    RegisterDrops(types);
    RegisterLevel(types);
    RegisterSound(types);
    RegisterKit(types);
    RegisterHud(types);
    RegisterAbilityHud(types);
    RegisterWheel(types);
    RegisterLuckySpin(types);
    RegisterClaims(types);
    RegisterHeroRun(types);
    RegisterPopups(types);
    RegisterMenu(types);
    RegisterWorlds(types);
    RegisterHeroScreens(types);
    RegisterGearScreens(types);
    RegisterLevelEnd(types);
    RegisterSettingsScreens(types);
    RegisterRewardScreens(types);
    RegisterShopScreens(types);
    RegisterTutorial(types);
    RegisterAds(types);
    RegisterShopRules(types);
    RegisterOnline(types);
    RegisterMinigame(types);
    RegisterDebug(types);
    RegisterApp(types);
}

// The comma operator stores the options before the engine is built, so code that runs during its
// construction can already read StartOptions::Current().
Game::Game(const StartOptions& options) : engine((StartOptions::SetCurrent(options), options.engine)) {
    Engine::Files().Claim();
    RegisterGame(Engine::Types());
    Engine::Scenes().LoadNow(firstScene);
}

static bool IsSyncing() {
    // Checks IsCreated() first, because during early loading there is no Runtime to ask for the
    // sync module.
    return Runtime::IsCreated() && Runtime::PlayerStateProvider().DataSyncModule.IsSyncing();
}

void Game::Play() {
    using Clock = std::chrono::steady_clock;
    using Duration = std::chrono::duration<float>;
    auto& screen = Engine::Screen();
    float away = 0;
    for (auto last = Clock::now(); !screen.WasClosed() && !Engine::Device().wantsToQuit;) {
        auto now = Clock::now();
        // Limits the time step. Otherwise, the game would leap ahead after a long frame, or after the computer has
        // slept.
        float passed = std::min(0.1f, Duration(now - std::exchange(last, now)).count());
        // Counts the time since the window lost the foreground and returns to 0 as soon as it is
        // back. Each pass adds at most 0.1, so after long frames it takes at least five passes to
        // reach the limit of 0.5.
        away = screen.IsInForeground() ? 0 : away + passed;
        if (away < 0.5f || IsSyncing()) {  // goes on for a moment to open the pause popup, or until a sync is over
            engine.Frame(passed);
        } else {
            // The game's frames stand still in this branch, so due notifications have to be
            // delivered from here.
            AdsStats::DeliverNotifications();
            screen.DrawFrame();
            screen.WaitForEvents(1);
            screen.ReadEvents();
        }
        // Skips the pacing below and begins the next pass at once.
        if (screen.IsFrozen()) continue;
        // Slightly shorter than a frame, so that a display with vertical sync never misses one.
        std::this_thread::sleep_until(now + std::chrono::microseconds(950'000 / screen.RefreshRate()));
    }
}

void Game::Close(Engine& engine) {
    SettingsTrial::Cancel();
    // A game that is closed while still loading has no complete services, so it is paused but
    // neither saved nor synced.
    bool hasStarted = Runtime::IsCreated() && GameServices::Instance().InitDone();
    if (hasStarted && Runtime::InBattleNow())
        if (auto view = Runtime::OnBattle().LevelCompleteView) view->CollectOpenResult();
    // Comes after the reward was collected, so that the save made by pausing includes it.
    Engine::World().SetPaused(true);
    if (!hasStarted) return;
    GameServices::SaveState();  // SetPaused() also saves, but does nothing if the game was paused already
    // Gives the save a moment to reach the server: the player may continue on another device.
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(1);
    while (IsSyncing() && std::chrono::steady_clock::now() < end) engine.Frame(0.01f);
    // Comes last, so that the reminders reflect what the final frames and the save have changed.
    AdsStats::LeaveNotifications();
}
