#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <algorithm>
#include <map>

#include "Career.h"
#include "PlainBattle.h"
#include "abilities/AbilityNextGen.h"
#include "app/Game.h"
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

double Median(std::vector<double> values) {
    std::ranges::sort(values);
    return values[values.size() / 2];
}

/// Of the sections that he got through, the medians; the damage in percent of his health. By their places in the
/// world, then by their names.
void PrintSections(const std::vector<PlainBattle>& battles) {
    struct Row {
        std::vector<double> seconds, damage;
        int fell = 0;
    };
    std::map<std::size_t, Row> byPlace;
    std::map<std::string, Row> byName;
    for (auto& battle : battles)
        for (std::size_t place = 0; place < battle.sections.size(); ++place) {
            auto& section = battle.sections[place];
            bool fell = !battle.isWon && place + 1 == battle.sections.size();
            for (auto* row : {&byPlace[place], &byName[section.name]}) {
                row->fell += fell;
                row->damage.push_back(100 * section.damage / battle.health);
                if (!fell) row->seconds.push_back(section.seconds);
            }
        }
    auto secondsOf = [](const Row& row) { return row.seconds.empty() ? 0 : Median(row.seconds); };
    std::string seconds = "  seconds ", damage = "  damage %", ends = "  fell    ", names = " ";
    for (auto& [place, row] : byPlace) {
        seconds += fmt::format("{:5.0f}", secondsOf(row));
        damage += fmt::format("{:5.0f}", Median(row.damage));
        ends += fmt::format("{:5}", row.fell);
    }
    for (auto& [name, row] : byName)
        names += fmt::format(" {} {:.0f} s {:.0f}% {}/{};", name, secondsOf(row), Median(row.damage), row.fell,
                             row.damage.size());
    fmt::print("{}\n{}\n{}\n{}\n", seconds, damage, ends, names);
}

/// The plain player with any picks and no revive; each iteration is another seed.
void PlayMatch(benchmark::State& state, const Match& match, PlainBattle::Style style = PlainBattle::Style::Dodges) {
    std::vector<PlainBattle> battles;
    for (auto _ : state) battles.push_back(MatchGame(match, int(battles.size()) + 1).Fight(style));
    state.counters["wins"] = double(std::ranges::count_if(battles, &PlainBattle::isWon));
    state.counters["stalls"] = double(std::ranges::count_if(battles, &PlainBattle::isStalled));
    PrintSections(battles);
}

/// Each world with the hero that it is made for. Goals: the first is won in 12 of 16 tries, a later one in about one of
/// three; a section takes 15 to 30 s, a boss 45 to 60; only the boss has more than a third of the deaths; no run
/// stalls.
void WorldIsPlayed(benchmark::State& state) {
    int world = int(state.range(0));
    PlayMatch(state, world == 0 ? Beginner("finn") : Match{Career::MadeFor(world), world});
}
BENCHMARK(WorldIsPlayed)->DenseRange(0, SimulatedPlayer::worlds - 1)->Iterations(16)->Unit(benchmark::kSecond);

/// Goal: every hero can win the first world as he comes.
void AnotherHeroBegins(benchmark::State& state) {
    std::string hero;
    {
        MatchGame game(Beginner("finn"), 1);
        hero = Runtime::GameSettings().data.characters.at(std::size_t(state.range(0))).name;
    }
    state.SetLabel(hero);
    PlayMatch(state, Beginner(hero));
}
BENCHMARK(AnotherHeroBegins)->DenseRange(1, 6)->Iterations(16)->Unit(benchmark::kSecond);

/// Goal: he doesn't reach the first boss.
void HeNeverDodges(benchmark::State& state) {
    PlayMatch(state, Beginner("finn"), PlainBattle::Style::Stands);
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
