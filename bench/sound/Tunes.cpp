/*
 * Turns a tune's tracks into sets of words per bar, so that bars and tunes can be compared with
 * plain set operations. `NotesOf` lays out the notes over the full length of the tune, and the
 * constructor sorts them into bars, chords and drum strokes and collects clashes. The comparing
 * methods then work on these sets and need neither the sound nor its tracks.
 */
#include "sound/Tunes.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/sound/Notes.h"
#include "engine/sound/SoundBank.h"

namespace {

bool IsDrum(const PatchTrack& track) {
    static const std::set<std::string> drums{"Kick", "Snare", "Tom", "Hat", "Clack", "Shaker", "Sleigh"};
    return drums.contains(track.play);
}

struct Played {
    // Points into the tracks of the `Sound`, so the notes must not outlive it.
    const PatchTrack* by;
    double start, length;
    int key;       // pitch of the note, in semitones above C4
    int together;  // the number of notes in the chord to which this note belongs
};

std::vector<Played> NotesOf(const Sound& sound, double& length) {
    const Chords chords(sound.chords, sound.bar);
    // The longest of the chords and the tracks sets the length. It must be known before the second
    // pass, which repeats shorter tracks up to it.
    length = chords.Beats();
    double beats;
    for (auto& track : sound.tracks) {
        ReadNotes({track.notes, track.step, track.above}, beats, chords);
        length = std::max(length, beats);
    }
    std::vector<Played> all;
    // With a length of 32 beats, a track of 8 is read at 0, 8, 16 and 24. Each reading gets its
    // own `begin`, so notes that refer to chords follow the harmony at that place. The 0.01
    // prevents an extra round through rounding.
    for (auto& track : sound.tracks)
        for (double begin = 0; begin < length - 0.01; begin += beats)
            for (auto& note : ReadNotes({track.notes, track.step, track.above}, beats, chords, begin))
                for (float pitch : note.pitches)
                    all.push_back({&track, begin + note.start, note.length, int(std::lround(12 * std::log2(pitch))),
                                   int(note.pitches.size())});
    return all;
}

int Pitch(int key) {
    // In C++ the remainder of a negative number is negative, hence the second step: -1, the B
    // below C4, becomes 11.
    return (key % 12 + 12) % 12;
}

}  // namespace

Tune::Tune(const Sound& sound) {
    double length;
    auto notes = NotesOf(sound, length);
    bars.resize(std::size_t(std::ceil(length / sound.bar)));
    chords.resize(bars.size());
    std::vector<Bar> beats(bars.size());
    for (auto& note : notes) {
        // The small addition keeps a note that rounding put just before a bar line in the bar it
        // opens.
        auto bar = std::size_t(note.start / sound.bar + 1e-6);
        if (bar >= bars.size()) continue;
        // Time is in beats, so a note 1.5 beats into its bar gets 6.
        int sixteenth = int(std::lround((note.start - double(bar) * sound.bar) * 4));
        bars[bar].insert(fmt::format("{} {} {}", note.by->play, sixteenth, note.key));
        if (note.together > 2) chords[bar].insert(fmt::format("{}", Pitch(note.key)));
        if (IsDrum(*note.by)) beats[bar].insert(fmt::format("{} {}", note.by->play, sixteenth));
    }
    if (!beats.empty()) beat = *std::ranges::max_element(beats, {}, &Bar::size);

    for (auto& track : sound.tracks) {
        double beats;
        ReadNotes({track.notes, track.step, track.above}, beats, {sound.chords, sound.bar});
        // A track must fit a whole number of times: 12 beats in a tune of 32 leave a remainder of
        // -4 and are reported.
        if (std::abs(std::remainder(length, beats)) > 0.01) clashes.push_back(track.play + " has another length");
    }
    if (sound.chords.empty()) return;
    const Chords harmony(sound.chords, sound.bar);
    for (auto& note : notes) {
        // Drums have no harmony, notes struck together are chords themselves, and notes under one
        // beat pass too quickly to matter.
        if (IsDrum(*note.by) || note.together > 1 || note.length < 1) continue;
        std::set<int> chord;
        for (int number = 1; number <= 4; ++number)
            chord.insert(Pitch(int(std::lround(12 * std::log2(harmony.Pitch(note.start, number, ""))))));
        int pitch = Pitch(note.key);
        if (chord.contains(pitch)) continue;
        bool isThirdBent = chord.contains((pitch + 1) % 12) &&
                           chord.contains((pitch + 1 + 8) % 12);  // a minor third in a major chord is no clash
        if (!chord.contains((pitch + 11) % 12) && !isThirdBent) continue;
        static const char* names[] = {"C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"};
        clashes.push_back(
            fmt::format("{} {} in bar {}", note.by->play, names[pitch], int(note.start / sound.bar + 1e-6) + 1));
    }
}

/// Whether the track has notes written by name, as melodies do; accompaniment only refers to the chords.
bool Tune::IsMelody(const PatchTrack& track) {
    return !IsDrum(track) && track.notes.find_first_of("ABCDEFG") != std::string::npos;
}

double Tune::Repeated() const {
    int repeated = 0;
    // Searches only the bars before this one, so the first of its kind doesn't count: four equal
    // bars give 75%. Empty bars equal each other too.
    for (auto bar = bars.begin(); bar != bars.end(); ++bar) repeated += std::find(bars.begin(), bar, *bar) != bar;
    return 100.0 * repeated / double(bars.size());
}

double Tune::SharedChords(const Tune& a, const Tune& b) {
    int shared = 0;
    auto length = std::min(a.chords.size(), b.chords.size());
    // Bars without chords in both tunes don't count as shared, but stay in the length: 2 equal
    // bars of 8 give 25%.
    for (std::size_t bar = 0; bar < length; ++bar) shared += a.chords[bar] == b.chords[bar] && !a.chords[bar].empty();
    return 100.0 * shared / double(length);
}

double Tune::SharedBeat(const Tune& a, const Tune& b) {
    std::vector<std::string> both, any;
    std::ranges::set_intersection(a.beat, b.beat, std::back_inserter(both));
    std::ranges::set_union(a.beat, b.beat, std::back_inserter(any));
    // Common strokes out of all different ones: 6 of 8 give 75%. At least one beat must have
    // strokes.
    return 100.0 * double(both.size()) / double(any.size());
}
