/*
 * Measures the game's sounds and tells `Goals` whether they stay within fixed limits. One
 * benchmark renders sounds and tunes singly through `Alone`, which needs no battle; the other
 * takes a `HeardBattle` for each world and judges its mix. The helpers in between turn samples
 * into numbers such as loudness, rise time or likeness, and the Judge functions compare these with
 * their limits. Both benchmarks do their work once per run, since the results matter here and not
 * the speed.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <numeric>

#include "app/Game.h"
#include "balance/Goals.h"
#include "engine/sound/SoundBook.h"
#include "sound/HeardBattle.h"
#include "sound/Tunes.h"
#include "sound/config/SoundConfig.h"
#include "support/PlayersDevice.h"

namespace {

// The index is both the benchmark's argument and the world given to `HeardBattle`. The name plus
// "Menu" is the name of the world's menu tune.
const char* const worlds[] = {"Forest", "Winter", "Lava", "Cemetery"};

/// Renders single sounds with the volume and pitch that the game gives them.
class Alone {
public:
    Alone() : engine(device.Options().engine) { RegisterGame(Engine::Types()); }

    /// Renders a sound as the player hears it from a distance of `metres`.
    Synthesizer::Samples Play(const std::string& name, float metres = 0) const {
        // The name must be in the book, since the result of `Find` is used at once.
        auto& sound = *book.Find(name);
        auto made = book.MakeSynthesizer().Render(*sound.original);
        // Twelve semitones double the speed: a pitch of 12 reads the samples twice as fast, so the
        // sound is an octave higher and half as long.
        double speed = std::exp2(sound.pitch / 12), place = 0;
        float volume = sound.volume;
        // At a distance equal to `reach` the volume is halved; at 5 metres with a reach of 10 it
        // is 1 / 1.25 = 0.8. A reach of 0 means that distance doesn't matter.
        if (sound.reach > 0) volume /= 1 + metres * metres / (sound.reach * sound.reach);
        Synthesizer::Samples played;
        // Blends the two samples around `place`, so it stops while there is still a next one. An
        // empty rendering gives an empty result.
        for (; std::size_t(place) + 1 < made.size(); place += speed) {
            auto at = std::size_t(place);
            played.push_back(volume * glm::mix(made[at], made[at + 1], float(place - double(at))));
        }
        return played;
    }

private:
    // Stays above `engine`, because members are built in this order and the engine takes its
    // options from the device.
    PlayersDevice device;
    Engine engine;

public:
    SoundBook book;
};

Synthesizer::Samples Together(Synthesizer::Samples one, const Synthesizer::Samples& other) {
    // The shorter sound is continued with silence. `one` is a copy, so callers can use their
    // impact sound again.
    one.resize(std::max(one.size(), other.size()));
    for (std::size_t i = 0; i < other.size(); ++i) one[i] += other[i];
    return one;
}

/// How many dB louder the melody of a tune is than its accompaniment, on a phone. Gives a value for each ten seconds
/// that have a melody.
std::vector<double> MelodyOver(const SoundBook& book, const Sound& tune) {
    auto isMelody = [](const PatchTrack& track) { return Tune::IsMelody(track); };
    Patch melody = tune, others = tune;
    std::erase_if(melody.tracks, std::not_fn(isMelody));
    std::erase_if(others.tracks, isMelody);
    auto all = book.MakeSynthesizer().Render(tune), one = book.MakeSynthesizer().Render(melody),
         other = book.MakeSynthesizer().Render(others);
    // Render() makes its result as loud as possible, so calculate how loud melody and accompaniment are in the whole
    // tune.
    auto product = [](auto& left, auto& right) {
        double sum = 0;
        for (std::size_t i = 0; i < std::min(left.size(), right.size()); ++i) sum += glm::dot(left[i], right[i]);
        return sum;
    };
    // Finds the two factors with which melody and accompaniment add up to the whole tune as
    // closely as possible (least squares). If the two have nothing in common, `ab` is 0 and the
    // share is at / aa: with aa = 4 and at = 2, the melody is half as strong in the tune as in its
    // own rendering.
    double aa = product(one, one), bb = product(other, other), ab = product(one, other), at = product(all, one),
           bt = product(all, other), determinant = aa * bb - ab * ab;
    Loudness first(HeardPart::PhoneFilter()), second(HeardPart::PhoneFilter());
    first.Add(one);
    second.Add(other);
    double share = (at * bb - bt * ab) / determinant, rest = (bt * aa - at * ab) / determinant;
    std::vector<double> over;
    // Windows of ten seconds that overlap by half. Those where the melody is more than 6 dB below
    // its own average are left out as having no melody. The last term undoes the separate scaling
    // of the two renderings: a share of 0.5 against a rest of 1 lowers the result by 6 dB. A tune
    // shorter than ten seconds gives no values.
    for (std::size_t tenth = 0; tenth + 100 <= first.tenths.size(); tenth += 50)
        if (double melody = first.Whole(tenth, tenth + 100); melody > first.Whole() - 6)
            over.push_back(melody - second.Whole(tenth, tenth + 100) + 20 * std::log10(share / rest));
    return over;
}

double LoudestOf(Synthesizer::Samples samples, Filters filters = EarFilter()) {
    // Silence fills short sounds up to half a second, so that a brief click also covers the four
    // tenths asked for below. Only the copy grows.
    samples.resize(std::max<std::size_t>(samples.size(), Synthesizer::rate / 2));
    Loudness loudness(std::move(filters));
    loudness.Add(samples);
    return loudness.Loudest(4);
}

/// The milliseconds until a sound reaches half of its highest level.
double RiseOf(const Synthesizer::Samples& samples) {
    // Steps of 5 ms, which is also the precision of the result. A sound needs at least one full
    // step, as the highest level is taken from the list.
    constexpr std::size_t step = Synthesizer::rate / 200;
    std::vector<float> levels;
    for (std::size_t i = 0; i + step <= samples.size(); i += step) {
        float power = 0;
        for (std::size_t j = i; j < i + step; ++j) power += glm::dot(samples[j], samples[j]);
        levels.push_back(std::sqrt(power));
    }
    float half = *std::ranges::max_element(levels) / 2;
    // The highest level itself passes the test, so the search always finds something. If the tenth
    // step is the first to reach half, nine steps lie before it and the result is 45 ms.
    return 5.0 * double(std::ranges::find_if(levels, [half](float level) { return level >= half; }) - levels.begin());
}

/// How similar two sounds are, 0 to 1: compares the strength of their pitches in four parts, from the beginning to the
/// end.
double Likeness(const Synthesizer::Samples& a, const Synthesizer::Samples& b) {
    auto portrait = [](Synthesizer::Samples samples) {
        // Cuts or extends both sounds to 0.3 seconds, so that their lists of strengths cover the
        // same time.
        samples.resize(Synthesizer::rate * 3 / 10);
        std::vector<double> strengths;
        // Twelve bands, each half as high again as the one before, from 100 Hz to a last one that
        // starts near 8650 Hz. With four times per band, a portrait has 48 numbers.
        for (double hertz = 100; hertz < 12000; hertz *= 1.5) {
            // The filters are made anew for each band, so nothing of the previous band still rings
            // in them.
            auto band = LowCut(hertz);
            for (auto& filters : {HighCut(hertz * 1.5), EarFilter()})
                band.insert(band.end(), filters.begin(), filters.end());
            std::array<double, 4> power{};
            for (std::size_t i = 0; i < samples.size(); ++i) {
                glm::dvec2 sample = samples[i];
                for (auto& filter : band) sample = filter(sample);
                double seconds = double(i) / Synthesizer::rate;
                // The parts get longer, 30, 50, 70 and 150 ms, so the beginning of a sound is
                // compared most finely. A sample at 0.05 s belongs to the second part.
                power[seconds < 0.03 ? 0 : seconds < 0.08 ? 1 : seconds < 0.15 ? 2 : 3] += glm::dot(sample, sample);
            }
            for (double each : power) strengths.push_back(std::sqrt(each));
        }
        return strengths;
    };
    auto one = portrait(a), other = portrait(b);
    auto product = [](auto& left, auto& right) {
        return std::inner_product(left.begin(), left.end(), right.begin(), 0.0);
    };
    // The cosine of the angle between the two portraits. Volume cancels out: a sound and the same
    // sound at double strength give 1. No strength is negative, so the result can't fall below 0.
    return product(one, other) / std::sqrt(product(one, one) * product(other, other));
}

/// Checks that no sound is too loud, or too soft on a phone.
void JudgeEach(Goals& goals, const Alone& alone) {
    // Needs a pass of its own, because a tune can come later in the book than the instrument it
    // plays. Instruments are judged as part of their tunes, not alone.
    std::set<std::string> instruments;
    for (auto& [name, sound] : alone.book.All())
        for (auto& track : sound.tracks) instruments.insert(track.play);
    std::string shouting, lost;
    for (auto& [name, sound] : alone.book.All()) {
        if (!sound.HasSamples() || sound.music || instruments.contains(name) || sound.bank == "Instruments") continue;
        auto samples = alone.Play(name);
        double loud = LoudestOf(samples), onPhone = LoudestOf(samples, HeardPart::PhoneFilter());
        if (loud > -11) shouting += fmt::format("{} {:.0f}, ", name, loud);
        // Both conditions must hold. A sound of -15 that falls to -27 is listed; one of -20 that
        // falls to -28 isn't, since it loses only 8 dB.
        if (onPhone < loud - 10 && onPhone < -25) lost += fmt::format("{} {:.0f}, ", name, onPhone);
    }
    goals.Tell("louder than -11 LUFS", shouting, "none", shouting.empty());
    goals.Tell("lost on a phone", lost, "none", lost.empty());
}

void JudgeWindUps(Goals& goals, const Alone& alone, const SoundConfig& config) {
    for (auto& record : config.abilitiesSoundConfig) {
        auto& name = record.animationStart.name;
        if (name.empty() || record.name == "CubSwipe") continue;  // CubSwipe belongs to an ally of the hero
        // Five metres stand for an enemy at some distance, so a sound with a short reach gets
        // softer here and can miss the loudness goal.
        auto sound = alone.Play(name, 5);
        double rise = RiseOf(sound), loud = LoudestOf(sound);
        goals.Tell("wind-up " + record.name,
                   fmt::format("half loud after {:.0f} ms, {:.1f} LUFS: {}", rise, loud, name), "45 ms, -22 LUFS",
                   rise <= 45 && loud >= -22);
    }
}

/// Checks that a shot sounds different on a wall and on an enemy. Both sounds include the shot's own impact.
void JudgeWalls(Goals& goals, const Alone& alone, const SoundConfig& config) {
    // A set, so that a sound used by several worlds or by both boxes and fences is judged once.
    std::set<std::string> walls;
    for (auto& world : config.environmentSoundConfig.worlds)
        walls.insert({world.boxHitSound.name, world.fenceHitSound.name});
    auto impact = alone.Play("ShotImpact", 5);
    for (auto& wall : walls) {
        std::pair<double, std::string> nearest;
        for (auto& enemy : config.enemiesSoundConfig) {
            double likeness =
                Likeness(Together(impact, alone.Play(wall, 5)), Together(impact, alone.Play(enemy.hit.name, 5)));
            // Pairs compare by likeness first, so this keeps the enemy sound that is hardest to
            // tell from the wall. The worst case decides the goal.
            nearest = std::max(nearest, {likeness, enemy.hit.name});
        }
        goals.Tell("a shot's " + wall, fmt::format("{:.2f} like {}", nearest.first, nearest.second), "0.85",
                   nearest.first <= 0.85);
    }
}

void JudgeTunes(Goals& goals, const SoundBook& book) {
    std::map<std::string, Tune> tunes;
    for (auto& [name, sound] : book.All()) {
        if (!sound.music || !sound.HasSamples()) continue;
        // The tunes are kept, because the comparison of worlds below needs them together.
        auto& tune = tunes.emplace(name, sound).first->second;
        auto melody = MelodyOver(book, sound);
        // The extremes over the windows of ten seconds, so a single passage can miss the goal even
        // when the average is fine.
        auto [least, most] = std::ranges::minmax(melody);
        goals.Tell(name,
                   fmt::format("comes round after {:.0f} s, {:.0f}% of its bars are like others", sound.length,
                               tune.Repeated()),
                   "60 s, 25%", sound.length >= 60 && tune.Repeated() <= 25);
        goals.Tell("  its melody", fmt::format("{:.1f} to {:.1f} dB over the rest on a phone", least, most), "-2 to 9",
                   least >= -2 && most <= 9);
        goals.Tell("  out of tune", fmt::format("{}", fmt::join(tune.clashes, ", ")), "nothing", tune.clashes.empty());
    }
    // The end of the name tells the place, so "ForestMenu" is compared with "WinterMenu" but not
    // with "ForestBoss".
    for (auto* place : {"Menu", "Map", "Boss"}) {
        double chords = 0, beat = 0;
        std::string pair;
        for (auto& [one, a] : tunes)
            for (auto& [other, b] : tunes) {
                if (one == other || !one.ends_with(place) || !other.ends_with(place)) continue;
                // Chords and beat have separate maxima: `pair` names the tunes with the most
                // common chords, and the beat may come from two others. Each pair comes up twice,
                // which doesn't change a maximum.
                if (double shared = Tune::SharedChords(a, b); shared > chords)
                    chords = shared, pair = one + " and " + other;
                // Without this test, two tunes without drums would divide zero by zero in
                // `SharedBeat`.
                if (!a.beat.empty()) beat = std::max(beat, Tune::SharedBeat(a, b));
            }
        goals.Tell(fmt::format("{} of two worlds", place),
                   fmt::format("{} share {:.0f}% of their chords; {:.0f}% of the beat", pair, chords, beat), "30%, 60%",
                   chords <= 30 && beat <= 60);
    }
}

/// Checks all sounds and tunes by themselves, without playing a battle.
void SoundsAreWeighed(benchmark::State& state) {
    Goals goals(state);
    // Comes before the config, because it starts the engine and registers the game's types.
    Alone alone;
    auto config = LoadAsset<SoundConfig>("Game");
    for (auto _ : state) {
        goals.Within("heartbeat on a phone", LoudestOf(alone.Play("Heartbeat"), HeardPart::PhoneFilter()), -28, -18);
        JudgeEach(goals, alone);
        JudgeWindUps(goals, alone, *config);
        JudgeWalls(goals, alone, *config);
        JudgeTunes(goals, alone.book);
    }
}
BENCHMARK(SoundsAreWeighed)->Iterations(1)->Unit(benchmark::kSecond);

void JudgeLevels(Goals& goals, const HeardBattle& battle, double menu) {
    auto isWon = battle.isWon;
    // Both meters get the same music, one through a filter and one without, so their quotient is
    // the part of the energy in the bass.
    goals.Within("music below 200 Hz, %", 100 * battle.musicsBass.Energy() / battle.musicsPower.Energy(), 0, 55);
    goals.Within("music on a phone, dB", battle.music.phone.Whole(0, isWon) - battle.effects.phone.Whole(0, isWon), -8,
                 8);
    // Positions are in tenths of a second: the boss's fall is sought in the four seconds after it,
    // the victory in the five seconds after it.
    std::pair<const char*, double> moments[] = {
        {"menu", menu},
        {"battle", battle.whole.ear.Whole(0, isWon)},
        {"boss falls", battle.whole.ear.Loudest(30, battle.bossFalls, battle.bossFalls + 40)},
        {"victory", battle.whole.ear.Loudest(30, isWon, isWon + 50)}};
    auto [softest, loudest] = std::ranges::minmax(moments, {}, [](auto& moment) { return moment.second; });
    std::string each;
    for (auto& [name, loudness] : moments) each += fmt::format("{} {:.1f}  ", name, loudness);
    goals.Tell("LUFS", each, "all within 4 dB", loudest.second - softest.second <= 4);
    // Starts seven seconds after the victory, past the window used for the victory above, so its
    // music weighs less on the rewards.
    goals.Within("rewards, LUFS", battle.whole.ear.Whole(isWon + 70), -36, -26);
    goals.Within("true peak, dB", TruePeak(battle.all), -20, -1);
    // The louder of the two channels decides whether a pair counts.
    auto isRounded = [](glm::vec2 sample) { return std::max(std::abs(sample.x), std::abs(sample.y)) > 0.6f; };
    goals.Within("rounded peaks, %",
                 100 * double(std::ranges::count_if(battle.all, isRounded)) / double(battle.all.size()), 0, 1);
}

/// Checks how much each sound contributes to the loudness of all effects, whether steps and cheers are audible, and
/// whether frequent sounds vary.
void JudgeEffects(Goals& goals, const HeardBattle& battle, const std::set<std::string>& jingles) {
    // -99 is also what `Clearness` gives for a sound never heard, so a battle without steps or
    // cheers misses these goals.
    double all = 0, ofJingles = 0, ofShots = 0, step = -99, cheer = -99;
    std::vector<std::pair<double, std::string>> shares;
    std::string tiring;
    for (auto& [name, part] : battle.sounds) {
        if (part.isMusic) continue;
        double energy = part.ear.Energy(battle.isWon);
        shares.emplace_back(energy, name);
        all += energy;
        ofJingles += jingles.contains(name) ? energy : 0;
        ofShots += battle.heroShots.contains(name) ? energy : 0;
        // The clearest variant counts, so softer steps on other ground don't spoil the result.
        if (name.starts_with("Step")) step = std::max(step, battle.Clearness(part));
        if (name.ends_with("Cheer")) cheer = std::max(cheer, battle.Clearness(part));
        // In a battle of three minutes, this concerns sounds started more than 120 times. Those
        // with notes are exempt, because a varied pitch would put them out of tune.
        if (part.times > 40 * battle.Minutes() && part.vary < 1 && !part.hasNotes) tiring += name + " ";
    }
    goals.Within("jingles and coins, %", 100 * ofJingles / all, 0, 20);
    goals.Within("the hero's shots, %", 100 * ofShots / all, 8, 40);
    goals.Within("steps, dB to the rest", step, -12, 3);
    goals.Within("cheers, dB", cheer, -12, 3);
    goals.Tell("heard all the time", tiring, "varies by a semitone", tiring.empty());

    std::ranges::sort(shares, std::greater());
    // Prints a table for the reader and judges nothing. Its limit of 30 a minute is lower than the
    // 40 above, so sounds close to that goal show up as well.
    for (auto& [energy, name] : shares)
        if (auto& part = battle.sounds.at(name); energy > all / 100 || part.times > 30 * battle.Minutes())
            fmt::print("      {:24}{:5.1f}% {:7.1f} a minute {:6.1f} LUFS{}\n", name, 100 * energy / all,
                       part.times / battle.Minutes(), part.ear.Loudest(4),
                       battle.heroShots.contains(name) ? "  the hero's" : "");
}

/// Checks the sound of a whole battle in one of the four worlds, including the menu's music before it and the rewards
/// after it.
void BattlesAreWeighed(benchmark::State& state) {
    Goals goals(state);
    const std::string world = worlds[state.range(0)];
    Loudness menu;
    std::set<std::string> jingles;
    {
        // The braces end this engine before `HeardBattle` starts a game with its own. What is
        // needed later, the menu's loudness and the names, is kept outside.
        Alone alone;
        menu.Add(alone.Play(world + "Menu"));
        auto config = LoadAsset<SoundConfig>("Game");
        auto& battle = config->gameplaySoundConfig;
        for (auto* sound : {&battle.bossFightJingle, &battle.bossDefeatJingle, &battle.sectionCleanJingle,
                            &battle.coinsDrop, &battle.coinsPickup, &battle.spikes})
            jingles.insert(sound->name);
    }
    for (auto _ : state) {
        HeardBattle battle(int(state.range(0)));
        fmt::print("{}, {:.1f} minutes\n", world, battle.Minutes());
        JudgeLevels(goals, battle, menu.Whole());
        JudgeEffects(goals, battle, jingles);
    }
}
BENCHMARK(BattlesAreWeighed)->DenseRange(0, 3)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
