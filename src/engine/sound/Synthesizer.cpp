/*
 * Computes stereo samples from patches. Render() mixes a patch's own layers and its tracks into
 * one buffer, folds what rings past the end of a loop back to its start, then adds echoes and
 * scales the result. A Voice renders a layer sample by sample; a track plays the layers of another
 * patch through an Instrument, which keeps finished notes. Check() must have accepted a patch
 * before Render(), which doesn't test pitches, tempo or the result of `find` itself.
 */
#include "engine/sound/Synthesizer.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <map>
#include <numbers>

#include "engine/base/Error.h"
#include "engine/sound/Notes.h"
#include "engine/sound/Patch.h"

namespace {

constexpr float twoPi = 2 * std::numbers::pi_v<float>;
constexpr int block = 32;  // pitch and filters only change after so many samples

/// A table with one period of a sine. A tune needs millions of values, for which std::sin would be too slow. It has no
/// destructor, because a thread may still make a sound while the program ends.
constexpr int sineSteps = 4096;
const std::array<float, sineSteps + 1> sine = [] {
    std::array<float, sineSteps + 1> values;
    for (int i = 0; i <= sineSteps; ++i) values[std::size_t(i)] = std::sin(twoPi * float(i) / sineSteps);
    return values;
}();

/// Removes whole turns from a rotation. The result is from 0 to 1.
float Wrapped(float turns) {
    turns -= float(int(turns));
    return turns < 0 ? turns + 1 : turns;
}

float SineAt(float turns) {
    float place = Wrapped(turns) * sineSteps;
    // Wrapped() can round a tiny negative rotation up to exactly 1, which makes `place` 4096. The
    // limit keeps `step + 1` within the table, whose extra last value closes the period.
    auto step = std::min(std::size_t(place), std::size_t(sineSteps - 1));
    return sine[step] + (place - float(step)) * (sine[step + 1] - sine[step]);
}

/// Interpolates between the numbers of a list; `part` is 0 to 1. It multiplies by equal factors, since that sounds
/// even.
float GlideAt(const std::vector<float>& stops, float part) {
    // Needs at least one stop, and all above 0. With stops 400 and 100 and `part` 0.5, the factor
    // is the square root of 0.25, so the result is 200, not 250.
    float place = std::clamp(part, 0.f, 1.f) * float(stops.size() - 1);
    auto from = std::size_t(place), to = std::min(from + 1, stops.size() - 1);
    return stops[from] * std::pow(stops[to] / stops[from], place - float(from));
}

/// Removes the frequencies above a limit (Low), or below it (High).
class Filter {
public:
    // The tangent grows without bound towards half the sample rate, so the frequency stops at
    // 18000. The filter's memory is kept, so it can be tuned while it runs.
    void Tune(float frequency) {
        g = std::tan(std::numbers::pi_v<float> * std::min(frequency, 18000.f) / Synthesizer::rate);
        a = 1 / (1 + g * (g + damping));
    }
    float Low(float in) { return Step(in).first; }
    float High(float in) {
        auto [low, band] = Step(in);
        return in - damping * band - low;
    }

private:
    static constexpr float damping = 1.2f;
    // Advances the filter by one sample, so it must run just once for each. It yields the low and
    // middle frequencies; High() subtracts both from the input to get the rest.
    std::pair<float, float> Step(float in) {
        float v3 = in - second, band = a * first + g * a * v3, low = second + g * band;
        first = 2 * band - first;
        second = 2 * low - second;
        return {low, band};
    }
    float g = 0, a = 1, first = 0, second = 0;
};

/// Rounds the corners of a saw or square wave, which would otherwise cause whistling tones.
float Corner(float phase, float step) {
    // The jump is at phase 0, and only samples within one step of it change. The result rises from
    // 0 to 1 before the jump and from -1 to 0 after it. A saw at phase 0 thus becomes -1 + 1 = 0,
    // the middle of its jump.
    if (phase < step) return phase /= step, phase + phase - phase * phase - 1;
    if (phase > 1 - step) return phase = (phase - 1) / step, phase * phase + phase + phase + 1;
    return 0;
}

/// Renders one layer of a patch.
class Voice {
public:
    Voice(const PatchLayer& layer, float transpose, float length)
        : layer(layer), transpose(transpose), length(length) {}

    void AddTo(Synthesizer::Samples& out, std::size_t start, glm::vec2 volume) {
        auto count = std::size_t((length + layer.release) * Synthesizer::rate);
        for (std::size_t i = 0; i < count && start + i < out.size(); ++i) {
            if (i % block == 0) Move(float(i) / Synthesizer::rate);
            out[start + i] += volume * (Next() * Loudness(float(i) / Synthesizer::rate));
        }
    }

private:
    void Move(float time) {
        // Without a length, only the release sounds, at the last stop of each glide. During a
        // release `part` is above 1, which GlideAt() limits to the last stop too.
        float part = length > 0 ? time / length : 1, pitch = GlideAt(layer.pitch, part) * transpose;
        if (layer.vibrato.y != 0) pitch *= Semitones(layer.vibrato.y * std::sin(twoPi * layer.vibrato.x * time));
        step = pitch / Synthesizer::rate;
        faded = std::exp(-layer.fall * time);
        if (!layer.lowPass.empty()) low.Tune(GlideAt(layer.lowPass, part));
        if (!layer.highPass.empty()) high.Tune(GlideAt(layer.highPass, part));
    }

    float Loudness(float time) const {
        float rise = time < layer.attack ? time / layer.attack : 1;
        float end = time > length ? 1 - (time - length) / layer.release : 1;
        return rise * std::max(end, 0.f) * faded;
    }

    float Next() {
        float value = Swing();
        phase = Wrapped(phase + step);
        if (!layer.lowPass.empty()) value = low.Low(value);
        if (!layer.highPass.empty()) value = high.High(value);
        return value;
    }

    float Swing() {
        switch (layer.wave) {
            case Wave::Sine:
                if (layer.ring.y == 0) return SineAt(phase);
                ringPhase = Wrapped(ringPhase + step * layer.ring.x);
                // The second sine shifts the phase of the first, by up to `ring.y` radians, here
                // converted to turns. The shift shrinks with `faded`, so the tone nears a plain
                // sine as it fades.
                return SineAt(phase + layer.ring.y * faded / twoPi * SineAt(ringPhase));
            case Wave::Triangle:
                return 4 * std::abs(phase - 0.5f) - 1;
            case Wave::Saw:
                return 2 * phase - 1 - Corner(phase, step);
            case Wave::Square: {
                // A square jumps up at phase 0 and down at 0.5. `half` is 0 at the second jump, so
                // Corner() can round that one too, with the opposite sign.
                float half = Wrapped(phase + 0.5f);
                return (phase < 0.5f ? 1.f : -1.f) + Corner(phase, step) - Corner(half, step);
            }
            case Wave::Noise:
                // The product may overflow, since unsigned numbers wrap around. Read as signed and
                // divided by 2 to the power of 31, it is from -1 to 1. The pitch has no effect on
                // noise.
                chance = chance * 1664525u + 1013904223u;
                return float(std::int32_t(chance)) / 2147483648.f;
        }
        return 0;
    }

    const PatchLayer& layer;
    float transpose, length, phase = 0, ringPhase = 0, step = 0, faded = 1;
    std::uint32_t chance = 12345;
    Filter low, high;
};

// `note` is a factor for the layer's pitches, and `hold` the length of a layer that has none. A
// width of 0.2 gives two voices, 0.1 semitones lower on the left and 0.1 higher on the right, each
// at 30% on the other side.
void AddLayer(Synthesizer::Samples& out, const PatchLayer& layer, float note, float hold) {
    auto at = std::size_t(layer.at * Synthesizer::rate);
    float length = layer.length > 0 ? layer.length : hold;
    const float volume = layer.volume, across = volume * 0.3f;
    if (layer.width == 0) return Voice(layer, note, length).AddTo(out, at, {volume, volume});
    Voice(layer, note * Semitones(-layer.width / 2), length).AddTo(out, at, {volume, across});
    Voice(layer, note * Semitones(layer.width / 2), length).AddTo(out, at, {across, volume});
}

double LayersLength(const Patch& patch, double hold) {
    double length = 0;
    for (auto& layer : patch.layers)
        length = std::max(length, layer.at + (layer.length > 0 ? layer.length : hold) + double(layer.release));
    return length;
}

/// Renders and keeps the notes of one instrument, since a tune plays most notes many times.
class Instrument {
public:
    explicit Instrument(const Patch& patch) : patch(patch) {}

    const Synthesizer::Samples& Note(float pitch, float hold) {
        // A rendered note has at least one sample, so an empty one is new. Returned references
        // stay valid while notes are added, because a std::map doesn't move its elements.
        auto& note = notes[{pitch, hold}];
        if (!note.empty()) return note;
        note.resize(std::size_t(LayersLength(patch, hold) * Synthesizer::rate) + 1);
        for (auto& layer : patch.layers) AddLayer(note, layer, pitch, hold);
        return note;
    }

private:
    const Patch& patch;
    std::map<std::pair<float, float>, Synthesizer::Samples> notes;
};

NoteLine LineOf(const PatchTrack& track) {
    return {track.notes, track.step, track.above};
}

/// Returns the volume of a note: notes on the beat are louder, as musicians play them.
float AccentAt(double beat) {
    // Allows for rounding by 0.01 beats on either side: 2.995 becomes 3.005 and is on the beat,
    // 2.5 is not.
    return beat + 0.01 - std::floor(beat + 0.01) < 0.02 ? 1 : 0.8f;
}

/// Adds the notes of a track. In a loop, a track that is shorter is repeated until the end.
void AddTrack(Synthesizer::Samples& out, const PatchTrack& track, const Patch& played, const Chords& chords,
              double beat, double loop) {
    glm::vec2 volume = track.volume * FromSide(track.side);
    Instrument instrument(played);
    double beats, begin = 0;
    // ReadNotes() sets `beats`, the length of one round. With a beat of 0.5 s and a loop of 16 s,
    // a track of 8 beats starts at beats 0, 8, 16 and 24. The 0.001 s keeps rounding errors from
    // adding a round. Without a loop, `loop` is 0 and the track plays once.
    do {
        for (auto& note : ReadNotes(LineOf(track), beats, chords, begin))
            for (float pitch : note.pitches) {
                auto& samples = instrument.Note(pitch, float(note.length * beat));
                const glm::vec2 loudness = AccentAt(begin + note.start) * volume;
                auto at = std::size_t((begin + note.start) * beat * Synthesizer::rate);
                // For a note that starts after the end, the subtraction would wrap around to a
                // huge number.
                auto count = at < out.size() ? std::min(samples.size(), out.size() - at) : 0;
                for (std::size_t i = 0; i < count; ++i) out[at + i] += loudness * samples[i];
            }
        begin += beats;
    } while (beats > 0 && begin * beat < loop - 0.001);
}

/// Adds echoes. Each is softer and duller than the one before. The first comes from the side of the sound, each later
/// one from the other side.
void AddEchoes(Synthesizer::Samples& out, glm::vec2 echo, bool loop) {
    std::size_t delay = std::size_t(echo.x * Synthesizer::rate), place = 0;
    if (delay == 0 || echo.y <= 0) return;
    Synthesizer::Samples line(delay);
    glm::vec2 dull{0, 0};
    for (int round = loop ? 0 : 1; round < 2; ++round)  // a loop needs a first round for the echoes of its end
        for (auto& sample : out) {
            dull += 0.5f * (line[place] - dull);
            glm::vec2 heard = dull;
            // Must come before `heard` is added to the sample: the echo goes back into the line
            // with its sides exchanged, and would otherwise return on its own side as well.
            line[place] = (sample + glm::vec2(heard.y, heard.x)) * echo.y;
            if (++place == delay) place = 0;
            if (round == 1) sample += heard;
        }
}

}  // namespace

void Synthesizer::Check(const Patch& patch) const {
    for (auto& layer : patch.layers) {
        if (layer.pitch.empty()) throw Error("a layer has no pitch");
        for (auto* glide : {&layer.pitch, &layer.lowPass, &layer.highPass})
            for (float stop : *glide)
                if (stop <= 0) throw Error("pitches and filters must be above 0 Hz");
    }
    if (patch.tempo <= 0) throw Error("the tempo must be above 0");
    if (patch.echo.y >= 1) throw Error("an echo must be softer than its sound");
    for (auto& track : patch.tracks) {
        double beats;
        ReadNotes(LineOf(track), beats, {patch.chords, patch.bar});
        if (!find(track.play)) throw Error(fmt::format("there is no sound \"{}\" to play notes with", track.play));
    }
    // Comes last, because LengthOf() divides by the tempo and uses the instruments. Render() takes
    // remainders by the loop's length.
    if (patch.loop && LengthOf(patch) <= 0) throw Error("a loop needs a length");
}

double Synthesizer::LengthOf(const Patch& patch) const {
    const Chords chords(patch.chords, patch.bar);
    double length = std::max(LayersLength(patch, 0), patch.loop ? chords.Beats() * 60 / patch.tempo : 0);
    for (auto& track : patch.tracks) {
        double beats;
        auto notes = ReadNotes(LineOf(track), beats, chords);
        // The tail of a loop's last note doesn't count, as Render() folds it to the start.
        // Otherwise the sound lasts until its last note has ended.
        if (patch.loop)
            length = std::max(length, beats * 60 / patch.tempo);
        else
            for (auto& note : notes)
                length = std::max(length, note.start * 60 / patch.tempo +
                                              LayersLength(*find(track.play), note.length * 60 / patch.tempo));
    }
    return length;
}

Synthesizer::Samples Synthesizer::Render(const Patch& patch) const {
    double beat = 60 / patch.tempo, length = LengthOf(patch), echoes = 0;
    // Finds how many echoes it takes to fall to 1%. At 0.5 every 0.3 s, these are about 6.6, or 2
    // s.
    if (patch.echo.x > 0 && patch.echo.y > 0) echoes = patch.echo.x * std::log(0.01) / std::log(patch.echo.y);
    auto end = std::size_t(length * rate);
    Samples out(std::size_t((length + (patch.loop ? 5 : echoes)) * rate));

    for (auto& layer : patch.layers) AddLayer(out, layer, 1, 0);
    const Chords chords(patch.chords, patch.bar);
    for (auto& track : patch.tracks) AddTrack(out, track, *find(track.play), chords, beat, patch.loop ? length : 0);
    // Notes may ring on for up to 5 s after the end. The remainder also handles tails longer than
    // the loop: if it lasts 2 s, what sounds at 5 s is added at 1 s.
    if (patch.loop) {
        for (std::size_t i = end; i < out.size(); ++i) out[i % end] += out[i];
        out.resize(end);
    }
    AddEchoes(out, patch.echo, patch.loop);

    float loudest = 0;
    for (auto& sample : out) loudest = std::max({loudest, std::abs(sample.x), std::abs(sample.y)});
    // Silence is left as it is, since scaling it would divide by 0.
    if (loudest > 0)
        for (auto& sample : out) sample /= loudest;
    return out;
}
