#pragma once

#include <string>
#include <vector>

/// Notes that start together. Their pitches are multiples of C4's; times are in beats.
struct Note {
    double start, length;
    std::vector<float> pitches;
};

/// One token is one step: "C4", "F#3+A3" together, "-" holds on, "." rests, "|" is for the eye. `beats` gets the length
/// of them all. Throws for anything else.
std::vector<Note> ReadNotes(const std::string& text, float step, double& beats);

/// What so many semitones make of a pitch.
float Semitones(float count);
