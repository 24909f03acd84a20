#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <algorithm>

#include "app/Game.h"
#include "balance/PlainBattle.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "engine/base/Error.h"
#include "engine/base/Time.h"
#include "engine/script/Script.h"
#include "engine/world/Scenes.h"
#include "measure/FrameTimes.h"
#include "measure/QuietLog.h"
#include "state/currencies/ResourceSettings.h"
#include "state/gear/EquipData.h"
#include "state/records/PlayerState.h"
#include "support/PlayersDevice.h"
#include "tutorial/TutorialService.h"
#include "ui/widgets/input/CustomStandaloneInputModule.h"

/// Draws the menu while a tutorial darkens all but one button. Goal: at most 8 ms in 99 of 100 frames.
static void MenuUnderTheShade(benchmark::State& state) {
    QuietLog quiet;
    PlayersDevice device;
    device.isGuided = true;
    Game game(device.Options());
    Script("expect scene Main within 5\nfollow 0", "the way to the first hole").Run(game.engine);
    DrawnFrames(game.engine, 30);
    std::vector<double> frames;
    for (auto _ : state) frames.push_back(DrawnFrame(game.engine));
    ReportFrames(state, frames);
}
BENCHMARK(MenuUnderTheShade)->Iterations(600)->Unit(benchmark::kMillisecond);

/// The tutorials explain only the first chest; the player opens others by himself.
constexpr const char* openChest = "tap WorldTab\nwait 1\ntap KeyChest\nfollow";

static bool HasLearntAll() {
    auto& player = Runtime::PlayerState();
    auto& done = *player.statisticData;
    return done.keyChestOpenedCount > 0 && !Runtime::EquipData().EquippedGear().empty() &&
           player.heroes.At("finn").level > 1 && !player.shopData->purchasedOneTimePerDay.empty() &&
           done.gearUpgradeCount > 0 && done.gearFuseCount > 0;
}

/// Goal: a new player who only fights, opens chests and follows the tutorials has put on gear, levelled up his hero,
/// taken the gift, and upgraded and fused gear within 30 minutes: there are tutorials after each battle. He plays
/// normally (0), or dies at once in his first battle (1).
static void AllLessons(benchmark::State& state) {
    constexpr int minutes = 30;
    QuietLog quiet;
    PlayersDevice device;
    device.isGuided = true;
    std::filesystem::remove(device.path / "preferences/PlayerState");
    Game game(device.Options());
    auto play = [&](const char* script) { Script(script, "the lessons").Run(game.engine); };
    play("expect scene world_1 within 5");
    int battles = 0, wins = 0;
    for (auto _ : state) do {
            if (battles > 0 && !Runtime::InBattleNow()) play("tap WorldTab\nwait 1\ntap Play");
            PlainBattle::AwaitMap(game.engine);
            if (state.range(0) == 1 && battles == 0)
                CurrentMap().Player()->Die();
            else
                wins += PlainBattle::Fight(game.engine).isWon;
            ++battles;
            if (!Engine::Scenes().Find("LevelSuccess")) play("expect scene LevelFailed within 20");
            play("wait 4\ntap Anywhere\nexpect scene Main within 5\nfollow");
            if (!HasLearntAll() && Runtime::ResourceSettings().keys->Value() >= 5) play(openChest);
        } while (!HasLearntAll() && Engine::Time().Real() < minutes * 60);
    state.counters["minutes"] = Engine::Time().Real() / 60;
    state.counters["battles"] = battles;
    state.counters["wins"] = wins;
    if (!HasLearntAll() || Engine::Time().Real() > minutes * 60)
        state.SkipWithError(
            fmt::format("it took {:.1f} minutes and {} battles", Engine::Time().Real() / 60, battles).c_str());
}
BENCHMARK(AllLessons)->DenseRange(0, 1)->Iterations(1)->Unit(benchmark::kSecond);

/// Goal: nobody gets stuck in the tutorials. The game is killed (0) or closed (1) at each of their steps. After the
/// next start, the tutorials must continue with the remaining steps.
static void GuideCutAtEveryStep(benchmark::State& state) {
    // The last tutorial after each battle, and how many taps it takes to end it. The key chest's comes before
    // "dressGear".
    constexpr std::pair<const char*, int> visits[] = {
        {"dressGear", 3}, {"raiseHero", 2}, {"shopGift", 2}, {"upgradeGear", 3}, {"fuseGear", 6}};
    QuietLog quiet;
    std::string lost;
    for (auto _ : state)
        for (int visit = 0; visit < int(std::size(visits)); ++visit)
            for (int hole = 0; hole < visits[visit].second; ++hole) {
                PlayersDevice device;
                device.isGuided = true;
                std::optional<Game> game(std::in_place, device.Options());
                auto play = [&](const std::string& script) { Script(script, "a cut").Run(game->engine); };
                play("expect scene Main within 5");
                for (int battles = 1; battles <= visit; ++battles) {  // the effects of a battle are set here
                    play("follow");
                    if (battles == 2) play(openChest);
                    Runtime::PlayerState().statisticData->startCompanyCount = battles;
                    Runtime::ResourceSettings().keys->SetValue(5);
                    play("open Main");
                }
                play("follow " + std::to_string(hole));
                if (!TutorialService::Find()->anyTutorialPlay()) throw Error("the guide has fewer holes");
                if (state.range(0)) game->Close();
                game.emplace(device.Options());
                play("expect scene Main within 5\nfollow");
                bool isFree = CustomStandaloneInputModule::Current().RecieverList().empty();
                if (!isFree || !TutorialService::Find()->FindModel(visits[visit].first)->IsDone.Value())
                    lost += fmt::format(" {}:{}", visits[visit].first, hole);
            }
    if (!lost.empty()) state.SkipWithError(("after a restart, no tutorial went on from the steps" + lost).c_str());
}
BENCHMARK(GuideCutAtEveryStep)->DenseRange(0, 1)->Iterations(1)->Unit(benchmark::kSecond);
