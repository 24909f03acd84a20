#pragma once

#include "engine/sound/Patch.h"
#include "engine/world/Assets.h"

/// Something that can be heard: how it is made, and how it is played.
struct Sound : Patch {
    /// Another sound, of which this is a variant: then only `volume` (times the other's) and `pitch` are its own.
    std::string like;
    float volume = 1;
    float pitch = 0;      ///< semitones; lower is slower too
    float vary = 0;       ///< changes the pitch by chance, by up to so many semitones, against monotony
    float fade = 0;       ///< seconds to fade in and out
    float reach = 0;      ///< metres at which it is half as loud; 0: it is everywhere
    int atMost = 4;       ///< how many may play at the same time; one more ends the oldest
    float apart = 0.03f;  ///< seconds that two starts must be apart, else the second is left out
    bool music = false;

    std::vector<std::string> starts;  ///< other sounds that begin with this one, and are stopped with it
    std::vector<std::string> stops;   ///< other sounds that end with this one's start
    /// The name of a switch: by its value, one of `among` is heard instead, which may choose again. With `loop`, the
    /// sound is silent while none fits, and waits for one that does.
    std::string choose;
    OrderedMap<std::string, std::string> among;
    OrderedMap<std::string, float> pitchBy;                    ///< semitones that 1 of a parameter raises the pitch
    OrderedMap<std::string, std::vector<glm::vec2>> volumeBy;  ///< a line through [parameter, volume], from the left
    OrderedMap<std::string, float> during;                     ///< volume while any state has this value

    FIELDS_WITH_BASE(Sound, Patch, like, volume, pitch, vary, fade, reach, atMost, apart, music, starts, stops, choose,
                     among, pitchBy, volumeBy, during)
};

/// Sounds by the names under which the game posts them.
class SoundBank : public Asset {
public:
    OrderedMap<std::string, Sound> sounds;

    FIELDS(SoundBank, sounds)
};
