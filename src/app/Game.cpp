#include "app/Game.h"

#include <chrono>

#include "abilities/RegisterAbilities.h"
#include "app/RegisterApp.h"
#include "battle/actors/combat/RegisterCombat.h"
#include "battle/actors/drops/RegisterDrops.h"
#include "battle/actors/enemies/RegisterEnemies.h"
#include "battle/actors/hero/RegisterHero.h"
#include "battle/actors/tasks/RegisterTasks.h"
#include "battle/level/RegisterLevel.h"
#include "core/RegisterCore.h"
#include "core/Runtime.h"
#include "debug/RegisterDebug.h"
#include "engine/world/Scenes.h"
#include "engine/world/Types.h"
#include "engine/world/World.h"
#include "meta/ads/RegisterAds.h"
#include "online/RegisterOnline.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/RegisterSettings.h"
#include "sound/RegisterSound.h"
#include "state/RegisterState.h"
#include "ui/hud/RegisterHud.h"
#include "ui/hud/abilities/RegisterAbilityHud.h"
#include "ui/screens/heroes/RegisterHeroScreens.h"
#include "ui/screens/levelend/RegisterLevelEnd.h"
#include "ui/screens/menu/RegisterMenu.h"
#include "ui/screens/popups/RegisterPopups.h"
#include "ui/screens/wheel/RegisterWheel.h"
#include "ui/screens/worlds/RegisterWorlds.h"
#include "ui/widgets/RegisterKit.h"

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
    RegisterPopups(types);
    RegisterMenu(types);
    RegisterWorlds(types);
    RegisterHeroScreens(types);
    RegisterLevelEnd(types);
    RegisterAds(types);
    RegisterOnline(types);
    RegisterDebug(types);
    RegisterApp(types);
}

Game::Game(const StartOptions& options) : engine((StartOptions::SetCurrent(options), options.engine)) {
    RegisterGame(Engine::Types());
    Engine::Scenes().LoadNow(firstScene);
}

void Game::Close() {
    Engine::World().SetPaused(true);
    if (!Runtime::IsCreated()) return;
    // The player may go on with another device: what was just saved gets a moment to reach the server.
    auto& sync = Runtime::PlayerStateProvider().DataSyncModule;
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(1);
    while (sync.IsSyncing() && std::chrono::steady_clock::now() < end) engine.Frame(0.01f);
}
