#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <algorithm>
#include <map>

#include "abilities/AbilityNextGen.h"
#include "app/Game.h"
#include "battle/actors/hero/PlayerAttack.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/GameSceneManager.h"
#include "core/GameServices.h"
#include "core/Runtime.h"
#include "core/loading/LoadingListener.h"
#include "engine/base/Random.h"
#include "engine/script/Script.h"
#include "engine/world/Assets.h"
#include "engine/world/Scenes.h"
#include "measure/Census.h"
#include "measure/FrameTimes.h"
#include "measure/Memory.h"
#include "measure/QuietLog.h"
#include "meta/shop/ShopModule.h"
#include "settings/schema/GameSettings.h"
#include "state/gear/EquipData.h"
#include "state/heroes/CharacterProgression.h"
#include "state/heroes/PlayerSettings.h"
#include "state/records/PlayerState.h"
#include "support/PlayersDevice.h"
#include "support/Saves.h"
#include "ui/screens/menu/MainSceneController.h"

/// Tells how long it takes until the battle is loaded, from the moment when the play button starts it, which is 0.4 s
/// after the tap. 0.65 s are intended waits; the goal is 0.7 s. Time passes as in Game::Play on a display with 60 Hz.
/// But the work counts with its processor time, which a busy machine changes less.
static void PlayToFight(benchmark::State& state) {
    QuietLog quiet;
    constexpr double refreshMs = 1000 / 60.;
    double longest = 0;
    for (auto _ : state) {
        PlayersDevice device;
        Game game(device.Options());
        DrawnFrames(game.engine, 120);
        auto& screen = Engine::Screen();
        double frameMs = refreshMs, allMs = 0;
        Runtime::LevelSettingsProvider().Current().PlayWorld();
        while (!Runtime::InBattleNow() || LoadingListener::Instance->IsLoadingNow()) {
            const double workMs = MillisecondsOf([&] {
                game.engine.Frame(std::min(0.1f, float(frameMs / 1000)));
                if (!screen.IsFrozen()) screen.DrawFrame();
            });
            frameMs = screen.IsFrozen() ? workMs : std::max(refreshMs, workMs);
            longest = std::max(longest, workMs);
            allMs += frameMs;
        }
        state.SetIterationTime(allMs / 1000);
    }
    state.counters["longest frame, ms"] = longest;
}
BENCHMARK(PlayToFight)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

/// Plays a hundred battles. Goal: there is no more in memory than after the first ten.
static void CountWhatIsLeft(benchmark::State& state, const std::function<void()>& battle) {
    Census::Compare(state, 10, 90, [&](int battles) {
        while (battles-- > 0) battle();
    });
}

/// A game in its menu that logs nothing, and whose battles are played by scripts.
struct QuietGame {
    QuietGame() { Play("expect scene Main within 5"); }
    void Play(std::string_view script) { Script(script, "bench").Run(game.engine); }
    void WinAndGoHome() {
        Play("fight 60\nexpect scene LevelSuccess within 9\nwait 4\ntap Anywhere\nexpect scene Main within 3\nwait 1");
    }

    QuietLog quiet;
    PlayersDevice device;
    Game game{device.Options()};
};

static void HundredBattles(benchmark::State& state) {
    Memory::Tracing tracing;
    QuietGame game;
    CountWhatIsLeft(state, [&] {
        game.Play("open EveryHazard\nwait 1");
        game.WinAndGoHome();
    });
}
BENCHMARK(HundredBattles)->Iterations(1)->Unit(benchmark::kSecond);

/// HundredBattles for a player with two running offers, who opens the shop and one of the offers before each battle.
static void HundredBattlesPastTheShop(benchmark::State& state) {
    Memory::Tracing tracing;
    QuietGame game;
    Runtime::PlayerState().statisticData->startCompanyCount = 2;
    Runtime::PlayerState().miscData.maxSection = 25;
    auto& shop = GameServices::Shop();
    shop.m_shopOpened.SetValue(true);
    CountWhatIsLeft(state, [&] {  // opens the screens by calls, as a tap could hit a popup about the last battle
        Engine::Scenes().FindFirst<MainSceneController>()->OpenShopAtSection(ShopCategory::Chests);
        GameSceneManager::OpenSpecialOfferPopup(shop.FindItem("offerStarter"), {});
        game.Play("wait 0.5\nexpect object offerBruno\nexpect scene SpecialOfferDetails");
        game.Play("open EveryHazard\nwait 1");
        game.WinAndGoHome();
    });
}
BENCHMARK(HundredBattlesPastTheShop)->Iterations(1)->Unit(benchmark::kSecond);

/// Gives the hero a piece of gear of the best quality for every slot.
static EquipData::Gears WearFullGear() {
    EquipData::Gears all;
    for (auto& kind : GameSettings::GearsBase())
        all.push_back(
            std::make_shared<EquipGear>(Runtime::GameSettings().InstantiateGear(kind->Name()), GearQuality::Epic, 1));
    Runtime::EquipData().SetGear(all);
    Runtime::EquipData().TransferBestGearToHero();
    return all;
}

/// HundredBattles with drops of each kind, three ring abilities, allies and full gear. The ability wheel offers the
/// same each time, and found gear is removed, so that memory only grows if something leaks.
static void HundredBattlesOfAGrownHero(benchmark::State& state) {
    using enum LevelSectionDropType;
    using enum LevelSectionDropTime;
    Memory::Tracing tracing;
    QuietGame game;
    Runtime::PlayerSettings().SetCharacter("mira");
    Runtime::PlayerSettings().GetCharacterProgression("mira").rating.SetValue(4);
    const auto owned = WearFullGear();
    Level level = Runtime::GameSettings().data.levels.at(0);
    level.sections[0].drops = {{1, Ability, OnLastEnemy, "", "Wheel", {}}, {1, Gear, OnEnemyDie, "", "RareHat", {}}};
    level.sections[1].drops = {{1, Receipt, OnLastEnemy, "", "Ring", {1, 3}}};
    CountWhatIsLeft(state, [&] {
        Engine::Random().Seed(1);
        Runtime::SetBattleMapInput(LevelSettings::BattleInput(
            LevelSettings::GetLevelInfoFromRawSettings(Runtime::GameSettings().data, level)));
        game.Play("open TwoFights\nwait 1\ngive Blades\ngive Flames\ngive Snowballs\ngive CallAllies");
        game.WinAndGoHome();
        Runtime::EquipData().SetGear(owned);
    });
}
BENCHMARK(HundredBattlesOfAGrownHero)->Iterations(1)->Unit(benchmark::kSecond);

/// Times each frame from touching the ability wheel until its offers are shown, including drawing. Goal: no frame takes
/// more than 33 ms, not even the first time, when the wheel's pictures are painted.
static void WheelOpens(benchmark::State& state) {
    QuietGame game;
    game.Play("open world_1\nwait 0.5");
    CurrentMap().Player()->hp.SyncValue(1e6f);
    CurrentMap().Player()->Attack()->DenyAttack();
    DrawnFrames(game.game.engine, 90);
    std::vector<double> spins;
    for (auto _ : state) {
        CurrentMap().Player()->Attack()->PickupAbility(LoadAsset<Ability>("Wheel"));
        spins.push_back(DrawnFrames(game.game.engine, 200));
        game.Play("tap Offer1\nwait 0.5");
    }
    state.counters["first time, ms"] = spins.front();
    state.counters["later, ms"] = *std::max_element(spins.begin() + 1, spins.end());
}
BENCHMARK(WheelOpens)->Iterations(4)->Unit(benchmark::kMillisecond);

/// Fights the last world in hard mode with a hero who can't die, drawing each frame, and reports the section with the
/// slowest frames. Goal: even there, 99 of 100 frames take at most 6 ms. Each random seed chooses other sections.
static void LastHardWorldIsFought(benchmark::State& state) {
    QuietLog quiet;
    PlayersDevice device;
    device.Write("preferences/PlayerState", SaveOf("far"));
    auto options = device.Options();
    options.engine.seed = state.range(0);
    Game game(options);
    Script("expect scene Main within 5", "start").Run(game.engine);
    Runtime::PlayerState().hardMode.active = true;
    Runtime::LevelSettingsProvider().SetDefaultOrHard();
    auto& levels = Runtime::LevelSettingsProvider().Current();
    levels.PlayLevel(levels.Levels().back().name);
    Script("wait 1", "start").Run(game.engine);

    std::map<std::string, std::vector<double>> frames;
    Script fight("fight 600", "fight");
    fight.step = [&](Engine& engine) {
        auto& section = CurrentMap().GetCurrentSectionData()->originalName;
        CurrentMap().Player()->hp.SetValue(CurrentMap().Player()->hp.InitialValue);
        frames[section].push_back(DrawnFrame(engine));
    };
    for (auto _ : state) fight.Run(game.engine);
    auto slowest = std::ranges::max_element(frames, {}, [](auto& section) { return Percentile(99, section.second); });
    ReportFrames(state, slowest->second);
    state.SetLabel(fmt::format("{}, the slowest of {} sections (goal: p99 6 ms)", slowest->first, frames.size()));
}
BENCHMARK(LastHardWorldIsFought)->DenseRange(1, 4)->Iterations(1)->Unit(benchmark::kSecond);
