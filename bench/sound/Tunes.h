#pragma once

#include <set>
#include <string>
#include <vector>

struct PatchTrack;
struct Sound;

/// The notes of a tune, sorted by bars, to compare bars and tunes.
struct Tune {
    explicit Tune(const Sound&);

    using Bar = std::set<std::string>;
    std::vector<Bar> bars;             ///< the notes of each bar, with their instrument and time
    std::vector<Bar> chords;           ///< the pitches of each bar's chords, whatever their octave
    Bar beat;                          ///< the drum strokes of the bar that has most of them
    std::vector<std::string> clashes;  ///< long notes that are out of tune with their chord

    static bool IsMelody(const PatchTrack&);
    /// How many percent of the bars repeat an earlier bar.
    double Repeated() const;
    /// In how many percent of their bars two tunes have the same chord.
    static double SharedChords(const Tune&, const Tune&);
    static double SharedBeat(const Tune&, const Tune&);
};
