/*
 * Adds up the health of a section's bosses when the section changes, and keeps the sum in
 * hpVariable, which feeds the bar. Later health changes of bosses are added to it, and when a boss
 * dies, the enemies still alive are searched for another one. isBossActive is set anew at each
 * section change and gates the two other handlers, so they ignore events in a section that started
 * without a boss.
 */
#include "battle/level/waves/BossLevel.h"

#include <algorithm>
#include <set>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyDeathActions.h"
#include "battle/actors/superboss/SharedHealth.h"
#include "battle/level/map/CurrentMap.h"
#include "core/events/BattleEvents.h"
#include "engine/base/Log.h"

static std::vector<Combat*> Living() {
    auto enemies = CurrentMap().GetEnemies(BattleSide::Enemy());
    std::erase_if(enemies, [](auto* enemy) { return enemy->isDie; });
    return enemies;
}

/// The total health of all bosses that appear when a boss dies, and of those that appear when these die.
static float HealthOfBosses(const std::vector<EnemyDieSpawn::SpawnInfo>& spawns, int parentLevel,
                            const LevelSection& section, int depth = 0) {
    constexpr int maxBossNesting = 10;
    // Keeps data in which bosses spawn each other in a circle from recursing forever. Depths 0 to
    // 10 count, and deeper ones add nothing.
    if (depth > maxBossNesting) {
        Log::Error("Too many nest levels for boss section");
        return 0;
    }
    float health = 0;
    for (auto& info : spawns) {
        if (!info.enemyData || !info.enemyData->MakesBosses()) continue;
        int level = info.levelSameAsOwner ? parentLevel : info.level;
        // A level below 1 falls back to the section's, and is then also the parent level for the
        // next depth.
        if (level < 1) level = section.enemyLevel;
        float own = info.enemyData->StatsAt(level).health.Value() * section.enemyProgression.hpMultiplicator;
        // Two bosses with 100 health that each leave three with 50 add 2 * (100 + 3 * 50) = 500.
        health += float(info.count) * (own + HealthOfBosses(info.enemyData->DieSpawns(), level, section, depth + 1));
    }
    return health;
}

void BossLevel::OnCreate() {
    disposables += BattleEvents().SectionChanged.Subscribe([this](auto& section) { OnSectionChanged(section); });
    disposables += BattleEvents().EnemyHPDelta.Subscribe([this](auto& change) { OnHPDelta(change); });
    disposables += BattleEvents().EnemyDie.Subscribe([this](Enemy& dead) { OnEnemyDie(dead); });
}

void BossLevel::OnSectionChanged(const SectionData& section) {
    Enemy* first = nullptr;
    float health = 0;
    std::set<const IFloatVariable*> counted;  // the parts of one boss share their health, which counts only once
    for (auto* fighter : Living()) {
        auto* enemy = dynamic_cast<Enemy*>(fighter);
        if (!enemy->IsBoss()) continue;
        if (!first) first = enemy;
        // insert() reports true only for the first part that uses a given pool.
        if (counted.insert(&SharedHealth::PoolOf(*enemy)).second) health += enemy->hp.Value();
        if (auto* inside = enemy->Owner().Find<EnemyDieSpawn>())
            health += HealthOfBosses(inside->config.spawn, enemy->level, section.meta);
    }
    isBossActive = first;
    if (!isBossActive) return linkUI->SetActive(false);
    // The total is set before the bar is attached to it and shown.
    hpVariable.SyncValue(health);
    linkStatsBar->ReassignFloatVariable(this, &hpVariable);
    linkUI->SetActive(true);
    BattleEvents().BossSectionStart.Publish(*first);
}

void BossLevel::OnHPDelta(const HPDeltaEventData& change) {
    // Damage has a negative delta. With 500 at the start, 30 - 50 ends at 0, and 480 + 50 ends at
    // 500.
    if (isBossActive && change.to.IsBoss())
        hpVariable.SetValue(std::clamp(hpVariable.Value() + change.delta, 0.f, hpVariable.InitialValue));
}

void BossLevel::OnEnemyDie(Enemy& dead) {
    if (!isBossActive || !dead.IsBoss()) return;
    auto left = Living();
    if (std::ranges::any_of(left, &Combat::IsBoss)) return;
    linkUI->SetActive(false);
    // No boss is among these, so if their deaths raise EnemyDie again, the first check returns at
    // once.
    for (auto* enemy : left) enemy->Die();
    BattleEvents().BossSectionSuccess.Publish();
}
