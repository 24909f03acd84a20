#pragma once

#include <string>
#include <vector>

/// Notes that start at the same time. `pitches` are relative to the frequency of C4, `start` and `length` are in beats.
struct Note {
    double start, length;
    std::vector<float> pitches;
};

/// The chords of a tune, one word for each bar: "Am", "G7", "C/E" for another bass, "F,G" for two chords in a bar.
class Chords {
public:
    Chords() = default;
    /// `bar` is the number of beats in a bar. Throws for an unknown chord.
    Chords(const std::string& text, double bar);

    double Beats() const { return all.empty() ? 0 : all.back().end; }
    /// Returns the pitch of a note of the chord at this beat. Note 1 is the bass, and the numbers continue upwards. If
    /// `above` names a note, note 1 is the first note of the chord from there upwards; then consecutive chords are
    /// close to each other. Throws if there are no chords.
    float Pitch(double beat, int number, const std::string& above) const;

private:
    struct Chord {
        double end;
        int bass;               // the bass note, in semitones above C
        std::vector<int> keys;  // all notes of the chord, in semitones above the bass
    };
    std::vector<Chord> all;
};

/// A line of notes as text: see ReadNotes.
struct NoteLine {
    std::string text;
    float step;  ///< length of each token, in beats
    std::string above = {};
};

/// Reads a line of notes. Each token is one step long: "C4" is a note, "F#3+A3" are two notes together, a number is a
/// note of the current chord, "-" holds the last note, "." is a rest. "|" separates bars, and "*4" after a bar plays it
/// four times. The line begins at the beat `begin` of the tune; `beats` receives its length. Throws for anything else.
std::vector<Note> ReadNotes(const NoteLine&, double& beats, const Chords& = {}, double begin = 0);

/// Returns the factor by which `count` semitones change a frequency.
float Semitones(float count);
