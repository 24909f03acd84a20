/*
 * Starts the game: makes the options current, builds the engine, registers the types and loads the
 * first scene, in that order.
 */
#include "Game.h"

#include "abilities/RegisterAbilities.h"
#include "battle/actors/RegisterActors.h"
#include "core/RegisterCore.h"
#include "engine/world/Scenes.h"
#include "engine/world/Types.h"
#include "engine/world/World.h"
#include "settings/RegisterSettings.h"
#include "state/RegisterState.h"
#include "ui/RegisterUi.h"

void RegisterGame(Types& types) {
    RegisterCore(types);
    RegisterBattleActors(types);
    RegisterSettings(types);
    RegisterState(types);
    RegisterAbilities(types);
    RegisterGameUi(types);
}

// The comma runs `SetCurrent` before the engine is built; in the body it would come too late.
Game::Game(const StartOptions& options) : engine((StartOptions::SetCurrent(options), options.engine)) {
    RegisterGame(Engine::Types());
    Engine::Scenes().LoadNow(firstScene);
}

void Game::Close() {
    Engine::World().SetPaused(true);
}
