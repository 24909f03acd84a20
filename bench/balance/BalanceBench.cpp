#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "abilities/AbilityNextGen.h"
#include "app/Game.h"
#include "balance/Career.h"
#include "balance/Goals.h"
#include "balance/PlainBattle.h"
#include "balance/Tries.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "debug/PlainPlayer.h"
#include "engine/base/Log.h"
#include "engine/script/Script.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"
#include "support/PlayersDevice.h"

namespace {

/// Somebody's saved state, and where he fights.
struct Match {
    std::string save;
    int world;  ///< from 0; the hard ones follow the others
};

/// A hero as he is when he is new, in the first world.
Match Beginner(const std::string& hero) {
    return {fmt::format(R"({{"onboardingData": {{"isOnboardingPassed": true}}, "character": "{0}",
                            "heroes": {{"{0}": {{"name": "{0}", "level": 1, "rating": 1}}}}}})",
                        hero),
            0};
}

/// A game of its own that stands in the match's first section.
class MatchGame {
public:
    MatchGame(const Match& match, int seed, bool withDrops = true) : game(Options(match, seed)) {
        Script("expect scene Main within 5", "start").Run(game.engine);
        auto& worlds = Runtime::GameSettings().data.levels;
        int world = match.world % int(worlds.size());
        if (!withDrops)
            for (auto& section : worlds.at(std::size_t(world)).sections) section.drops.clear();
        auto& levels = Runtime::LevelSettingsProvider();
        Runtime::PlayerState().hardMode.active = world != match.world;
        levels.SetDefaultOrHard();
        levels.Current().SetCurrentLevelIndex(world);
        levels.Current().PlayWorld();
        PlainBattle::AwaitMap(game.engine);
        if (withDrops) return;
        for (auto* lying : CurrentMap().GetCurrentSectionData()->sectionRoot->Root().FindAllInChildren<AbilityDrop>(
                 Object::Look::All))
            lying->Owner().Destroy();
    }
    ~MatchGame() { Log::SetListener({}); }
    void Give(const std::string& ability) {
        TeachScriptsToFight();
        Script("give " + ability, "give").Run(game.engine);
    }
    PlainBattle Fight(PlainBattle::Style style = PlainBattle::Style::Dodges) {
        return PlainBattle::Fight(game.engine, style);
    }

private:
    StartOptions Options(const Match& match, int seed) {
        Log::SetListener([](LogLevel level, std::string_view text) {
            if (level == LogLevel::Error) fmt::print("error: {}\n", text);
        });
        device.Write("preferences/PlayerState", match.save);
        auto options = device.Options();
        options.engine.seed = seed;
        return options;
    }

    PlayersDevice device;
    Game game;
};

/// The plain player with any picks and no revive; each iteration is another seed.
Tries PlayMatch(benchmark::State& state, const Match& match, PlainBattle::Style style = PlainBattle::Style::Dodges) {
    std::vector<PlainBattle> battles;
    for (auto _ : state) battles.push_back(MatchGame(match, int(battles.size()) + 1).Fight(style));
    return Tries(battles);
}

/// Each world with the hero that it is made for, out of the career of that seed. The first is for a new one.
void PlayWorld(benchmark::State& state, int career) {
    int world = int(state.range(0));
    auto tries = PlayMatch(state, world == 0 ? Beginner("finn") : Match{Career::MadeFor(world, career), world});
    Goals goals(state);
    world == 0 ? goals.Within("wins of 16", tries.wins, 12, 16) : goals.Within("wins of 16", tries.wins, 4, 8);
    tries.Judge(goals);
}

void WorldIsPlayed(benchmark::State& state) {
    PlayWorld(state, 1);
}
BENCHMARK(WorldIsPlayed)->DenseRange(0, SimulatedPlayer::worlds - 1)->Iterations(16)->Unit(benchmark::kSecond);

/// The balance is tuned on the first career. This shows how much of its figures is the luck of that one hero.
void AnotherCareersHeroPlays(benchmark::State& state) {
    PlayWorld(state, int(state.range(1)));
}
BENCHMARK(AnotherCareersHeroPlays)
    ->ArgsProduct({benchmark::CreateDenseRange(1, SimulatedPlayer::worlds - 1, 1), {2, 3}})
    ->Iterations(16)
    ->Unit(benchmark::kSecond);

/// Goal: every hero can win the first world as he comes.
void AnotherHeroBegins(benchmark::State& state) {
    std::string hero;
    {
        MatchGame game(Beginner("finn"), 1);
        hero = Runtime::GameSettings().data.characters.at(std::size_t(state.range(0))).name;
    }
    state.SetLabel(hero);
    auto tries = PlayMatch(state, Beginner(hero));
    Goals(state).Within("wins of 16", tries.wins, 1, 16);
    tries.Print();
}
BENCHMARK(AnotherHeroBegins)->DenseRange(1, 6)->Iterations(16)->Unit(benchmark::kSecond);

void HeNeverDodges(benchmark::State& state) {
    auto tries = PlayMatch(state, Beginner("finn"), PlainBattle::Style::Stands);
    Goals goals(state);
    goals.Within("reached the boss", tries.TimesAtTheBoss(), 0, 0);
    goals.Within("stalls", tries.stalls, 0, 0);
    tries.Print();
}
BENCHMARK(HeNeverDodges)->Iterations(16)->Unit(benchmark::kSecond);

/// The first world without drops, by a hero who can't fall and holds that one pick: his seconds and the damage he took.
/// Medians, since one run in which he is cornered would outweigh all others.
std::pair<double, double> WinWith(const std::string& pick) {
    std::vector<double> seconds, damage;
    for (int seed = 1; seed <= 7; ++seed) {
        MatchGame game(Beginner("finn"), seed, false);
        CurrentMap().Player()->hp.SyncValue(1e5f);
        if (!pick.empty()) game.Give(pick);
        auto battle = game.Fight();
        seconds.push_back(battle.Seconds());
        damage.push_back(battle.Damage());
    }
    return {Median(seconds), Median(damage)};
}

/// Goal: no pick is useless, and none halves the time to win.
void WhatAPickIsWorth(benchmark::State& state) {
    std::vector<std::string> picks;
    {
        MatchGame game(Beginner("finn"), 1);
        for (auto& pick : LoadAsset<AbilityNextGen>("Wheel")->abilityChoice.abilitiesPool) picks.push_back(pick->id);
    }
    for (auto _ : state) {
        auto [bareSeconds, bareDamage] = WinWith("");
        fmt::print("{:12} {:4.0f} s, {:.0f} damage\n", "no pick", bareSeconds, bareDamage);
        for (auto& pick : picks) {
            auto [seconds, damage] = WinWith(pick);
            fmt::print("{:12} {:+4.0f}% time {:+4.0f}% damage\n", pick, (seconds / bareSeconds - 1) * 100,
                       (damage / bareDamage - 1) * 100);
        }
    }
}
BENCHMARK(WhatAPickIsWorth)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
