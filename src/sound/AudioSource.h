#pragma once

#include "engine/sound/SoundEvent.h"
#include "engine/world/Component.h"

/// Plays one sound at a time on its object, with its own volume. It fades in and out when scenes change.
class AudioSource : public Component {
public:
    /// Replaces the present sound. Its sound bank decides whether it loops; without `loop` it stops after one round.
    void Play(const SoundEvent& clip, bool loop);
    /// In seconds; for a loop, of one round.
    static float LengthOf(const SoundEvent& clip);

    float Volume() const { return volume; }
    void SetVolume(float);

private:
    Routine StopAfter(float seconds);

    float volume = 1;

public:
    FIELDS(AudioSource, volume)
};
