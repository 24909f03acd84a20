/*
 * Turns a marker on the map into a boss. MakeParts looks up the boss's balance row, creates the
 * parts at their places, and hands both to the `ai`, whose Setup joins the parts' health. A
 * derived `ai` can add its own behaviour there.
 */
#include "battle/actors/superboss/SuperBoss.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyBoss.h"
#include "battle/actors/enemies/EnemyUI.h"
#include "battle/actors/superboss/SharedHealth.h"
#include "core/Runtime.h"
#include "core/tools/GameObjectExt.h"
#include "settings/catalogue/GameObjectsFactory.h"
#include "settings/schema/GameSettings.h"

void SuperBossAI::Setup(const std::vector<Enemy*>& enemies, const EnemyData& settings) const {
    SharedHealth::Share({enemies.begin(), enemies.end()}, settings.health.Value());
    // The parts' own health indicators are hidden, since each would show the same shared value.
    for (auto* part : enemies)
        if (auto* bars = part->UI()) bars->HideHpIndicator();
}

EnemyData MapItemSuperBoss::Row(const LevelSectionEnemyProgression& progression) const {
    auto& rows = Runtime::GameSettings().data.enemies;
    auto found = std::ranges::find(rows, settings, &EnemyData::name);
    if (found == rows.end()) throw Error(fmt::format("The balance has no enemy \"{}\"", settings));
    // Works on a copy, so the multiplier doesn't pile up in the balance from one boss to the next.
    // A health of 1000 with a multiplier of 1.5 gives 1500.
    EnemyData row = *found;
    row.health = row.health.Value() * progression.hpMultiplicator;
    return row;
}

std::vector<Enemy*> MapItemSuperBoss::MakeParts(int level, const LevelSectionEnemyProgression& progression) const {
    if (!superBoss.ai) throw Error(Describe() + " has no ai");
    // Read before the loop, so a missing row throws before any part has been made.
    EnemyData row = Row(progression);
    std::vector<Enemy*> parts;
    // The random count is drawn once per item. Places are used up across the items: one part of
    // the first and two of the second take places 0, 1 and 2. There must be enough places for the
    // highest counts, and spare ones stay unused.
    for (auto& item : superBoss.items)
        for (int left = item.count.RandomInt(); left > 0; --left) {
            if (!item.enemy || parts.size() >= places.size()) throw Error(Describe() + " lacks an enemy or a place");
            glm::vec3 place = Owner().Position() + places[parts.size()];
            auto& part = GameObjectsFactory::EnemyInstantiate(*item.enemy, level, progression, place);
            GetOrAddComponent<EnemyBoss>(part.Owner()).SetEnabled(true);
            parts.push_back(&part);
        }
    superBoss.ai->Setup(parts, row);
    return parts;
}
