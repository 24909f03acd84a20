/*
 * Creates a section's enemies switched off, and later brings in those of the current waves, either
 * at once or out of pooled clouds. Both ways choose from section.enemies by section.currentWave,
 * and end by removing these waves from section.waveAvailable. PlaceEnemies() has to run first,
 * since it fills all three.
 */
#include "battle/level/waves/EnemyWaves.h"

#include <algorithm>

#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/SectionData.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/pools/SOContext.h"
#include "engine/Engine.h"
#include "engine/base/Time.h"

void PlaceEnemies(SectionData& section) {
    for (auto* place : section.sectionRoot->FindAllInChildren<MapItemEnemy>(Object::Look::All)) {
        if (!place->data) continue;  // the content has no such kind, and said so
        int level = place->level < 1 ? section.EnemyLevel() : place->level;
        auto& enemy = place->data->Create(level, section.EnemyProgression(), place->Owner().Position());
        enemy.wave = place->wave;
        enemy.Owner().SetRotation(place->Owner().Rotation());
        enemy.Owner().SetActive(false);
        section.enemies.push_back(&enemy);
        section.waveAvailable.push_back(enemy.wave);
    }
    auto& waves = section.waveAvailable;
    std::ranges::sort(waves);
    // unique() drops only equal neighbours, hence the sort. Waves 2, 1, 2 become 1, 2, and wave 1
    // is the current one.
    waves.erase(std::unique(waves.begin(), waves.end()), waves.end());
    section.currentWave = {waves.empty() ? 1 : waves.front()};
}

static void Appear(Enemy& enemy) {
    enemy.Owner().SetActive(true);
    enemy.Enable(true);
}

static void TellVisible(Enemy& enemy, Object& source) {
    Runtime::EventService().Battle.EnemyVisible.Publish({enemy, source});
}

// An enemy that is already enabled doesn't count as waiting, so a second call doesn't bring it
// again. Refs to destroyed enemies are skipped.
static std::vector<Ref<Enemy>> WaitingEnemies(const SectionData& section) {
    std::vector<Ref<Enemy>> waiting;
    for (auto& enemy : section.enemies)
        if (enemy && !enemy->isDie && !enemy->Enabled() && std::ranges::count(section.currentWave, enemy->wave))
            waiting.push_back(enemy);
    return waiting;
}

static void FinishWave(SectionData& section) {
    std::erase_if(section.waveAvailable, [&](int wave) { return std::ranges::count(section.currentWave, wave); });
}

void ActivateWaveAtOnce(SectionData& section) {
    for (auto& enemy : WaitingEnemies(section)) {
        Appear(*enemy);
        TellVisible(*enemy, enemy->Owner());
    }
    FinishWave(section);
}

/// `queue`: how many frames others come before it.
static Routine ActivateEnemy(Ref<Enemy> enemy, std::shared_ptr<Template> prefSpawn, int queue, double notBefore) {
    glm::vec3 place = enemy->Owner().Position();
    place.y = 0.3f;
    Ref<PoolItem> cloud =
        &Runtime::Context().GetPool(prefSpawn).Take(nullptr, [&](Object& object) { object.SetPosition(place); });
    // Published while the enemy is still switched off, with the cloud as its source.
    TellVisible(*enemy, cloud->Owner());
    // If the moment is 1 s ahead, this waits 1 s. If it has passed, the cloud still stays for 0.2
    // s.
    co_await Seconds(std::max(0.2, notBefore - Engine::Time().Game()));
    while (queue-- > 0) co_await EndOfFrame();
    // Cloud and enemy may each have been destroyed during the wait, so both Refs are tested again.
    if (cloud) cloud->Release();
    if (enemy) Appear(*enemy);
}

Routine ActivateEnemyWave(RoutineOwner& map, SectionData& section, double notBefore) {
    std::vector<RoutineHandle> coming;
    // Five enemies get the queue numbers 0, 0, 1, 1, 2, as `coming` grows with each routine.
    for (auto& enemy : WaitingEnemies(section))
        coming.push_back(
            map.Run(ActivateEnemy(enemy, section.worldStyleData->prefEnemySpawn, int(coming.size()) / 2, notBefore)));
    // The waves stay in waveAvailable until the routines of all their enemies have ended.
    for (auto& one : coming) co_await one;
    FinishWave(section);
}
