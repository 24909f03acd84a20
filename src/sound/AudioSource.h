#pragma once

#include "engine/sound/SoundEvent.h"
#include "engine/world/Component.h"

/// Plays one sound at a time on its object, with its own volume. Fades in and out when the scene changes.
class AudioSource : public Component {
public:
    /// Replaces the current sound. Its sound bank determines whether it is a loop; without `loop`, it stops after one
    /// round.
    void Play(const SoundEvent& clip, bool loop);
    /// Returns the length in seconds; for a loop, the length of one round.
    static float LengthOf(const SoundEvent& clip);

    float Volume() const { return volume; }
    void SetVolume(float);

private:
    Routine StopAfter(float seconds);

    float volume = 1;

public:
    FIELDS(AudioSource)
};
