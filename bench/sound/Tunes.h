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
    std::vector<Bar> bars;             ///< all notes, by what plays them and when
    std::vector<Bar> chords;           ///< the pitches that sound together, without their octaves
    Bar beat;                          ///< when the drums strike in the two bars that have most of them
    std::vector<std::string> clashes;  ///< long notes that rub against their chord

    static bool IsMelody(const PatchTrack&);
    /// Of its bars, in percent: those that are like an earlier one.
    double Repeated() const;
    /// How much two tunes have in common, in percent.
    static double SharedChords(const Tune&, const Tune&);
    static double SharedBeat(const Tune&, const Tune&);
};
