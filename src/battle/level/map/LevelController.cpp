#include "battle/level/map/LevelController.h"

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"

std::vector<Combat*> LevelController::GetEnemies(const BattleSide& side) const {
    std::vector<Combat*> found;
    if (auto* section = GetCurrentSectionData())
        for (auto& enemy : section->enemies)
            if (enemy && &enemy->BattleSide() == &side) found.push_back(enemy.Get());
    return found;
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
