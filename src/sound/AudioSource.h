#pragma once

#include "engine/sound/SoundEvent.h"
#include "engine/world/Component.h"

/// Plays one sound at a time on its object, at a volume of its own. A change of scenes fades it.
class AudioSource : public Component {
public:
    /// Instead of the one before. A sound loops when its bank says so, and only with `loop` beyond its length.
    void Play(const SoundEvent& clip, bool loop);
    /// Seconds, of one round when it loops.
    static float LengthOf(const SoundEvent& clip);

    float Volume() const { return volume; }
    void SetVolume(float);

private:
    Routine StopAfter(float seconds);

    float volume = 1;

public:
    FIELDS(AudioSource, volume)
};
