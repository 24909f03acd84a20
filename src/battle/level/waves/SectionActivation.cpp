/*
 * Prepares sections and switches the battle over to one of them. PlaceEnemies() and HideDrops()
 * leave enemies and drops inactive, and ActivateSection() later hands over camera bounds and
 * hazards and brings in the current waves and the abilities. The direct path bakes the navigation
 * mesh and does all this before it returns. The staged path runs the bake, the enemies and the
 * abilities as parallel routines, which share a test for whether the bake is over. Both paths pick
 * enemies by section.currentWave and then strike these waves off section.waveAvailable.
 */
#include "battle/level/waves/SectionActivation.h"

#include <algorithm>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/superboss/SuperBoss.h"
#include "battle/level/hazards/InteractiveObstacle.h"
#include "battle/level/map/ArenaCamera.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/SectionData.h"
#include "battle/level/waves/SectionNavMesh.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/pools/SOContext.h"
#include "engine/Engine.h"
#include "engine/behaviour/TreeVariables.h"
#include "engine/draw/particles/ParticleView.h"

// The wave number is added once per enemy, so the list holds duplicates until PlaceEnemies()
// removes them.
static void AddToSection(SectionData& section, Enemy& enemy, const Object& marker) {
    enemy.Owner().SetRotation(marker.Rotation());
    enemy.Owner().SetActive(false);
    section.enemies.push_back(&enemy);
    section.waveAvailable.push_back(enemy.wave);
}

void MapGenerationUtils::PlaceEnemies(SectionData& section) {
    for (auto* place : section.sectionRoot->FindAllInChildren<MapItemSuperBoss>(Object::Look::All))
        for (auto* part : place->MakeParts(section.EnemyLevel(), section.EnemyProgression()))
            AddToSection(section, *part, place->Owner());
    for (auto* place : section.sectionRoot->FindAllInChildren<MapItemEnemy>(Object::Look::All)) {
        if (!place->data) continue;  // the enemy's data is missing in the content, which was logged
        AddToSection(section, place->Setup(section.EnemyLevel(), section.EnemyProgression()), place->Owner());
    }
    auto& waves = section.waveAvailable;
    // The sort brings equal numbers together, which unique() needs. Waves 3, 1, 3 leave 1, 3, with
    // 1 as the current wave. A section without enemies gets wave 1, so currentWave isn't empty
    // after this.
    std::ranges::sort(waves);
    waves.erase(std::unique(waves.begin(), waves.end()), waves.end());
    section.currentWave = {waves.empty() ? 1 : waves.front()};
}

// ---- How the enemies of a wave appear

static void Appear(Enemy& enemy) {
    enemy.Owner().SetActive(true);
    // Enabling also takes the enemy out of what WaitingEnemies() finds.
    enemy.Enable(true);
}

static void PublishVisible(Enemy& enemy, Object& source) {
    Runtime::EventService().Battle.EnemyVisible.Publish({enemy, source});
}

// Several waves can be current at once. The result is a separate list, so it stays valid if
// section.enemies changes while the caller goes through it.
static std::vector<Ref<Enemy>> WaitingEnemies(const SectionData& section) {
    std::vector<Ref<Enemy>> waiting;
    for (auto& enemy : section.enemies)
        if (enemy && !enemy->isDie && !enemy->Enabled() && std::ranges::count(section.currentWave, enemy->wave))
            waiting.push_back(enemy);
    return waiting;
}

// Waves that haven't come yet stay in the list. LevelCompleteController stops asking for more once
// it is empty.
static void FinishWave(SectionData& section) {
    std::erase_if(section.waveAvailable, [&](int wave) { return std::ranges::count(section.currentWave, wave); });
}

static void ActivateEnemyWithOutFX(Enemy& enemy) {
    Appear(enemy);
    PublishVisible(enemy, enemy.Owner());
}

// The caller must release the cloud to give it back to its pool. Its height is fixed at 0.3,
// whatever the height of the given place.
static Ref<PoolItem> RaiseCloud(const std::shared_ptr<Template>& prefSpawn, glm::vec3 place) {
    place.y = 0.3f;
    return &Runtime::Context().GetPool(prefSpawn).Take(nullptr, [&](Object& object) { object.SetPosition(place); });
}

/// Waits `skipFrames` frames more than the first enemies of the wave, so that not all appear in the same frame.
static Routine ActivateEnemy(Ref<Enemy> enemy, std::shared_ptr<Template> prefSpawn, int skipFrames,
                             std::function<bool()> isNavMeshReady) {
    // The enemy must exist when the routine starts, because it is used here before the first wait.
    auto cloud = RaiseCloud(prefSpawn, enemy->Owner().Position());
    PublishVisible(*enemy, cloud->Owner());
    // The frames to skip are counted only after the mesh is ready. Counted earlier, they would run
    // out during a long bake, and all enemies would appear together.
    co_await Seconds(0.2);
    while (!isNavMeshReady()) co_await NextFrame();
    while (skipFrames-- > 0) co_await EndOfFrame();
    if (cloud) cloud->Release();
    // The enemy may have died or been destroyed while its cloud was there.
    if (enemy && !enemy->isDie) Appear(*enemy);
    co_await NextFrame();
}

Routine MapGenerationUtils::ActivateEnemyWave(RoutineOwner& map, SectionData& section,
                                              std::function<bool()> isNavMeshReady) {
    std::vector<RoutineHandle> coming;
    auto& cloud = section.worldStyleData->PrefEnemySpawn();
    // Five enemies skip 0, 0, 1, 1 and 2 frames, because `coming` grows with each routine that is
    // started.
    for (auto& enemy : WaitingEnemies(section))
        coming.push_back(map.Run(ActivateEnemy(enemy, cloud, int(coming.size()) / 2, isNavMeshReady)));
    // The routine of an enemy that died in its cloud ends too, so it doesn't hold up the wave.
    for (auto& one : coming) co_await one;
    FinishWave(section);
}

// ---- Abilities that lie on the map

static std::vector<Ref<AbilityDrop>> AbilitiesIn(const SectionData& section) {
    std::vector<Ref<AbilityDrop>> found;
    // The cast gives null for an empty Ref and for other kinds of drops. Testing nextGenAbility
    // here lets ActivateAbility() use it unchecked.
    for (auto& drop : section.drop)
        if (auto* ability = dynamic_cast<AbilityDrop*>(drop.Get()); ability && ability->nextGenAbility)
            found.push_back(ability);
    return found;
}

void MapGenerationUtils::HideDrops(SectionData& section) {
    for (auto& drop : section.drop) drop->GetTransform()->SetActive(false);
    for (auto& ability : AbilitiesIn(section)) ability->SetupView();
}

static Routine ActivateAbility(Ref<AbilityDrop> ability, std::shared_ptr<Template> prefSpawn,
                               std::function<bool()> isNavMeshReady) {
    Ref<PoolItem> cloud;
    // An ability with neither icon gets no cloud and no delay of its own, and waits only for the
    // mesh.
    if (!ability->nextGenAbility->icon.empty() || !ability->nextGenAbility->iconDrop.empty()) {
        cloud = RaiseCloud(prefSpawn, ability->Owner().Position());
        cloud->Owner().SetLocalScale(glm::vec3(0.5f));
        auto* particles = cloud->Owner().FindInChildren<ParticleView>();
        // A cloud whose particles last 2 s is released after 1.6 s, or later if the mesh isn't
        // ready by then.
        co_await Seconds(particles ? 0.8f * particles->duration : 0);
    }
    while (!isNavMeshReady()) co_await NextFrame();
    if (cloud) cloud->Release();
    if (ability) ability->Owner().SetActive(true);
    // SetActive() may have executed a custom command, which then removed the drop.
    if (ability) ability->SetupView();
    co_await NextFrame();
}

// ---- Activating a section

static void ActivateDirectly(SectionData& section) {
    // The bake is over before the first enemy is enabled, as in the staged path.
    MapGenerationUtils::UpdateNavMesh(section);
    for (auto& enemy : WaitingEnemies(section)) ActivateEnemyWithOutFX(*enemy);
    FinishWave(section);
    for (auto& ability : AbilitiesIn(section)) ability->Owner().SetActive(true);
}

/// Also kills the creatures that helped the hero in the previous section, because they can't follow him.
static Routine ActivateInStages(RoutineOwner& map, SectionData& prevSection, SectionData& section) {
    // Goes through a copy, so the loop stays valid if a death changes the section's list.
    for (auto& creature : std::vector(prevSection.enemies))
        if (creature && !creature->isDie && &creature->BattleSide() != &BattleSide::Enemy()) creature->Die();
    // The bake is started first because the test below needs its handle. The routines hold both
    // sections by reference, so these must outlive them.
    auto baking = map.Run(MapGenerationUtils::AsyncUpdateNavMeshWithResultComplete(prevSection, section));
    auto isNavMeshReady = [baking] { return baking->IsOver(); };
    std::vector coming{baking, map.Run(MapGenerationUtils::ActivateEnemyWave(map, section, isNavMeshReady))};
    for (auto& ability : AbilitiesIn(section))
        coming.push_back(map.Run(ActivateAbility(ability, section.worldStyleData->PrefEnemySpawn(), isNavMeshReady)));
    for (auto& one : coming) co_await one;
}

static void SwitchHazards(const SectionData& section, bool on) {
    for (auto* hazard : section.sectionRoot->FindAllInChildren<InteractiveObstacle>())
        on ? hazard->Activate() : hazard->Deactivate();
}

void MapGenerationUtils::ActivateSection(RoutineOwner& map, SectionData* prevSection, SectionData& section,
                                         ArenaCamera& camera, bool forceSync) {
    camera.m_BoundingVolume = section.camSection;
    if (section.backWall) {
        section.backWall->Owner().SetActive(false);
        section.backWall->SetTrigger(true);
    }
    if (prevSection) SwitchHazards(*prevSection, false);
    SwitchHazards(section, true);
    Engine::TreeVariables().Set("SectionCenter", section.bounds.centre);
    // Staging takes over the navigation data of the previous section, so the first section has to
    // go the direct way.
    if (prevSection && !forceSync)
        map.Run(ActivateInStages(map, *prevSection, section));
    else
        ActivateDirectly(section);
}
