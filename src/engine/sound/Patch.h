#pragma once

#include <glm/glm.hpp>
#include <string>
#include <vector>

#include "engine/data/Forms.h"

enum class Wave { Sine, Triangle, Saw, Square, Noise };
NAMES(Wave, Sine, Triangle, Saw, Square, Noise)

/// One voice of a sound. Where a field has a list of numbers, the voice glides through them while it lasts.
struct PatchLayer {
    Wave wave = Wave::Sine;
    std::vector<float> pitch{261.63f};  ///< Hz; notes are played from C4
    float at = 0;                       ///< seconds after the sound's start
    float length = 0.2f;                ///< seconds; 0: as long as the note
    float attack = 0.002f;              ///< seconds until full volume
    float fall = 0;                     ///< how fast it then fades: to 1/e of its volume, so many times a second
    float release = 0.01f;              ///< seconds in which it ends after its length
    float volume = 1;
    float side = 0;                        ///< -1 left to 1 right
    float width = 0;                       ///< semitones between a left and a right copy of the voice; 0: no copies
    glm::vec2 ring{0, 0};                  ///< modulation by a second sine: its pitch as a multiple, and strength
    glm::vec2 vibrato{0, 0};               ///< times a second, semitones
    std::vector<float> lowPass, highPass;  ///< Hz

    FIELDS(PatchLayer, wave, pitch, at, length, attack, fall, release, volume, side, width, ring, vibrato, lowPass,
           highPass)
};

/// A line of notes that another sound plays, see ReadNotes.
struct PatchTrack {
    std::string play, notes;
    std::string above;  ///< the note from which numbers count those of a chord; empty: from its bass
    float step = 0.5f;  ///< beats
    float volume = 1, side = 0;

    FIELDS(PatchTrack, play, notes, above, step, volume, side)
};

/// How a sound is made: from layers, or from tracks of notes.
struct Patch {
    std::vector<PatchLayer> layers;
    std::vector<PatchTrack> tracks;
    float tempo = 120;     ///< beats a minute
    std::string chords;    ///< see Chords
    float bar = 4;         ///< beats in each bar of `chords`
    glm::vec2 echo{0, 0};  ///< seconds between echoes, and how much of each comes back
    bool loop = false;     ///< its end runs into its start

    FIELDS(Patch, layers, tracks, tempo, chords, bar, echo, loop)
};
