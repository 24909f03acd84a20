/*
 * Plays one battle in a run that is cut off at a random moment, goes on with it in a second game,
 * and checks that the final save holds each drop exactly once. Both runs use the same device,
 * which carries the save from one to the other, and both go through `PlayOn`, so that they fight
 * for the same drops. At last a bare engine loads the save, and its content is compared as text
 * with one expected line.
 */
#include "game/battle/KillInBattle.h"

#include <fmt/format.h>

#include <algorithm>
#include <random>

#include "app/Game.h"
#include "battle/actors/enemies/Enemy.h"
#include "battle/level/map/LevelController.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/Runtime.h"
#include "engine/base/Log.h"
#include "engine/script/Script.h"
#include "engine/world/Scenes.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"
#include "state/saving/PlayerStateFile.h"
#include "support/KilledGame.h"
#include "support/PlayersDevice.h"

// The first section is cleared already, so that the battle is resumed each time. The others drop this for sure.
static constexpr const char* resumed = R"({"onboardingData": {"isOnboardingPassed": true},
    "statisticData": {"sessionId": 3}, "gameData": {"battleStateData": {"hasSave": true, "levelIndex": 1, "hpCount": 500}}})";
static constexpr const char* finds = "Common, Rare, Epic; 2 hats, 3 pants, 1 of 1 battles won";

// The three pieces of gear differ in quality and the receipts in kind, so that a missing or
// doubled drop can be told from the others. Together they make up `finds`: section 1 gives the
// rare piece and 2 hats, section 2 the epic and the common one and 3 pants.
static std::vector<LevelSectionDrop> DropsOf(std::size_t section) {
    using enum LevelSectionDropType;
    using enum LevelSectionDropTime;
    if (section == 1) return {{1, Gear, OnEnemyDie, "", "RareRing", {}}, {1, Receipt, OnLastEnemy, "", "Hat", {2, 2}}};
    if (section == 2)
        return {{1, Gear, OnEnemyDie, "", "EpicMedallion", {}},
                {1, Gear, OnLastEnemy, "", "CommonRing", {}},
                {1, Receipt, OnLastEnemy, "", "Pants", {3, 3}}};
    return {};
}

/// Goes on with the battle until it is won, unless that has happened already. Calls `tell` in each frame.
static void PlayOn(Game& game, const std::function<void()>& tell) {
    Script("expect scene Main within 5\nwait 0.1", "the start").Run(game.engine);
    // A run that was cut off after the win has nothing left to fight for.
    if (Runtime::PlayerState().level->last_world > 0) return;
    auto& balance = Runtime::GameSettings().data;
    Level level = balance.levels.at(0);
    level.sections.resize(3);
    for (std::size_t i = 0; i < 3; ++i) level.sections[i].drops = DropsOf(i);
    Runtime::SetBattleMapInput(LevelSettings::BattleInput(LevelSettings::GetLevelInfoFromRawSettings(balance, level)));
    Script("open ThreeFights\nwait 1", "the battle").Run(game.engine);
    while (Runtime::InBattleNow() && !Engine::Scenes().Find("LevelSuccess")) {
        Script("fight 0.1", "the fight").Run(game.engine);
        if (!Runtime::InBattleNow()) break;
        for (auto* enemy : Runtime::OnBattle().LevelController->GetAllEnemies())
            if (enemy->Owner().IsActive() && !enemy->isDie) enemy->Die();
        // Only these frames are counted, not those within the scripts: frame 345 comes in round
        // 35, after 34 full rounds of 10.
        for (int i = 0; i < 10; ++i) {
            game.engine.Frame(1 / 60.f);
            tell();
        }
    }
}

static std::string FindsIn(PlayerState saved) {
    auto& list = saved.equipmentData->list;
    // Sorting makes the text independent of the order in which the gear was picked up. A piece
    // that was given twice shows as a repeated word, as in "Common, Rare, Rare, Epic".
    std::ranges::sort(list, {}, &EquipItemData::quality);
    std::string gear;
    for (auto& item : list) gear += (gear.empty() ? "" : ", ") + std::string(NameOf(GearQuality(item.quality)));
    auto& receipts = saved.resources->receipts;
    return fmt::format("{}; {} hats, {} pants, {} of 1 battles won", gear, int(receipts[GearType::Hat]),
                       int(receipts[GearType::Pants]), saved.level->last_world);
}

std::string KillInBattle(int times) {
    std::mt19937 random(std::random_device{}());
    for (int i = 1; i <= times; ++i) {
        PlayersDevice device;
        device.Write("preferences/PlayerState", resumed);
        bool isClosed = random() % 2;
        int frames = 1 + int(random() % 900);
        RunAndKill(
            [&](auto& tell) {
                Log::SetListener([](LogLevel, std::string_view) {});
                Game game(device.Options());
                int frame = 0;
                PlayOn(game, [&] {
                    if (isClosed && frame + 1 == frames) Game::Close(game.engine);
                    tell(++frame);
                });
                // The battle may be won before `frames` is reached. Then the game is closed and
                // the count goes on without it.
                Game::Close(game.engine);
                while (true) tell(++frame);
            },
            frames, isClosed ? 0 : int(random() % 5000));
        {
            Game game(device.Options());
            PlayOn(game, [] {});
            Game::Close(game.engine);
        }
        Engine engine({.data = device.path});
        if (auto has = FindsIn(LoadPlayerState()); has != finds)
            return fmt::format("{} {}, after {} frames: {}", isClosed ? "closing" : "kill", i, frames, has);
    }
    return {};
}
