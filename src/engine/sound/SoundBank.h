#pragma once

#include "engine/sound/Patch.h"
#include "engine/world/Assets.h"

/// A sound of the game: how it is synthesised (Patch), and how it is played.
struct Sound : Patch {
    /// The name of another sound on which this one is based. Everything is taken from there, except that `volume`
    /// multiplies the other's volume, and `pitch` is added to its pitch.
    std::string like;
    float volume = 1;
    float pitch = 0;      ///< in semitones; a lower sound is slower, too
    float vary = 0;       ///< varies the pitch randomly by up to so many semitones, to avoid monotony
    float fade = 0;       ///< seconds for fading in and out
    float reach = 0;      ///< distance in units at which the volume is half; 0: equally loud everywhere
    int atMost = 4;       ///< how many may play at the same time; when another one starts, the oldest ends
    float apart = 0.03f;  ///< seconds that must pass before the sound can start again; earlier starts are ignored
    bool music = false;

    std::vector<std::string> starts;  ///< other sounds that start and stop together with this one
    std::vector<std::string> stops;   ///< other sounds that end when this one starts
    /// The name of a switch. Instead of this sound, the one that `among` lists for the value of the switch is played;
    /// it may have a `choose` of its own. If no sound fits and `loop` is set, this one stays silent until the switch
    /// has a fitting value.
    std::string choose;
    OrderedMap<std::string, std::string> among;
    OrderedMap<std::string, float> pitchBy;                    ///< parameters, and the semitones that a value of 1 adds
    OrderedMap<std::string, std::vector<glm::vec2>> volumeBy;  ///< parameters; each has points [value, volume]
    /// Values of states, each with a factor. The volume is multiplied by it while a state has that value.
    OrderedMap<std::string, float> during;

    FIELDS_WITH_BASE(Sound, Patch, like, volume, pitch, vary, fade, reach, atMost, apart, music, starts, stops, choose,
                     among, pitchBy, volumeBy, during)
};

/// A file of sounds. The game plays them by these names.
class SoundBank : public Asset {
public:
    OrderedMap<std::string, Sound> sounds;

    FIELDS(SoundBank, sounds)
};
