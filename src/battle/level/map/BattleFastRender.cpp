#include "battle/level/map/BattleFastRender.h"

#include <limits>

#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/MapItems.h"
#include "battle/level/map/SectionParser.h"
#include "battle/level/map/SectionTemplate.h"
#include "battle/level/modes/IMapPipeline.h"
#include "battle/level/result/LevelCompleteData.h"
#include "battle/level/waves/SectionActivation.h"
#include "core/Runtime.h"
#include "core/SceneChanger.h"
#include "core/events/BattleEvents.h"
#include "engine/Engine.h"
#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/draw/Screen.h"
#include "engine/navigation/NavSurface.h"
#include "engine/world/Scenes.h"
#include "settings/schema/GameSettings.h"

void BattleFastRender::OnCreate() {
    disposables += BattleEvents().SectionClean.Subscribe([this](const SectionData&) { OnSectionClean(); });
    disposables += BattleEvents().Spawn.Subscribe([this](Enemy& enemy) { OnEnemySpawnOnSection(enemy); });
}

void BattleFastRender::OnStart() {
    Run(Setup());
}

void BattleFastRender::OnDestroy() {
    for (auto& section : sections) section.surfaceDataInstance.clear();
}

// ---- Setting up the battle

Routine BattleFastRender::Setup() {
    std::string problem;
    try {
        // The set-up takes a fraction of each of its frames, which needn't wait for the display behind the loading
        // screen. The time is limited, since a tester may be asked for the sections.
        Engine::Screen().Freeze(0.3);
        co_await PrepareMap();
        Begin();
        Engine::Screen().Freeze(0);
    } catch (const std::exception& error) {
        problem = error.what();
    }
    if (!problem.empty()) co_return FailSetup(problem);
    co_await RealSeconds(0.5);
    Runtime::EventService().Game.Loading.Publish(false, nullptr);
    LetFightersWait(0.2f);  // while the loading screen fades
}

/// Nobody attacks behind the loading screen. The enemies don't begin in step after it either.
void BattleFastRender::LetFightersWait(float seconds) {
    const double start = Engine::Time().Game() + seconds;
    player->attacksFrom = start;
    for (auto* enemy : GetAllEnemies()) enemy->attacksFrom = start + Engine::Random().Range(0.f, 0.3f);
}

Routine BattleFastRender::PrepareMap() {
    auto& game = Runtime::EventService().Game;
    game.Loading.Publish(true, nullptr);
    game.LoadingProgress.Publish(0);
    co_await NextFrame();
    auto battle = Runtime::OnBattle();
    auto* map = Engine::Scenes().FindFirst<MapInfo>();
    if (!map) throw Error("Build maps without editor not supported");
    co_await battle.MapPipeline->BeforeParse(&map->Owner(), map);
    game.LoadingProgress.Publish(0.5f);
    co_await NextFrame();
    sections = ParseSections(*map, *battle.MapSource, *battle.MapPipeline);
    SetupSections();
    co_await battle.MapPipeline->AfterParseSections();
    SetupPlayer(battle.MapPipeline->CharacterName());
    co_await battle.MapPipeline->AfterPlayerSpawn(player);
    game.LoadingProgress.Publish(1);
    co_await NextFrame();
}

void BattleFastRender::Begin() {
    BattleEvents().LevelLoaded.Publish();
    int start = Runtime::OnBattle().MapPipeline->StartPlayerSectionIndex(*this);
    ActivateSection(start, start != 0, false);
    LetFightersWait(std::numeric_limits<float>::infinity());  // until Setup() has lifted the loading screen
}

/// Returns to the menu, so that the player isn't left on the loading screen.
void BattleFastRender::FailSetup(const std::string& problem) {
    Log::Error("The battle can't begin: " + problem);
    Runtime::EventService().Game.LoadingFailed.Publish("loading.failed");
    SceneChanger::Instance()->ChangeToMain();
}

void BattleFastRender::SetupSections() {
    for (auto& section : sections) {
        MapGenerationUtils::PlaceEnemies(section);
        MapGenerationUtils::HideDrops(section);
        for (auto& ground : section.surfaces) ground->SetEnabled(false);
        if (!section.sectionWall) continue;
        disposables += section.sectionWall->AfterWalkThroughWalls.Subscribe([this, wall = section.sectionWall] {
            // Ignores the exits of earlier sections, which the hero has left already.
            if (wall.Get() != GetCurrentSectionData()->sectionWall.Get()) return;
            wall->DoDenyEnter();
            ActivateSection(currentSectionIndex + 1, false, true);
        });
    }
}

void BattleFastRender::SetupPlayer(const std::string& hero) {
    auto* start = sections[0].sectionRoot->FindInChildren<MapItemPlayer>(Object::Look::All);
    if (!start) start = Engine::Scenes().FindFirst<MapItemPlayer>();
    glm::vec3 place = start ? start->Owner().Position() : glm::vec3(0, 0, 3);
    auto& object = Runtime::GameSettings().InstantiatePlayer(hero, place);
    player = object.Find<::Player>();
    cam->follow = &object;
    cam->Owner().SetPosition({place.x, 20, place.z - 15});  // where it stays in a section without limits for the camera
}

// ---- Going from section to section

void BattleFastRender::ActivateSection(int index, bool forceSync, bool prevSectionEnded) {
    if (!SectionAt(index)) return;  // there is no section after the last one
    if (prevSectionEnded) BattleEvents().SectionEnded.Publish(SectionResult::Win, *GetCurrentSectionData());
    currentSectionIndex = index;
    auto& section = sections[std::size_t(index)];
    auto* previous = index > 0 ? &sections[std::size_t(index - 1)] : nullptr;
    SetupCamera();
    // Before the drops appear: a hero who is there first would otherwise take what is meant for the cleared section.
    for (auto& drop : section.drop)
        if (drop) drop->BeforeDrop();
    MapGenerationUtils::ActivateSection(*this, previous, section, *cam, forceSync);
    BattleEvents().BeforeSectionChanged.Publish(section);
    BattleEvents().SectionChanged.Publish(section);
}

/// Zooms to the width of the section, but not closer than in the first section.
void BattleFastRender::SetupCamera() {
    auto& section = *GetCurrentSectionData();
    auto* size = section.sectionRoot->Find<SectionTemplate>();
    float width = std::max(section.bounds.Size().x, sections[0].bounds.Size().x);
    cam->Fit(width + (size ? size->camSideOffset : 2));
}

Routine BattleFastRender::ActivateNextWave(double notBefore) {
    auto& section = sections[std::size_t(currentSectionIndex)];
    section.currentWave.push_back(section.waveAvailable.front());
    auto isDue = [&section, notBefore] {
        return Engine::Time().Game() >= notBefore && section.surfaceData.size() == section.surfaces.size();
    };
    return MapGenerationUtils::ActivateEnemyWave(*this, section, isDue);
}

void BattleFastRender::OnSectionClean() {
    if (IsLastSection()) return;  // the exit of the last section doesn't open
    Run([](Ref<ISectionWall> wall, float delay) -> Routine {
        co_await Seconds(delay);
        if (wall) wall->DoAllowEnter();
    }(GetCurrentSectionData()->sectionWall, sectionWallDelay));
}

void BattleFastRender::OnEnemySpawnOnSection(Enemy& enemy) {
    sections[std::size_t(currentSectionIndex)].enemies.push_back(&enemy);
    spawnedEnemy.push_back(&enemy);
}
