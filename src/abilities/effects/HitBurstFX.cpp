/*
 * Decides at activation whether a burst may be seen. Activate looks for the nearest living enemy,
 * asks MayCover, then either stops the particles or sets their opacity and lets the base class
 * scale and play them. With no battle or no enemy near, the burst shows in full.
 */
#include "abilities/effects/HitBurstFX.h"

#include <map>
#include <string>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/level/map/CurrentMap.h"
#include "core/Runtime.h"
#include "engine/EngineLocal.h"
#include "engine/base/Time.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/world/Object.h"

static const Combat* EnemyAt(glm::vec3 place) {
    const Combat* nearest = nullptr;
    float least = 2.5f;  // from a hit to the middle of the widest boss
    for (auto* enemy : CurrentMap().GetEnemies(BattleSide::Enemy())) {
        const float apart = glm::length(Flat(enemy->Owner().Position() - place));
        if (enemy->isDie || !enemy->Enabled() || apart >= least) continue;
        nearest = enemy;
        least = apart;
    }
    return nearest;
}

void HitBurstFX::Activate() {
    const bool hasMap = Runtime::InBattleNow() && Runtime::OnBattle().LevelController;
    const auto* enemy = hasMap ? EnemyAt(Owner().Position()) : nullptr;
    if (enemy && !MayCover(*enemy)) {
        if (auto* particles = Owner().Find<ParticleView>()) particles->Stop(true);  // the pool has played them
        return;
    }
    const float opacity = enemy && enemy->IsBoss() ? 0.5f : 1;
    // Also written when it is 1, because a pooled burst would otherwise stay pale after a boss.
    for (auto* particles : Owner().FindAllInChildren<ParticleView>(Object::Look::All)) particles->opacity = opacity;
    RadiusParticleSystemFX::Activate();
}

bool HitBurstFX::MayCover(const Combat& enemy) const {
    struct Shown {
        std::map<std::pair<std::int64_t, std::string>, double> until;  // by the enemy and the kind of burst
    };
    auto& until = EngineLocal<Shown>().until;
    const double now = Engine::Time().Game();
    std::erase_if(until, [&](auto& one) { return one.second <= now; });
    // emplace leaves an existing entry alone and reports false, so refused bursts don't lengthen
    // the pause: after one at 10 s, one at 11 s is refused and one at 11.5 s is shown.
    return until.emplace(std::pair(enemy.Owner().Id(), Owner().name), now + pause).second;
}
