#pragma once

#include "engine/sound/Patch.h"
#include "engine/world/Assets.h"

/// Something that can be heard: how it is made, and how it plays.
struct Sound : Patch {
    /// Another sound, of which this is a variant: then only `volume` (times the other's) and `pitch` are its own.
    std::string like;
    float volume = 1;
    float pitch = 0;      ///< semitones; lower is slower too
    float vary = 0;       ///< semitones up or down by chance, so that it never tires
    float fade = 0;       ///< seconds to come and to go
    float reach = 0;      ///< metres at which it is half as loud; 0: it is everywhere
    int atMost = 4;       ///< at the same time; then the oldest one goes
    float apart = 0.03f;  ///< seconds between two, else the second is left out
    bool music = false;

    std::vector<std::string> starts;  ///< other sounds that begin with this one, and are stopped with it
    std::vector<std::string> stops;   ///< other sounds that end with this one's start
    /// A switch; by its value, one of `among` is heard instead, which may choose again. With `loop` it waits in silence
    /// while none fits.
    std::string choose;
    OrderedMap<std::string, std::string> among;
    OrderedMap<std::string, float> pitchBy;                    ///< semitones for each 1 of a parameter
    OrderedMap<std::string, std::vector<glm::vec2>> volumeBy;  ///< a line through [parameter, volume], from the left
    OrderedMap<std::string, float> during;                     ///< volume while a state has such a value

    FIELDS_WITH_BASE(Sound, Patch, like, volume, pitch, vary, fade, reach, atMost, apart, music, starts, stops, choose,
                     among, pitchBy, volumeBy, during)
};

/// Sounds by the names under which the game posts them.
class SoundBank : public Asset {
public:
    OrderedMap<std::string, Sound> sounds;

    FIELDS(SoundBank, sounds)
};
