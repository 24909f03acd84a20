/*
 * Posts sounds for its owner object and, unless looping is wanted, starts a routine that stops
 * loops after one round.
 */
#include "sound/AudioSource.h"

#include "engine/Engine.h"
#include "engine/sound/Sounds.h"
#include "engine/world/Object.h"

void AudioSource::Play(const SoundEvent& clip, bool loop) {
    // A StopAfter left from the previous sound would otherwise stop the new one's loops early.
    EndRoutines();
    Engine::Sounds().StopAll(&Owner());
    if (!clip) return;
    SetVolume(volume);
    Engine::Sounds().Post(clip.name, &Owner());
    if (!loop) Run(StopAfter(LengthOf(clip)));
}

Routine AudioSource::StopAfter(float seconds) {
    co_await RealSeconds(seconds);
    Engine::Sounds().StopLoops(&Owner());
}

float AudioSource::LengthOf(const SoundEvent& clip) {
    return clip ? Engine::Sounds().Length(clip.name) : 0;
}

void AudioSource::SetVolume(float value) {
    volume = value;
    Engine::Sounds().SetParameter("volume", value, &Owner());
}
