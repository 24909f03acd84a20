#pragma once

#include <glm/glm.hpp>
#include <string>
#include <vector>

#include "engine/data/Forms.h"

enum class Wave { Sine, Triangle, Saw, Square, Noise };
NAMES(Wave, Sine, Triangle, Saw, Square, Noise)

/// One voice of a sound. If a field has a list of numbers, its value changes gradually from one to the next while the
/// voice plays.
struct PatchLayer {
    Wave wave = Wave::Sine;
    std::vector<float> pitch{261.63f};  ///< Hz; if an instrument plays notes, this is its pitch for C4
    float at = 0;                       ///< when the voice starts, in seconds after the sound
    float length = 0.2f;                ///< seconds; 0: as long as the note that is played
    float attack = 0.002f;              ///< seconds until the full volume is reached
    float fall = 0;                     ///< how fast the volume then falls: to 1/e of its value, so many times a second
    float release = 0.01f;              ///< seconds in which the voice fades out after its length
    float volume = 1;
    float width = 0;  ///< semitones between two copies, one left and one right; 0: no copies
    /// Only for a Sine: a second sine modulates it. The pitch of the second as a multiple of the first, and its
    /// strength.
    glm::vec2 ring{0, 0};
    glm::vec2 vibrato{0, 0};               ///< changes of the pitch: how many a second, and by how many semitones
    std::vector<float> lowPass, highPass;  ///< frequencies of the filters, in Hz

    FIELDS(PatchLayer, wave, pitch, at, length, attack, fall, release, volume, width, ring, vibrato, lowPass, highPass)
};

/// A line of notes, played by the sound `play` as its instrument: see ReadNotes.
struct PatchTrack {
    std::string play, notes;
    std::string above;  ///< numbered notes are counted upwards from this note; empty: from the chord's bass
    float step = 0.5f;  ///< length of each token of `notes`, in beats
    float volume = 1;
    float side = 0;  ///< direction: -1 is left, 1 is right

    FIELDS(PatchTrack, play, notes, above, step, volume, side)
};

/// How a sound is synthesised: from layers, or from tracks of notes.
struct Patch {
    std::vector<PatchLayer> layers;
    std::vector<PatchTrack> tracks;
    float tempo = 120;     ///< speed of the tune, in beats a minute
    std::string chords;    ///< the chords of the tune: see Chords
    float bar = 4;         ///< number of beats in a bar of `chords`
    glm::vec2 echo{0, 0};  ///< seconds between two echoes, and the volume of each as a part of the one before
    bool loop = false;     ///< the sound repeats without a gap

    FIELDS(Patch, layers, tracks, tempo, chords, bar, echo, loop)
};
