#include "battle/level/waves/SectionActivation.h"

#include <algorithm>
#include <cmath>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/ImpactReceiver.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/enemies/EnemyDesignerData.h"
#include "battle/actors/hero/Player.h"
#include "battle/actors/superboss/SuperBoss.h"
#include "battle/level/hazards/Lazer.h"
#include "battle/level/hazards/ObstacleCollisionDamage.h"
#include "battle/level/look/TranslucentBeforeHero.h"
#include "battle/level/map/ArenaCamera.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/SectionData.h"
#include "battle/level/steered/SteeredByHero.h"
#include "battle/level/waves/SectionNavMesh.h"
#include "core/Runtime.h"
#include "core/events/EventService.h"
#include "core/pools/SOContext.h"
#include "engine/Engine.h"
#include "engine/behaviour/TreeVariables.h"
#include "engine/draw/particles/ParticleView.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/world/Layers.h"
#include "settings/catalogue/GameObjectsFactory.h"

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
        int level = place->level < 1 ? section.EnemyLevel() : place->level;
        auto& enemy = GameObjectsFactory::EnemyInstantiate(*place->data, level, section.EnemyProgression(),
                                                           place->Owner().Position());
        enemy.wave = place->wave;
        enemy.after = place->after;
        AddToSection(section, enemy, place->Owner());
    }
    auto& waves = section.waveAvailable;
    std::ranges::sort(waves);
    waves.erase(std::unique(waves.begin(), waves.end()), waves.end());
    section.currentWave = {waves.empty() ? 1 : waves.front()};
}

// ---- How the enemies of a wave appear

static void Appear(Enemy& enemy) {
    enemy.Owner().SetActive(true);
    enemy.Enable(true);
}

static void PublishVisible(Enemy& enemy, Object& source) {
    Runtime::EventService().Battle.EnemyVisible.Publish({enemy, source});
}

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

static void ActivateEnemyWithOutFX(Enemy& enemy) {
    Appear(enemy);
    PublishVisible(enemy, enemy.Owner());
}

static Ref<PoolItem> RaiseCloud(const std::shared_ptr<Template>& prefSpawn, glm::vec3 place) {
    place.y = 0.3f;
    return &Runtime::Context().GetPool(prefSpawn).Take(nullptr, [&](Object& object) { object.SetPosition(place); });
}

static bool IsLarge(const Enemy& enemy) {
    auto* body = enemy.Owner().Find<ImpactReceiver>();
    return body && body->mass >= 8;
}

/// Moves an enemy aside if the player wouldn't see that he appears: inside or behind a great thing, or where another
/// one of his kind stands already. To a large enemy this applies with every other large one, since they hardly ever
/// leave their places.
static void MakeRoomFor(Enemy& enemy, const std::vector<Ref<Enemy>>& placed, const SectionData& section) {
    if (enemy.IsBoss()) return;
    const bool isLarge = IsLarge(enemy);
    // The space that an enemy covers on the screen. A large body hides more behind it than beside it.
    const glm::vec3 room = isLarge ? glm::vec3(2.4f, 1, 4.6f) : glm::vec3(2, 1, 1.6f);
    const auto things = section.sectionRoot->FindAllInChildren<TranslucentBeforeHero>();
    auto isInTheWay = [&](const Ref<Enemy>& other, glm::vec3 place) {
        const bool looksAlike = other && (isLarge ? IsLarge(*other) : other->BaseName == enemy.BaseName);
        return looksAlike && other.Get() != &enemy && !other->isDie &&
               (other->Enabled() || std::ranges::count(placed, other)) &&
               glm::length(Flat(other->Owner().Position() - place) / room) < 1;
    };
    auto isFree = [&](glm::vec3 place) {
        return std::ranges::none_of(things, [&](auto* thing) { return thing->Hides(place); }) &&
               std::ranges::none_of(section.enemies, [&](auto& other) { return isInTheWay(other, place); });
    };
    const glm::vec3 own = enemy.Owner().Position();
    if (isFree(own)) return;
    // No path is looked for: while the hero comes into a section, it has no navigation mesh yet.
    constexpr float body = 0.6f, step = 0.7f, farthest = 5.6f;
    const unsigned walls = Layers::Mask({"Wall", "LevelWall", "Water"});
    const glm::vec3 knee{0, 0.5f, 0}, least = section.bounds.Min() + body, most = section.bounds.Max() - body;
    for (float distance = step; distance <= farthest; distance += step)
        for (float turn : {90.f, -90.f, 60.f, -60.f, 120.f, -120.f, 30.f, -30.f, 150.f, -150.f, 0.f, 180.f}) {
            const glm::vec3 way = FromAngles({0, turn, 0}) * glm::vec3(0, 0, distance), place = own + way;
            const bool isInside = place.x > least.x && place.x < most.x && place.z > least.z &&
                                  place.z < std::min(most.z, section.FarEnd());
            if (isInside && isFree(place) && Engine::Physics().OverlapSphere(place + knee, body, walls).empty() &&
                !Engine::Physics().Ray(own + knee, way, distance, walls))
                return enemy.Owner().SetPosition(place);
        }
}

/// Moves an enemy that would appear right beside the hero a few steps away from him, so that he can still dodge it. It
/// stays on its side of any wall.
static void KeepOffHero(Enemy& enemy) {
    constexpr float distance = 2.6f, longestWay = 6;
    auto* hero = Runtime::OnBattle().LevelController->Player();
    if (!hero) return;
    const glm::vec3 own = enemy.Owner().Position(), from = hero->Owner().Position(), way = Flat(own - from);
    if (glm::length(way) >= distance) return;
    auto& navigation = Engine::Navigation();
    const glm::vec3 away = glm::length(way) < 0.1f ? glm::vec3(0, 0, 1) : Normalized(way);
    for (float turn : {0.f, 40.f, -40.f, 80.f, -80.f, 130.f, -130.f, 180.f}) {
        const glm::vec3 place = navigation.NearestPoint(from + FromAngles({0, turn, 0}) * away * distance, 0.4f);
        if (!std::isfinite(place.x) || glm::length(Flat(place - from)) < distance - 0.3f) continue;
        const auto path = navigation.FindPath(own, place);
        if (path.status != NavPath::Status::Complete) continue;
        float length = 0;
        for (std::size_t i = 1; i < path.corners.size(); ++i)
            length += glm::distance(path.corners[i - 1], path.corners[i]);
        if (length <= longestWay) return enemy.Owner().SetPosition({place.x, own.y, place.z});
    }
}

/// Mirrors the place of an enemy that would appear on the wrong side of the line across the section.
static void PutAcross(Enemy& enemy, const SectionData& section) {
    const auto* line = section.sectionRoot->FindInChildren<WavesComeAcross>();
    auto* hero = Runtime::OnBattle().LevelController->Player();
    if (!line || !hero) return;
    const float middle = line->Owner().Position().z;
    glm::vec3 place = enemy.Owner().Position();
    const bool isOnHisSide = (place.z > middle) == (hero->Owner().Position().z > middle);
    if (isOnHisSide == (enemy.wave == line->waveOnHisSide)) return;
    place.z = 2 * middle - place.z;
    enemy.Owner().SetPosition(place);
}

/// Chooses where an enemy appears. `placed`: those who appear together with him.
static void Place(Enemy& enemy, const std::vector<Ref<Enemy>>& placed, const SectionData& section) {
    PutAcross(enemy, section);
    MakeRoomFor(enemy, placed, section);
    KeepOffHero(enemy);
}

/// Waits until it is the enemy's turn to appear, and `skipFrames` frames more, so that not all enemies of a wave appear
/// in the same one.
static Routine ActivateEnemy(Ref<Enemy> enemy, SectionData& section, int skipFrames,
                             std::function<bool()> isNavMeshReady) {
    if (enemy->after > 0) {
        co_await Seconds(enemy->after);
        if (!enemy || enemy->isDie) co_return;
        Place(*enemy, {}, section);
    }
    auto cloud = RaiseCloud(section.worldStyleData->PrefEnemySpawn(), enemy->Owner().Position());
    PublishVisible(*enemy, cloud->Owner());
    co_await Seconds(0.2);
    while (!isNavMeshReady()) co_await NextFrame();
    while (skipFrames-- > 0) co_await EndOfFrame();
    if (cloud) cloud->Release();
    if (enemy && !enemy->isDie) Appear(*enemy);
    co_await NextFrame();
}

Routine MapGenerationUtils::ActivateEnemyWave(RoutineOwner& map, SectionData& section,
                                              std::function<bool()> isNavMeshReady) {
    std::vector<RoutineHandle> coming;
    std::vector<Ref<Enemy>> placed;
    for (auto& enemy : WaitingEnemies(section)) {
        if (enemy->after <= 0) {
            Place(*enemy, placed, section);
            placed.push_back(enemy);
        }
        coming.push_back(map.Run(ActivateEnemy(enemy, section, int(coming.size()) / 2, isNavMeshReady)));
    }
    for (auto& one : coming) co_await one;
    FinishWave(section);
}

// ---- Abilities that lie on the map

static std::vector<Ref<AbilityDrop>> AbilitiesIn(const SectionData& section) {
    std::vector<Ref<AbilityDrop>> found;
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
    if (!ability->nextGenAbility->icon.empty() || !ability->nextGenAbility->iconDrop.empty()) {
        cloud = RaiseCloud(prefSpawn, ability->Owner().Position());
        cloud->Owner().SetLocalScale(glm::vec3(0.5f));
        auto* particles = cloud->Owner().FindInChildren<ParticleView>();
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
    MapGenerationUtils::UpdateNavMesh(section);
    for (auto& enemy : WaitingEnemies(section)) {
        MakeRoomFor(*enemy, {}, section);
        ActivateEnemyWithOutFX(*enemy);
    }
    FinishWave(section);
    for (auto& ability : AbilitiesIn(section)) ability->Owner().SetActive(true);
}

/// Also kills the creatures that helped the hero in the previous section, because they can't follow him.
static Routine ActivateInStages(RoutineOwner& map, SectionData& prevSection, SectionData& section) {
    for (auto& creature : std::vector(prevSection.enemies))
        if (creature && !creature->isDie && &creature->BattleSide() != &BattleSide::Enemy()) creature->Die();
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

void MapGenerationUtils::EndHazards(const SectionData& section) {
    for (auto* contact : section.sectionRoot->FindAllInChildren<ObstacleCollisionDamage>()) contact->SwitchOff();
    for (auto* laser : section.sectionRoot->FindAllInChildren<Lazer>()) laser->Deactivate();
    for (auto* thing : section.sectionRoot->FindAllInChildren<SteeredByHero>()) thing->HideSigns();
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
    if (prevSection && !forceSync)
        map.Run(ActivateInStages(map, *prevSection, section));
    else
        ActivateDirectly(section);
}
