#pragma once

#include <set>
#include <string>
#include <vector>

struct PatchTrack;
struct Sound;

/// A tune as it is written, bar by bar.
struct Tune {
    explicit Tune(const Sound&);

    using Bar = std::set<std::string>;
    std::vector<Bar> bars;             ///< the notes of each bar, with their instrument and time
    std::vector<Bar> chords;           ///< the pitches that sound together, without their octaves
    Bar beat;                          ///< when the drums strike in the bar that has most strokes
    std::vector<std::string> clashes;  ///< long notes that clash with their chord

    static bool IsMelody(const PatchTrack&);
    /// How many percent of its bars are like an earlier one.
    double Repeated() const;
    /// How much two tunes have in common, in percent.
    static double SharedChords(const Tune&, const Tune&);
    static double SharedBeat(const Tune&, const Tune&);
};
