#pragma once

#include <string>
#include <vector>

/// Notes that start together. Their pitches are multiples of C4's; times are in beats.
struct Note {
    double start, length;
    std::vector<float> pitches;
};

/// The harmony of a tune, a word for each bar: "Am", "G7", "C/E" with another bass, "F,G" for two halves.
class Chords {
public:
    Chords() = default;
    /// Throws for a chord that it doesn't know.
    Chords(const std::string& text, double bar);

    double Beats() const { return all.empty() ? 0 : all.back().end; }
    /// The pitch of a chord's note. Number 1 is the bass, the others follow upwards. With `above`, 1 is the first of
    /// the chord's notes from that one up, so that one chord leads to the next in small steps. Throws when there are no
    /// chords.
    float Pitch(double beat, int number, const std::string& above) const;

private:
    struct Chord {
        double end;
        int bass;               // semitones above C
        std::vector<int> keys;  // semitones above the bass, within an octave
    };
    std::vector<Chord> all;
};

/// A line of notes, see ReadNotes.
struct NoteLine {
    std::string text;
    float step;  ///< beats
    std::string above = {};
};

/// Reads a line of tokens, each of them one step long: "C4", "F#3+A3" together, a number for a note of the chord at
/// that moment, "-" holds the last note, "." is a rest. "|" separates bars, and "*4" makes the bar before it sound four
/// times in all. `beats` gets the length of the line, which begins at the beat `begin` of the tune. Throws for anything
/// else.
std::vector<Note> ReadNotes(const NoteLine&, double& beats, const Chords& = {}, double begin = 0);

/// The factor by which so many semitones change a frequency.
float Semitones(float count);
