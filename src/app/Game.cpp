#include "app/Game.h"

#include <chrono>

#include "abilities/RegisterAbilities.h"
#include "battle/actors/RegisterActors.h"
#include "battle/level/RegisterLevel.h"
#include "core/RegisterCore.h"
#include "core/Runtime.h"
#include "engine/world/Scenes.h"
#include "engine/world/Types.h"
#include "engine/world/World.h"
#include "online/sync/PlayerStateProvider.h"
#include "settings/RegisterSettings.h"
#include "state/RegisterState.h"
#include "ui/RegisterUi.h"

void RegisterGame(Types& types) {
    RegisterCore(types);
    RegisterBattleActors(types);
    RegisterBattleLevel(types);
    RegisterSettings(types);
    RegisterState(types);
    RegisterAbilities(types);
    RegisterGameUi(types);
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
