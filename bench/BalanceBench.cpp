#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <algorithm>
#include <array>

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
#include "support/PlayersDevice.h"

namespace {

/// A hero, without gear, and where he fights.
struct Match {
    std::string hero;
    int level, rating;
    int world;  ///< from 1
    bool isHard = false;
};

/// The heroes that the worlds are made for.
const Match matches[] = {
    {"finn", 1, 1, 1},        {"mira", 1, 1, 1},        {"bruno", 1, 1, 1},       {"selma", 1, 1, 1},
    {"finn", 5, 1, 2},        {"finn", 10, 2, 3},       {"finn", 13, 3, 4},       {"finn", 14, 3, 1, true},
    {"finn", 20, 4, 2, true}, {"finn", 26, 6, 3, true}, {"finn", 30, 6, 4, true},
};

/// A game of its own that stands in the match's first section.
class MatchGame {
public:
    MatchGame(const Match& match, int seed, bool withDrops = true) : game(Options(match, seed)) {
        Script("expect scene Main within 5", "start").Run(game.engine);
        auto& balance = Runtime::GameSettings().data;
        if (!withDrops)
            for (auto& section : balance.levels.at(std::size_t(match.world - 1)).sections) section.drops.clear();
        Runtime::LevelSettingsProvider().Current().PlayWorld();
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
    PlainBattle Fight() { return PlainBattle::Fight(game.engine); }

private:
    StartOptions Options(const Match& match, int seed) {
        Log::SetListener([](LogLevel level, std::string_view text) {
            if (level == LogLevel::Error) fmt::print("error: {}\n", text);
        });
        device.Write("preferences/PlayerState",
                     fmt::format(R"({{"onboardingData": {{"isOnboardingPassed": true}}, "character": "{0}",
                         "heroes": {{"{0}": {{"name": "{0}", "level": {1}, "rating": {2}}}}},
                         "level": {{"current": {3}, "last": {3}, "last_world": {3}}},
                         "hardMode": {{"active": {4}, "popupShown": true, "currentWorld": {3}, "maxWorld": {3},
                                       "lastViewed": {3}}}}})",
                                 match.hero, match.level, match.rating, match.world - 1, match.isHard));
        auto options = device.Options();
        options.engine.seed = seed;
        return options;
    }

    PlayersDevice device;
    Game game;
};

void PrintSections(const std::vector<PlainBattle>& battles) {
    std::string seconds = "  seconds", damage = "  damage ", ends = "  fell   ";
    for (std::size_t index = 0;; ++index) {
        double came = 0, time = 0, hurt = 0;
        int ended = 0;
        for (auto& battle : battles) {
            if (index >= battle.sections.size()) continue;
            ++came, time += battle.sections[index].seconds, hurt += battle.sections[index].damage;
            ended += !battle.isWon && index + 1 == battle.sections.size();
        }
        if (came == 0) break;
        seconds += fmt::format("{:6.0f}", time / came);
        damage += fmt::format("{:6.0f}", hurt / came);
        ends += fmt::format("{:6}", ended);
    }
    fmt::print("{}\n{}\n{}\n", seconds, damage, ends);
}

/// The plain player with any picks and no revive; each iteration is another seed. Goals: he wins the first world with
/// each hero in three of four tries, a later one in about one of three; a section takes 15 to 30 s; no run stalls.
void WorldIsPlayed(benchmark::State& state) {
    auto& match = matches[state.range(0)];
    std::vector<PlainBattle> battles;
    for (auto _ : state) battles.push_back(MatchGame(match, int(battles.size()) + 1).Fight());
    state.SetLabel(
        fmt::format("{} {} in {} {}", match.hero, match.level, match.isHard ? "hard" : "world", match.world));
    state.counters["wins"] = double(std::ranges::count_if(battles, &PlainBattle::isWon));
    state.counters["stalls"] = double(std::ranges::count_if(battles, &PlainBattle::isStalled));
    PrintSections(battles);
}
BENCHMARK(WorldIsPlayed)->DenseRange(0, 3)->Iterations(32)->Unit(benchmark::kSecond);
BENCHMARK(WorldIsPlayed)->DenseRange(4, std::size(matches) - 1)->Iterations(12)->Unit(benchmark::kSecond);

/// The first world without drops, by a hero who can't fall and holds that one pick: his seconds and the damage he took.
/// Medians, since one run in which he is cornered would outweigh all others.
std::pair<double, double> WinWith(const std::string& pick) {
    std::array<double, 7> seconds{}, damage{};
    for (std::size_t i = 0; i < seconds.size(); ++i) {
        MatchGame game(matches[0], int(i) + 1, false);
        CurrentMap().Player()->hp.SyncValue(1e5f);
        if (!pick.empty()) game.Give(pick);
        auto battle = game.Fight();
        seconds[i] = battle.Seconds(), damage[i] = battle.Damage();
    }
    std::ranges::sort(seconds);
    std::ranges::sort(damage);
    return {seconds[seconds.size() / 2], damage[damage.size() / 2]};
}

/// Goal: no pick is useless, and none halves the time to win.
void WhatAPickIsWorth(benchmark::State& state) {
    std::vector<std::string> picks;
    {
        MatchGame game(matches[0], 1);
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
