#include "battle/level/waves/BossLevel.h"

#include <algorithm>
#include <set>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/actors/superboss/SharedHealth.h"
#include "battle/level/map/LevelController.h"
#include "core/Runtime.h"
#include "core/events/BattleEvents.h"

static std::vector<Combat*> Living() {
    auto enemies = Runtime::OnBattle().LevelController->GetEnemies(BattleSide::Enemy());
    std::erase_if(enemies, [](auto* enemy) { return enemy->isDie; });
    return enemies;
}

void BossLevel::OnCreate() {
    disposables += BattleEvents().SectionChanged.Subscribe([this](auto&) { OnSectionChanged(); });
    disposables += BattleEvents().EnemyHPDelta.Subscribe([this](auto& change) { OnHPDelta(change); });
    disposables += BattleEvents().EnemyDie.Subscribe([this](Enemy& dead) { OnEnemyDie(dead); });
}

void BossLevel::OnSectionChanged() {
    auto& section = *Runtime::OnBattle().LevelController->GetCurrentSectionData();
    Enemy* first = nullptr;
    float health = 0;
    std::set<const IFloatVariable*> counted;  // the parts of one boss have one health
    for (auto* fighter : Living()) {
        auto* enemy = dynamic_cast<Enemy*>(fighter);
        if (!enemy->IsBoss()) continue;
        if (!first) first = enemy;
        if (counted.insert(&SharedHealth::PoolOf(*enemy)).second) health += enemy->hp.Value();
        if (auto kind = Engine::Assets().Find<EnemyDesignerData>(enemy->Owner().name))
            health += kind->HealthOfBossesInside(enemy->level, section.meta);
    }
    isBossActive = first;
    linkUI->SetActive(isBossActive);
    if (!first) return;
    hpVariable.SyncValue(health);
    linkStatsBar->ReassignFloatVariable(this, &hpVariable);
    BattleEvents().BossSectionStart.Publish(*first);
}

void BossLevel::OnHPDelta(const HPDeltaEventData& change) {
    if (isBossActive && change.to.IsBoss())
        hpVariable.SetValue(std::clamp(hpVariable.Value() + change.delta, 0.f, hpVariable.InitialValue));
}

void BossLevel::OnEnemyDie(Enemy& dead) {
    if (!isBossActive || !dead.IsBoss()) return;
    auto left = Living();
    if (std::ranges::any_of(left, &Combat::IsBoss)) return;
    isBossActive = false;
    linkUI->SetActive(false);
    for (auto* enemy : left) enemy->Die();
    BattleEvents().BossSectionSuccess.Publish();
}
