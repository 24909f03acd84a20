/*
 * Finds the hero of the running battle and moves it past the exit of the current section. The move
 * waits a frame, so that the exit can notice the hero itself, before it calls the exit directly.
 */
#include "debug/battle/TestersHero.h"

#include "battle/actors/hero/Player.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"

Player* TestersHero() {
    if (!Runtime::InBattleNow()) return nullptr;
    auto& level = Runtime::OnBattle().LevelController;
    return level ? level->Player() : nullptr;
}

Routine CarryHeroToNextSection() {
    if (!TestersHero()) co_return;
    auto level = Runtime::OnBattle().LevelController;
    auto* next = level->GetNextSectionData();
    if (!next) co_return;
    // Fetched before the move, because the current section may be another one after the wait.
    auto exit = level->GetCurrentSectionData()->sectionWall;
    level->Player()->Owner().SetPosition({0, 0, next->bounds.Min().z + 3});
    co_await NextFrame();
    if (exit) exit->DoAfterWalkThroughWalls();  // does nothing if the exit has already noticed the hero itself
}
