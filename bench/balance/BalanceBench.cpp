#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <fmt/ranges.h>

#include "abilities/AbilityNextGen.h"
#include "app/Game.h"
#include "balance/Career.h"
#include "balance/Goals.h"
#include "balance/PlainBattle.h"
#include "balance/Tries.h"
#include "battle/actors/combat/BattleSide.h"
#include "battle/actors/combat/Combat.h"
#include "battle/actors/drops/AbilityDrop.h"
#include "battle/actors/hero/Player.h"
#include "battle/level/map/CurrentMap.h"
#include "battle/level/modes/LevelSettingsProvider.h"
#include "core/events/BattleEvents.h"
#include "core/tools/AITools.h"
#include "engine/base/Log.h"
#include "engine/script/Script.h"
#include "settings/schema/GameSettings.h"
#include "state/records/PlayerState.h"
#include "support/PlayersDevice.h"

namespace {

/// A player's saved state, and the world where he fights.
struct SavedHero {
    std::string save;
    int world;  ///< 0 to 7: the four worlds, then the same four in hard mode; from `heroRun` on, the last hero run's
                ///< levels
};
constexpr int heroRun = SimulatedPlayer::worlds;

/// The save of a new player who has only this hero, for the first world. He has learnt to run and to shoot.
SavedHero Beginner(const std::string& hero) {
    return {fmt::format(R"({{"onboardingData": {{"isOnboardingPassed": true}}, "miscData": {{"maxSection": 2}},
                            "character": "{0}",
                            "heroes": {{"{0}": {{"name": "{0}", "level": 1, "rating": 1}}}}}})",
                        hero),
            0};
}

/// Starts a new game from a saved hero, and opens the battle of his world.
class HeroGame {
public:
    HeroGame(const SavedHero& savedHero, int seed, bool withDrops = true) : game(Options(savedHero, seed)) {
        Script("expect scene Main within 5", "start").Run(game.engine);
        int world = SelectMode(savedHero.world);
        auto& levels = Runtime::LevelSettingsProvider().Current();
        levels.SetCurrentLevelIndex(world);
        auto level = levels.Levels().at(std::size_t(world));
        if (!withDrops)
            for (auto& section : level.sectionMeta) section.drops.clear();
        levels.PlayLevel(level.name, level);
        PlainBattle::AwaitMap(game.engine);
        if (withDrops) return;
        for (auto* lying : CurrentMap().GetCurrentSectionData()->sectionRoot->Root().FindAllInChildren<AbilityDrop>(
                 Object::Look::All))
            lying->Owner().Destroy();
    }
    ~HeroGame() { Log::SetListener({}); }
    void Give(const std::string& ability) { Script("give " + ability, "give").Run(game.engine); }
    ::Engine& Engine() { return game.engine; }
    PlainBattle Fight(PlainBattle::Style style = PlainBattle::Style::Dodges) {
        return PlainBattle::Fight(game.engine, style);
    }

private:
    /// Returns the index of the world among the levels of its mode.
    static int SelectMode(int world) {
        auto& modes = Runtime::LevelSettingsProvider();
        auto& state = Runtime::PlayerState();
        if (world >= heroRun) {
            state.heroRunData.eventWorld = int(Runtime::GameSettings().data.levels.size()) - 1;
            modes.ForgetEventLevels();
            modes.SetGameMode(GameMode::HeroRun);
            return world - heroRun;
        }
        int index = world % int(Runtime::GameSettings().data.levels.size());
        state.hardMode.active = index != world;
        modes.SetDefaultOrHard();
        return index;
    }

    StartOptions Options(const SavedHero& savedHero, int seed) {
        Log::SetListener([](LogLevel level, std::string_view text) {
            if (level == LogLevel::Error) fmt::print("error: {}\n", text);
        });
        device.Write("preferences/PlayerState", savedHero.save);
        auto options = device.Options();
        options.engine.seed = seed;
        return options;
    }

    PlayersDevice device;
    Game game;
};

/// Plays a battle in each iteration with the script command `fight`, without revives. The saved heroes take turns, and
/// each iteration has its own random seed.
std::vector<PlainBattle> Play(benchmark::State& state, const std::vector<SavedHero>& savedHeroes, int firstSeed = 1,
                              PlainBattle::Style style = PlainBattle::Style::Dodges) {
    std::vector<PlainBattle> battles;
    for (auto _ : state) {
        auto& savedHero = savedHeroes[battles.size() % savedHeroes.size()];
        battles.push_back(HeroGame(savedHero, firstSeed + int(battles.size())).Fight(style));
    }
    return battles;
}

/// The heroes for whom a world is balanced: one from each career that won this world, saved just before that battle.
/// The first world is balanced for a new hero.
std::vector<SavedHero> HeroesFor(int world, const std::vector<int>& careers) {
    if (world == 0) return {Beginner("finn")};
    std::vector<SavedHero> savedHeroes;
    for (int career : careers)
        if (auto hero = Career::HeroFor(world, career)) savedHeroes.push_back({*hero, world});
    return savedHeroes;
}

constexpr int tries = 64;  // with 64 tries, chance changes the percentage of wins by about 6

void PlayWorld(benchmark::State& state, const std::vector<int>& careers, int firstSeed) {
    int world = int(state.range(0));
    auto savedHeroes = HeroesFor(world, careers);
    if (savedHeroes.empty()) return state.SkipWithError("no career has won this world");
    auto battles = Play(state, savedHeroes, firstSeed);
    Tries outcome(battles);
    Goals goals(state);
    double won = 100.0 * outcome.wins / double(battles.size());
    if (world == 0) {
        goals.Within("won, % of the tries", won, 75, 100);
    } else {
        std::vector<int> winsOfEach(savedHeroes.size());
        for (std::size_t i = 0; i < battles.size(); ++i) winsOfEach[i % savedHeroes.size()] += battles[i].isWon;
        goals.Within("won, % of the tries", won, 25, 50);
        goals.Tell("those of each hero", fmt::format("{:5}", fmt::join(winsOfEach, "")), "a hero of every career",
                   savedHeroes.size() == careers.size());
    }
    outcome.Judge(goals, world);
}

void WorldIsPlayed(benchmark::State& state) {
    PlayWorld(state, {1, 2, 3, 4, 5, 6, 7, 8}, 1);
}
BENCHMARK(WorldIsPlayed)->DenseRange(0, SimulatedPlayer::worlds - 1)->Iterations(tries)->Unit(benchmark::kSecond);

/// WorldIsPlayed with heroes and seeds that were never used for tuning: shows whether the balance holds for them, too.
void OtherHeroesPlay(benchmark::State& state) {
    PlayWorld(state, {9, 10, 11, 12, 13, 14, 15, 16}, 65);
}
BENCHMARK(OtherHeroesPlay)->DenseRange(0, SimulatedPlayer::worlds - 1)->Iterations(tries)->Unit(benchmark::kSecond);

/// Goal: a new player can win the first world with any hero.
void EachNewHeroPlays(benchmark::State& state) {
    std::string hero;
    {
        HeroGame game(Beginner("finn"), 1);
        hero = Runtime::GameSettings().data.characters.at(std::size_t(state.range(0))).name;
    }
    state.SetLabel(hero);
    Tries tries(Play(state, {Beginner(hero)}));
    Goals(state).Within("wins of 16", tries.wins, 1, 16);
    tries.Print();
}
BENCHMARK(EachNewHeroPlays)->DenseRange(1, 6)->Iterations(16)->Unit(benchmark::kSecond);

/// Goal: a second hero, raised for one day, gets about as far as the first hero did a day before.
void AnotherHeroCatchesUp(benchmark::State& state) {
    std::vector<SavedHero> savedHeroes;
    for (int career = 1; career <= 4; ++career) {
        auto change = Career::ChangeHero(career);
        savedHeroes.push_back({change.before, change.world});
        savedHeroes.push_back({change.after, change.world});
    }
    auto battles = Play(state, savedHeroes);
    double reached[2] = {};  // sums of the sections reached by the first hero, and by the second
    for (std::size_t i = 0; i < battles.size(); ++i)
        reached[i % 2] += 2 * double(battles[i].sections.size() + battles[i].isWon) / double(battles.size());
    Goals(state).Tell("reached on average", fmt::format("{:5.1f}, and {:.1f} by the first", reached[1], reached[0]),
                      "at most a section less", reached[1] >= reached[0] - 1);
}
BENCHMARK(AnotherHeroCatchesUp)->Iterations(tries)->Unit(benchmark::kSecond);

/// Goal: with the coins of one late day, a hero who joins late gets about as far as the first hero did two worlds
/// before.
void LateHeroCatchesUp(benchmark::State& state) {
    constexpr const char* lateHeroes[] = {"bruno", "selma", "nuka", "otto"};
    constexpr int lastWorld = SimulatedPlayer::worlds - 1, coinsOfADay = 6500;
    std::string hero = lateHeroes[state.range(0)];
    state.SetLabel(hero);
    std::vector<SavedHero> savedHeroes;
    for (int career = 1; career <= 8; ++career)
        if (auto before = Career::HeroFor(lastWorld, career))
            savedHeroes.push_back({SimulatedPlayer::RaiseHero(*before, hero, coinsOfADay), lastWorld - 2});
    if (savedHeroes.empty()) return state.SkipWithError("no career has come to the last world");
    double reached = 0;
    auto battles = Play(state, savedHeroes);
    for (auto& battle : battles) reached += double(battle.sections.size()) / double(battles.size());
    Goals(state).Within("reached on average", reached, 7, 10);
    Tries(battles).Print();
}
BENCHMARK(LateHeroCatchesUp)->DenseRange(0, 3)->Iterations(16)->Unit(benchmark::kSecond);

/// Goals: in the last hero run, players who have just won the fourth world come halfway, to the middle of its second
/// level. Those who are about to win the last world come to the end of the third.
void HeroRunIsPlayed(benchmark::State& state) {
    constexpr int levels = 3, afterFourWorlds = 4, lastWorld = SimulatedPlayer::worlds - 1;
    std::vector<SavedHero> savedHeroes;
    for (int career = 1; career <= 4; ++career)
        for (int world : {afterFourWorlds, lastWorld})
            for (int level = 0; level < levels; ++level)
                if (auto hero = Career::HeroFor(world, career)) savedHeroes.push_back({*hero, heroRun + level});
    if (savedHeroes.size() != 4 * 2 * levels) return state.SkipWithError("not all careers have come to the last world");
    auto battles = Play(state, savedHeroes);
    double reached[2][levels] = {};
    for (std::size_t i = 0; i < battles.size(); ++i)
        reached[i / levels % 2][i % levels] += 2 * levels * double(battles[i].sections.size()) / double(battles.size());
    Goals goals(state);
    auto tell = [&](const char* who, const double(&sections)[levels], const char* goal, bool isMet) {
        goals.Tell(who, fmt::format("{:5.1f}", fmt::join(sections, "")), goal, isMet);
    };
    tell("after four worlds", reached[0], "3 to 8 in the second level", reached[0][1] >= 3 && reached[0][1] <= 8);
    tell("before the last boss", reached[1], "7 at least in the third", reached[1][2] >= 7);
}
BENCHMARK(HeroRunIsPlayed)->Iterations(96)->Unit(benchmark::kSecond);

void StandingStillLoses(benchmark::State& state) {
    Tries tries(Play(state, {Beginner("finn")}, 1, PlainBattle::Style::Stands));
    Goals goals(state);
    goals.Within("reached the boss", tries.TimesAtTheBoss(), 0, 0);
    goals.Within("stalls", tries.stalls, 0, 0);
    tries.Print();
}
BENCHMARK(StandingStillLoses)->Iterations(16)->Unit(benchmark::kSecond);

/// Goal: whoever doesn't dodge loses at least a quarter of his health in each section after the first, so that dodging
/// pays everywhere, and all of it at the boss. The hero can't die, so that he gets through the whole world.
void StandingStillHurts(benchmark::State& state) {
    int world = int(state.range(0));
    auto savedHeroes = HeroesFor(world, {1, 2, 3, 4, 5, 6, 7, 8});
    if (savedHeroes.empty()) return state.SkipWithError("no career has won this world");
    std::vector<PlainBattle> battles;
    for (auto _ : state) {
        HeroGame game(savedHeroes[battles.size() % savedHeroes.size()], int(battles.size()) + 1);
        double health = CurrentMap().Player()->hp.Value();
        CurrentMap().Player()->hp.SyncValue(1e5f);
        battles.push_back(game.Fight(PlainBattle::Style::Stands));
        battles.back().health = health;
    }
    Tries(battles).JudgeStanding(Goals(state));
}
BENCHMARK(StandingStillHurts)->DenseRange(0, SimulatedPlayer::worlds - 1)->Iterations(32)->Unit(benchmark::kSecond);

/// A hero who can't die, brought to the boss of his world. His enemies on the way fall at the first hit.
class HeroAtTheBoss {
public:
    HeroAtTheBoss(const SavedHero& savedHero, int seed) : game(savedHero, seed) {
        health = Hero().hp.Value();
        Hero().hp.SyncValue(1e7f);
        Script fight("fight 0.5", "fight");
        while (!CurrentMap().IsLastSection()) {
            for (auto* enemy : Enemies()) enemy->hp.SyncValue(1);
            fight.Run(game.Engine());
        }
        for (auto* enemy : Enemies()) parts.emplace_back(enemy, enemy->hp.Value());
        hits += BattleEvents().PlayerHit.Subscribe([this](auto& hit) {
            if (hit.to == &Hero()) lost += 100 * hit.value / health;
        });
        constexpr double entrance = 7;
        Stand(Floor().centre, entrance);
    }

    /// Lets him stand for some seconds, and returns how much of his health he loses, in percent. The boss keeps
    /// `partOfHealth`, whatever hits him. Without a place, the hero stands on the boss, and goes where he goes.
    double Stand(std::optional<glm::vec3> place, double seconds) {
        if (place) Hero().Owner().SetPosition(*place);
        lost = 0;
        for (int frames = int(seconds * 60); frames > 0; --frames) {
            if (!place) Hero().Owner().SetPosition(Flat(Boss()));
            for (auto& [part, full] : parts)
                if (part && !part->isDie) part->hp.SetValue(full * partOfHealth);
            game.Engine().Frame(1 / 60.f);
        }
        return lost;
    }
    static Bounds Floor() { return CurrentMap().GetCurrentSectionData()->bounds; }
    glm::vec3 Boss() const { return parts.front().first->Owner().Position(); }
    float partOfHealth = 1;

private:
    static Player& Hero() { return *CurrentMap().Player(); }
    static std::vector<Combat*> Enemies() { return CurrentMap().GetEnemies(BattleSide::Enemy()); }

    HeroGame game;
    double health = 0, lost = 0;
    std::vector<std::pair<Ref<Combat>, float>> parts;  // of the boss, with their full health
    Disposables hits;
};

/// Goal: there is no place where a hero can stand still before a boss. In ten of twenty seconds he loses 5% of his
/// health everywhere, in both halves of the fight: at the gate, in the corners, on all sides of the boss, and inside
/// him.
void NoPlaceIsSafeAtTheBoss(benchmark::State& state) {
    int world = int(state.range(0));
    auto savedHeroes = HeroesFor(world, {1, 2, 3, 4});
    if (savedHeroes.empty()) return state.SkipWithError("no career has won this world");
    struct Stood {
        double lost;
        std::string where;
    };
    std::vector<Stood> all;
    for (auto _ : state) {
        const int seed = int(all.size()) + 1;
        HeroAtTheBoss hero(savedHeroes[std::size_t(seed) % savedHeroes.size()], seed);
        const Bounds floor = HeroAtTheBoss::Floor();
        const glm::vec3 least = floor.Min() + glm::vec3(1, 0, 1.2f), most = floor.Max() - glm::vec3(1, 0, 1.2f);
        auto stand = [&](glm::vec3 place) {
            place = {std::clamp(place.x, least.x, most.x), 0, std::clamp(place.z, least.z, most.z)};
            place = AITools::WithinReach(place);
            const glm::vec3 away = place - hero.Boss();
            const double lost = hero.Stand(place, 20) / 2;
            all.push_back(
                {lost,
                 fmt::format("{:.0f}% at {:.1f}, {:.1f}, which is {:.1f}, {:.1f} from him, whose health is {:.0f}%",
                             lost, place.x, place.z, away.x, away.z, 100 * hero.partOfHealth)});
        };
        for (float part : {1.f, 0.5f}) {
            hero.partOfHealth = part;
            const double inside = hero.Stand({}, 20) / 2;
            all.push_back({inside, fmt::format("{:.0f}% inside him, whose health is {:.0f}%", inside, 100 * part)});
            for (float x : {least.x, floor.centre.x, most.x})
                for (float z : {least.z, most.z}) stand({x, 0, z});
            for (float apart : {1.8f, 2.8f, 3.8f, 4.8f})
                for (int angle = 0; angle < 360; angle += 45)
                    stand(hero.Boss() + FromAngles({0, float(angle), 0}) * glm::vec3(0, 0, apart));
        }
    }
    std::ranges::sort(all, {}, &Stood::lost);
    Goals(state).Within("least lost, %", all.front().lost, 5, 1000);
    for (auto& stood : std::span(all).first(8)) fmt::print("    {}\n", stood.where);
}
BENCHMARK(NoPlaceIsSafeAtTheBoss)->DenseRange(0, SimulatedPlayer::worlds - 1)->Iterations(4)->Unit(benchmark::kSecond);

/// Plays the first world without drops, with a hero who can't die and has only the ability `pick`. Returns the seconds
/// of the battle and the damage he took: the medians of seven runs, since the mean would depend on a single bad run.
std::pair<double, double> WinWith(const std::string& pick) {
    std::vector<double> seconds, damage;
    for (int seed = 1; seed <= 7; ++seed) {
        HeroGame game(Beginner("finn"), seed, false);
        CurrentMap().Player()->hp.SyncValue(1e5f);
        if (!pick.empty()) game.Give(pick);
        auto battle = game.Fight();
        seconds.push_back(battle.Seconds());
        damage.push_back(battle.Damage());
    }
    return {Median(seconds), Median(damage)};
}

/// Goal: every ability of the wheel helps, and none halves the time to win.
void ValueOfEachAbility(benchmark::State& state) {
    std::vector<std::string> picks;
    {
        HeroGame game(Beginner("finn"), 1);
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
BENCHMARK(ValueOfEachAbility)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
