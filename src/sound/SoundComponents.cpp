/*
 * Components that pass the events of their object on to the SoundsManager. It is looked up at each
 * use, and without one nothing happens, for instance if it is gone before they are.
 */
#include "sound/SoundComponents.h"

#include "sound/SoundsManager.h"

static void PlayOnHost(const SoundEvent& sound) {
    if (auto* sounds = SoundsManager::Find()) sounds->PlaySoundByEvent(sound);
}

void BackgroundLoop::OnStart() {
    PlayOnHost(loopSound);
    isPlaying = true;
}

void BackgroundLoop::OnDestroy() {
    // OnDestroy may come without OnStart, and then there is no loop to stop.
    if (auto* sounds = SoundsManager::Find(); sounds && isPlaying) sounds->StopSoundByEvent(loopSound);
}

void LifeCycleSound::OnStart() {
    PlayOnHost(startSound);
}

void LifeCycleSound::OnEnable() {
    wasThere = true;
    PlayOnHost(enableSound);
}

void LifeCycleSound::OnDisable() {
    PlayOnHost(disableSound);
}

void LifeCycleSound::OnDestroy() {
    // An object that was never enabled is destroyed silently.
    if (wasThere) PlayOnHost(destorySound);
}

void PauseStateSwitch::OnEnable() {
    if (auto* sounds = SoundsManager::Find()) sounds->UI.EnterPause();
}

void PauseStateSwitch::OnDisable() {
    if (auto* sounds = SoundsManager::Find()) sounds->UI.ExitPause();
}

void AnimationEventSound::OnCustomSound(const std::string& eventName) {
    if (auto* sounds = SoundsManager::Find()) sounds->PlaySoundByName(eventName, &Owner());
}
