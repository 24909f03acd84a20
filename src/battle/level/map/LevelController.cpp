/*
 * Answers who fights where and how far the active section reaches. The queries for enemies share
 * one filter, and GetAllEnemies() goes through GetEnemies(), which is virtual, so an override
 * changes both. The methods for the section's bounds and end need a current section, whereas
 * GetEnemies() returns an empty list without one.
 */
#include "battle/level/map/LevelController.h"

#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"

// Sides are compared by address, so `side` must be the very object that the enemy refers to, not
// an equal copy. Null references are skipped.
static void CollectSide(const SectionData& section, const BattleSide& side, std::vector<Combat*>& found) {
    for (auto& enemy : section.enemies)
        if (enemy && &enemy->BattleSide() == &side) found.push_back(enemy.Get());
}

std::vector<Combat*> LevelController::GetEnemies(const BattleSide& side) const {
    std::vector<Combat*> found;
    if (auto* section = GetCurrentSectionData()) CollectSide(*section, side, found);
    return found;
}

std::vector<Combat*> LevelController::GetAllLevelEnemies(const BattleSide& side) const {
    std::vector<Combat*> found;
    for (auto& section : sections) CollectSide(section, side, found);
    return found;
}

bool LevelController::IsSpawnedEnemy(const Enemy& enemy) const {
    return std::ranges::any_of(spawnedEnemy, [&](auto& spawned) { return spawned == &enemy; });
}

Player* LevelController::ReplacePlayer() {
    Player()->Resurrect();
    return Player();
}

Bounds LevelController::GetActiveSectionBounds() const {
    auto& root = *GetCurrentSectionData()->sectionRoot;
    return {root.Position(), root.Local().scale * 5.f};
}

std::vector<Combat*> LevelController::GetAllEnemies() const {
    std::vector<Combat*> all;
    for (auto* side : BattleSide::All())
        for (auto* enemy : GetEnemies(*side)) all.push_back(enemy);
    return all;
}

glm::vec3 LevelController::EndOfSection() const {
    return GetCurrentSectionData()->EndPosition();
}
